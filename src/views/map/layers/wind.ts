import type { WindEffect } from '@/lakes/wind';
import type { ExpressionSpecification } from '@/platform/mapView/types';
import type { UIStore } from '@/stores/ui/UIStore';
import { degreesToCardinalDirection } from '@/theme/geo';

/** The wind that the map shows: the one that the user set, or else that of the hour. */
export function shownWind(
  uiStore: Pick<UIStore, 'bestAreasOptions' | 'windEffects' | 'windEffectsNow'>,
  isPreview: boolean,
): WindEffect | null {
  const { windEnabled, wind } = uiStore.bestAreasOptions;
  if (!windEnabled) return isPreview ? uiStore.windEffectsNow : uiStore.windEffects;
  return { ...wind, gust: wind.speed, directionString: degreesToCardinalDirection(wind.direction) };
}

const leastWeight = 0.01;

/** Adds up properties of a point, each with its weight. Those that hardly count are left out. */
export function weightedSum(weights: readonly number[], propertyOf: (index: number) => string) {
  const terms = weights.flatMap((weight, index): ExpressionSpecification[] =>
    weight < leastWeight ? [] : [['*', weight, ['get', propertyOf(index)]]],
  );
  return terms.length > 0 ? (['+', ...terms] as unknown as ExpressionSpecification) : 0;
}
