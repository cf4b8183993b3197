/** A slider over the days for which there are maps: 1 is today, 0 is `days` back. */

/** Whether the slider reaches a map of this age. */
export const isOnSlider = (age: number | null, days: number): age is number => age !== null && age >= 0 && age <= days;

export const placeOnSlider = (age: number | null, days: number) => 1 - (age ?? 0) / days;

/** The nearest tick at or before the slider, or else the oldest one; -1 without ticks. */
export function selectedTickIndex(ticks: number[], value: number) {
  const reached = ticks.filter((place) => place <= value);
  return ticks.indexOf(reached.length ? Math.max(...reached) : Math.min(...ticks));
}
