import { clamp, saturate } from '@/helpers/numbers';
import { MoonPhaseCategory } from '@/lakes/timeOfDay';

// The sun and the moon in the chart of the feeding windows. Altitudes are degrees above the horizon.

const EXAGGERATION = 1.4;

/** Lifts low altitudes away from the horizon, where they matter most. */
export const exaggerateSolunarAltitude = (altitude: number) =>
  90 * Math.sign(altitude) * (1 - (1 - Math.abs(altitude) / 90) ** EXAGGERATION);

/** In percent from the top: the horizon lies in the middle. */
export const solunarYFromAltitude = (altitude: number) => ((90 - exaggerateSolunarAltitude(altitude)) / 180) * 100;

/** A quarter lasts for so much of the cycle. */
const QUARTER = 0.025;

/** `progress` is the share of the lunar cycle that is over, `illumination` the lit share of the disc. */
export function getMoonDisplayPhase(progress: number, illumination: number): MoonPhaseCategory {
  const percent = Math.round(saturate(illumination) * 100);
  if (percent === 100) return MoonPhaseCategory.FullMoon;
  if (percent === 0) return MoonPhaseCategory.NewMoon;
  if (Math.abs(progress - 0.25) <= QUARTER) return MoonPhaseCategory.FirstQuarter;
  if (Math.abs(progress - 0.75) <= QUARTER) return MoonPhaseCategory.LastQuarter;
  if (progress < 0.25) return MoonPhaseCategory.WaxingCrescent;
  if (progress < 0.5) return MoonPhaseCategory.WaxingGibbous;
  return progress < 0.75 ? MoonPhaseCategory.WaningGibbous : MoonPhaseCategory.WaningCrescent;
}

type Side = 'left' | 'right';

export const getMoonLitSide = (progress: number): Side => (progress <= 0.5 ? 'right' : 'left');
export const getOppositeMoonSide = (side: Side): Side => (side === 'right' ? 'left' : 'right');

/** Thinner crescents can't be seen. */
const MIN_CRESCENT = 0.0005;

/** The edge of a disc as a share of it, up to one half; null when there is nothing to draw. */
export function getMoonCrescentPath(side: Side, share: number, size: number): string | null {
  const fraction = clamp(share, 0, 0.5);
  if (fraction <= MIN_CRESCENT) return null;
  const radius = size / 2;
  const inner = radius * Math.max(0, 1 - 2 * fraction);
  const [out, back] = side === 'right' ? [1, 0] : [0, 1];
  const outer = `M ${radius} 0 A ${radius} ${radius} 0 0 ${out} ${radius} ${size}`;
  return inner <= MIN_CRESCENT ? `${outer} L ${radius} 0 Z` : `${outer} A ${inner} ${radius} 0 0 ${back} ${radius} 0 Z`;
}
