import { baseApi } from '@/services/api';
import { endpoints } from '@/services/endpoints';
import type { LngLat } from '@/platform/mapView/types';
import type { OnboardMapQueryResult } from '@/stores/ui/records';

/** The user waits for the name, and can type it as well. */
const patience = { timeout: 8000, 'axios-retry': { retries: 0 } };

export const Places = {
  /** The place at a coordinate; null when the web service can't tell. */
  async lookup([longitude, latitude]: LngLat): Promise<OnboardMapQueryResult['placeResult'] | null> {
    try {
      const { data } = await baseApi.get(endpoints.lookUpLake, {
        params: { latitude, longitude },
        ...patience,
      });
      return data;
    } catch {
      return null;
    }
  },
};
