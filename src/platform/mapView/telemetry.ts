import Mapbox from '@rnmapbox/maps';

/** Whether the map service may hear how the map is used. */
export const setTelemetryEnabled = (isEnabled: boolean) => Mapbox.setTelemetryEnabled(isEnabled);
