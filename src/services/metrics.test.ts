import { AppMetricTypeCode, mapFennickEventIdToAmplitudeEventId, mapFennickEventIdToFirebaseEventId } from './metrics';

test('each kind has a number of its own, and retired numbers have no name', () => {
  const codes = new Set<number>(Object.values(AppMetricTypeCode));
  const missing = Array.from({ length: 100 }, (_, index) => index + 1).filter((code) => !codes.has(code));
  expect(missing).toEqual([11, 16, 45, 59, 62, 75, 97]);
  expect(missing.map(mapFennickEventIdToAmplitudeEventId)).toEqual(missing.map(() => undefined));
});

test.each([
  ['LakeLevelChartOpened', 'lake_level_chart_opened', 'lake_level_chart_opened'],
  ['WaveImpactsLayerSelected', 'wind_effects_layer_selected', 'wind_effects_layer_selected'],
  ['VerificationEmailRequested', 'verification_email_requested', undefined],
  ['SessionStart', undefined, undefined],
] as const)('%s is named %s for analytics and %s for the event logger', (kind, analytics, logger) => {
  const code = AppMetricTypeCode[kind];
  expect(mapFennickEventIdToAmplitudeEventId(code)).toBe(analytics);
  expect(mapFennickEventIdToFirebaseEventId(code)).toBe(logger);
});

test('21 kinds have no analytics name and 43 no logger name', () => {
  const codes = Object.values(AppMetricTypeCode);
  expect(codes.filter((code) => !mapFennickEventIdToAmplitudeEventId(code))).toHaveLength(21);
  expect(codes.filter((code) => !mapFennickEventIdToFirebaseEventId(code))).toHaveLength(43);
});
