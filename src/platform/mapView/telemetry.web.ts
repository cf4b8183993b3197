/** Browsers tell the map service nothing. */
export const setTelemetryEnabled = (_isEnabled: boolean) => {};
