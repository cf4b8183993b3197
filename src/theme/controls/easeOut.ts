/**
 * Fast at first, then settling, for `withTiming`. A browser's first frame may date from before the start of the motion,
 * which must not move anything backwards.
 */
export function easeOut(progress: number) {
  'worklet';
  return 1 - (1 - Math.max(0, progress)) ** 3;
}
