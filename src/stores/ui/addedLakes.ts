import { generateRandomIntAbove } from '@/helpers/numbers';
import { encodeLakeType, type Lake } from '@/lakes/Lake';
import { Places } from '@/lakes/Places';
import { isFlorida, StatusTypeCode, UNKNOWN_PLACE } from '@/lakes/UserLake';
import { LakeType } from '@/lakes/vocabulary';
import { Alert } from '@/platform/alert';
import { Haptics } from '@/platform/haptics';
import { AppMetricTypeCode } from '@/services/metrics';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { OnboardPanel } from '../panels';
import { SelectedLakeSource } from './vocabulary';

/** North of it an unmapped water is taken for a natural lake, south of it for a small reservoir. */
const NATURAL_LAKES_FROM = 39.696291;

/** The lake-picking map, and the wizard that adds a lake from it. */
export const addedLakeMembers = membersOf<UIStore>()({
  /** Covers the app with it. */
  updateShowSelectLakeMap(isShown: boolean): void {
    this.mapStore.showSelectLakeMap = isShown;
  },

  /** The map closes, with a lake or without one. */
  onClosedOnboardMap(isLakeChosen: boolean): void {
    void this.nextOnboardStep(false, OnboardPanel.Map);
    const { onboardMapClosedCallback } = this;
    this.onboardMapClosedCallback = null;
    this.onboardMapQueryResult = null;
    onboardMapClosedCallback?.(isLakeChosen);
  },

  /** Adds the water under the crosshair to the user's lakes, and selects it. */
  async addLakeWizardComplete(name: string, lakeType: LakeType | null, lakeQuestions: unknown[]): Promise<void> {
    const { nhdPolygon: water, placeResult: place } = this.onboardMapQueryResult ?? {};
    if (!water) {
      Alert.alert('Unable to add this lake', 'Please find it on the map again.');
      return;
    }
    // Nothing is left that could be added twice.
    this.onboardMapQueryResult = null;
    const [longitude, latitude] = water.location;
    const [minLongitude, minLatitude, maxLongitude, maxLatitude] = water.bounds;
    const type = lakeType ?? (latitude > NATURAL_LAKES_FROM ? LakeType.NaturalLake : LakeType.SmallReservoir);
    const state = place?.state ?? UNKNOWN_PLACE;
    const lake = await this.userLakeStore.addUserLake({
      userLakeId: generateRandomIntAbove(1_000_000),
      userId: this.userGuid ?? '',
      name,
      latitude,
      longitude,
      state,
      county: place?.county ?? UNKNOWN_PLACE,
      surfaceAcres: water.area,
      lakeType: encodeLakeType(type),
      minLatitude,
      maxLatitude,
      minLongitude,
      maxLongitude,
      isNameManuallyEntered: name !== place?.name,
      isStateManuallyEntered: false,
      isCountyManuallyEntered: false,
      lakeQuestions,
      polygonComponents: [{ source: null, polygonId: water.id }],
      status: StatusTypeCode.Active,
    });
    this.useAddedLake(lake, place?.name ?? 'unknown');
  },
  useAddedLake(lake: Lake, placeName: string): void {
    // It is a favourite on this device at once; the account may take its time.
    this.addFavoriteLake(lake.id).catch((error: unknown) =>
      console.error('[UIStore] Failed to make the added lake a favorite', error),
    );
    const isOnboarding = this.activeOnboardPanel !== null;
    const source = isOnboarding ? SelectedLakeSource.Onboarding : SelectedLakeSource.LakeListMap;
    this.setSelectedLake(lake, false, true, source);
    Haptics.triggerMedium();
    const { id: lakeId, name, state, surfaceAcres, lakeType } = lake;
    const details = {
      lakeId,
      name,
      placeName,
      state,
      surfaceAcres,
      lakeType,
      lakeTypeId: encodeLakeType(lakeType),
      source: isOnboarding ? 'onboarding' : 'lakeListMap',
    };
    this.addAppMetric(AppMetricTypeCode.UserLakeAdded, details, lake);
    if (this.activeOnboardPanel === OnboardPanel.Map) void this.nextOnboardStep(false, OnboardPanel.Map);
    const { addLakeWizardCompleteCallback } = this;
    this.addLakeWizardCompleteCallback = null;
    addLakeWizardCompleteCallback?.();
  },

  /** Lakes that were added without a signal may lie anywhere, and be of another type than their advice is for. */
  async placeUserLakes(): Promise<void> {
    for (const { id, location, lakeType, state } of this.userLakes) {
      if (state !== UNKNOWN_PLACE || this.placelessLakes.has(id)) continue;
      const place = await Places.lookup([location.longitude, location.latitude]);
      // Nobody will ever know.
      if (place && !place.state) this.placelessLakes.add(id);
      if (!place?.state) continue;
      await this.userLakeStore.placeUserLake(id, {
        state: place.state,
        county: place.county ?? UNKNOWN_PLACE,
        lakeType: encodeLakeType(isFlorida(place.state) ? LakeType.FloridaLake : lakeType),
      });
    }
  },

  addLakeWizardClose(): void {
    this.closePanel();
    const { addLakeWizardCloseCallback } = this;
    this.addLakeWizardCloseCallback = null;
    addLakeWizardCloseCallback?.();
  },
});
