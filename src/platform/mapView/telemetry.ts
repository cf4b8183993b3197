import Mapbox from '@rnmapbox/maps';

let isAllowed: boolean | undefined;

/** Whether the map service may hear how the map is used. Each call to the kit costs a map of its own on Android. */
export function setTelemetryEnabled(isEnabled: boolean) {
  if (isEnabled !== isAllowed) Mapbox.setTelemetryEnabled(isEnabled);
  isAllowed = isEnabled;
}
