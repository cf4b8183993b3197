/*
 * Creates the app's services and stores and hands each the ones it depends on. Field initializers
 * run from top to bottom, so a store can receive only what stands above it. Where two objects need
 * each other, as the UI store and the tooltip store do, the constructor body links them
 * afterwards. Stores passed through initialized() begin loading during construction and nothing
 * here waits for them, so a new RootStore may still hold default settings.
 */
import { runInAction } from 'mobx';
import { ApplicationUserPropertiesService } from '@/services/ApplicationUserPropertiesService';
import { CustomerIOService } from '@/services/CustomerIOService';
import { AccountStore } from './AccountStore';
import { AppMetricsStore } from './AppMetricsStore';
import { DeviceStore } from './DeviceStore';
import { DrawingStore } from './DrawingStore';
import { LakeStore } from './LakeStore';
import { MapStore } from './MapStore';
import { NavigationStore } from './NavigationStore';
import { SettingsStore } from './SettingsStore';
import { StartupModalQueue } from './StartupModalQueue';
import { ToolTipStore } from './ToolTipStore';
import { TournamentAuditStore } from './TournamentAuditStore';
import { UIStore } from './ui/UIStore';
import { Panels } from './panels';
import { UserEducationStore } from './UserEducationStore';
import { UserLakeStore } from './UserLakeStore';

/**
 * Builds every store of the app once. The order matters: stores register for sign-in and sign-out as they are built,
 * and are told in that order.
 */
export class RootStore {
  readonly customerIOService = new CustomerIOService();
  readonly accountStore = new AccountStore(this.customerIOService);
  /**
   * Handed to the user lake, lake and map stores below, so that they share the one client held by
   * the account store.
   */
  readonly authenticatedApi = this.accountStore.authenticatedApi;
  readonly userPropertiesService = new ApplicationUserPropertiesService(this.accountStore);
  readonly userLakeStore = new UserLakeStore(this.authenticatedApi, this.accountStore);
  readonly lakeStore = new LakeStore(this.authenticatedApi, this.accountStore, this.userPropertiesService);
  readonly appMetricsStore = initialized(new AppMetricsStore(this.customerIOService));
  readonly deviceStore = new DeviceStore();
  readonly settingsStore = initialized(new SettingsStore());
  readonly mapStore = new MapStore(this.authenticatedApi);
  readonly tournamentAuditStore = initialized(new TournamentAuditStore(this.appMetricsStore, this.mapStore));
  readonly toolTipStore = new ToolTipStore();
  readonly userEducationStore = initialized(new UserEducationStore());
  readonly uiStore = new UIStore(
    this.mapStore,
    this.accountStore,
    this.customerIOService,
    this.settingsStore,
    this.userPropertiesService,
    this.appMetricsStore,
    this.userLakeStore,
  );
  /**
   * Reads tabNavigation from the UI store at each call, so the navigator may be set long after
   * this line.
   */
  readonly navigationStore = new NavigationStore(this.uiStore);
  readonly startupModalQueue: StartupModalQueue;
  readonly drawingStore: DrawingStore;

  constructor() {
    const { uiStore, mapStore, toolTipStore } = this;
    // The lake store is built before the UI and map stores, so it gets callbacks to them here
    // instead of constructor arguments.
    this.lakeStore.setFeatureUnavailablePanelPresenter({
      openFeatureUnavailablePanel: () => uiStore.openPanel(Panels.FEATURE_UNAVAILABLE),
      clearUnavailableFeatureLayerContext: () => {
        mapStore.selectedMapInfoLayerType = null;
      },
    });
    runInAction(() => (uiStore.toolTipStore = toolTipStore));
    toolTipStore.setUIStore(uiStore);
    // Loading starts only after setUIStore, unlike that of the stores started in their field
    // initializers, so init() never runs without a UI store.
    initialized(toolTipStore);
    this.startupModalQueue = new StartupModalQueue(uiStore, this.accountStore, this.userPropertiesService);
    // The queue and the UI store refer to each other. Building the queue shows nothing yet: that
    // begins with its initialize().
    uiStore.startupModalQueue = this.startupModalQueue;
    this.drawingStore = new DrawingStore(this.settingsStore);
  }
}

/** Starts a store's loading. A store reports its own failures, and the app goes on without what it couldn't load. */
function initialized<Store extends { initializationPromise: Promise<void> | null; init(): Promise<void> }>(
  store: Store,
) {
  // Not awaited: the caller gets the store back while it loads, and whoever needs the loaded
  // values awaits this promise.
  store.initializationPromise = store.init();
  return store;
}
