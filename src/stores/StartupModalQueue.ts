import { runInAction, when } from 'mobx';
import { id, or, record, text } from '@/helpers/reading';
import { keyValue } from '@/platform/keyValue';
import { StorageKey } from '@/platform/StorageKey';
import { readJson } from '@/platform/stored';
import { baseApi } from '@/services/api';
import type { ApplicationUserPropertiesService } from '@/services/ApplicationUserPropertiesService';
import { endpoints } from '@/services/endpoints';
import { getAppVersion } from '@/appVersion';
import type { AccountStore } from './AccountStore';
import type { UnfinishedOnboarding } from './ui/onboarding';
import type { UserSurveyMetaData } from './ui/records';
import type { UIStore } from './ui/UIStore';
import { Panels } from './panels';

export interface StartupContext {
  /** No user id was stored at this start, or onboarding was never finished. */
  isNewUser: boolean;
  unfinishedOnboarding?: UnfinishedOnboarding | null;
}

/** Stands for the pages of onboarding, which have a slot of their own beside the panels. */
const ONBOARDING = 'SignIn';

interface StartupModal {
  id: string;
  panel: Panels | typeof ONBOARDING;
  shouldShow(context: StartupContext): boolean | Promise<boolean>;
  show(): void;
  /** The modals to try first when this one has closed. */
  sequentialFollowUps?: string[];
}

const ONBOARD_LAKE_ID = 'onboard_lake_id';
/** Between one modal and the next, in milliseconds. */
const PAUSE = 100;

/** "3.5" of "v3.5.1.114"; null for a text without a number. */
function releaseOf(version: string) {
  const [number] = /\d+(\.\d+)?/.exec(version) ?? [];
  if (!number) return null;
  const [major, minor = 0] = number.split('.').map(Number);
  return `${major}.${minor}`;
}

/** Whether there are release notes to read: a step back to an older release has some, too, a mere correction has none. */
export function isOtherRelease(lastVersionUsed: string | null, version: string) {
  if (!lastVersionUsed) return true;
  const [last, current] = [releaseOf(lastVersionUsed), releaseOf(version)];
  return last !== null && current !== null && last !== current;
}

const readSurvey = record<UserSurveyMetaData>({ id, title: or(text, ''), message: or(text, ''), url: text });

/** Shows the modals that are due after a start, one at a time and each at most once. */
export class StartupModalQueue {
  startupContext: StartupContext | null = null;
  private readonly shownModalIds = new Set<string>();

  /** The most important first. */
  private readonly modalRegistry: StartupModal[] = [
    {
      id: 'onboarding-new-user',
      panel: ONBOARDING,
      shouldShow: ({ isNewUser }) => isNewUser,
      show: () => {
        const { step, answers } = this.startupContext?.unfinishedOnboarding ?? {};
        void this.uiStore.startOnboard(step, answers);
      },
    },
    {
      id: 'version-upgrade',
      panel: Panels.UPDATE,
      shouldShow: async ({ isNewUser }) =>
        !isNewUser && isOtherRelease(await keyValue.get(StorageKey.lastVersionUsed), getAppVersion()),
      show: () => {
        this.uiStore.openUpdatePanel();
        this.uiStore.setLastVersionUsed(getAppVersion());
      },
      sequentialFollowUps: ['user-survey'],
    },
    {
      id: 'onboarding-resume',
      panel: ONBOARDING,
      shouldShow: async ({ isNewUser }) =>
        !isNewUser && this.accountStore.isLoggedIn && !(await this.hasOnboardLake()) && !(await this.adoptLake()),
      show: () => void this.uiStore.startOnboard(),
    },
    {
      id: 'user-survey',
      panel: Panels.SURVEY,
      shouldShow: async ({ isNewUser }) => !isNewUser && (await this.findSurvey()),
      show: () => {
        this.uiStore.openPanel(Panels.SURVEY);
        const survey = this.uiStore.currentUserSurveyMetaData;
        if (survey) this.uiStore.setHasSeenSurvey(true, survey.id);
      },
    },
  ];

  constructor(
    readonly uiStore: UIStore,
    readonly accountStore: AccountStore,
    readonly userPropertiesService: ApplicationUserPropertiesService,
  ) {}

  /** Resolves when the last modal has closed. */
  async initialize(context: StartupContext) {
    if (this.startupContext) {
      console.warn('[StartupModalQueue] Already initialized');
      return;
    }
    this.startupContext = context;
    let modal = await this.nextDue(context);
    while (modal) {
      // Nobody loses what they opened meanwhile.
      await when(() => this.uiStore.activePanel === null && this.uiStore.activeOnboardPanel === null);
      this.shownModalIds.add(modal.id);
      modal.show();
      const { panel, sequentialFollowUps } = modal;
      await when(() => !this.isShowing(panel));
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
      modal = await this.nextDue(context, sequentialFollowUps);
    }
  }

  private isShowing(panel: Panels | typeof ONBOARDING) {
    const { activePanel, activeOnboardPanel } = this.uiStore;
    return panel === ONBOARDING ? activeOnboardPanel !== null : activePanel === panel;
  }

  private async nextDue(context: StartupContext, firstIds: string[] = []) {
    const isFirst = ({ id }: StartupModal) => firstIds.includes(id);
    const inOrder = new Set([...this.modalRegistry.filter(isFirst), ...this.modalRegistry]);
    for (const modal of inOrder) {
      if (this.shownModalIds.has(modal.id)) continue;
      try {
        if (await modal.shouldShow(context)) return modal;
      } catch (error) {
        console.warn(`[StartupModalQueue] Error checking ${modal.id}:`, error);
      }
    }
    return null;
  }

  /** Whether the account has finished onboarding, on whatever device. */
  private async hasOnboardLake() {
    if (this.userPropertiesService.getCachedValue(ONBOARD_LAKE_ID) !== null) return true;
    try {
      return await this.userPropertiesService.hasProperty(ONBOARD_LAKE_ID);
    } catch (error) {
      console.warn('[StartupModalQueue] Error checking onboard_lake_id:', error);
      return false;
    }
  }

  /** Whoever has chosen a lake needs no onboarding: records that lake as the one chosen there. */
  private async adoptLake() {
    const lakeId = [this.uiStore.selectedLake?.id, await this.readStoredLakeId()].find(
      (id) => id && id !== this.uiStore.defaultLake?.id,
    );
    if (!lakeId) return false;
    try {
      await this.userPropertiesService.setProperty(ONBOARD_LAKE_ID, lakeId);
      return true;
    } catch (error) {
      console.warn('[StartupModalQueue] Failed to migrate onboard_lake_id:', error);
      return false;
    }
  }

  private async readStoredLakeId() {
    const complaint = '[StartupModalQueue] Failed to read selectedLake for migration:';
    return (await readJson<{ id?: number }>(StorageKey.selectedLake, {}, complaint))?.id;
  }

  /** Asks for the open survey, and keeps it for the panel if the user hasn't seen it. */
  private async findSurvey() {
    try {
      if (!(await this.accountStore.ensureActiveAccessToken())) return false;
      const { data } = await baseApi.get<unknown>(endpoints.userSurvey);
      const survey = or(readSurvey, null)(data);
      if (!survey || !(Number(survey.id) > 0)) return false;
      if (await keyValue.get(StorageKey.hasSeenSurvey + survey.id)) return false;
      runInAction(() => (this.uiStore.currentUserSurveyMetaData = survey));
      return true;
    } catch (error) {
      console.warn('[StartupModalQueue] Error checking survey:', error);
      return false;
    }
  }
}
