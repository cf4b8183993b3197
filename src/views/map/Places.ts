import { baseApi } from '@/services/api';
import { endpoints } from '@/services/endpoints';
import type { LngLat } from '@/platform/mapView/types';
import type { OnboardMapQueryResult } from '@/stores/ui/records';

export const Places = {
  /** The place at a coordinate; null when the web service can't tell. */
  async lookup([longitude, latitude]: LngLat): Promise<OnboardMapQueryResult['placeResult'] | null> {
    try {
      const { data } = await baseApi.get(endpoints.lookUpLake, { params: { latitude, longitude } });
      return data;
    } catch {
      return null;
    }
  },
};
