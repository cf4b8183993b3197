import type { ExpressionSpecification, LayerProps, LayerSpecification, SourceProps } from '@/platform/mapView/types';
import { Basemap } from '@/stores/mapVocabulary';
import type { UIStore } from '@/stores/ui/UIStore';
import { Url } from '@/addresses';
import { satelliteColors, type MapColors } from '@/theme/palettes';
import { UITheme } from '@/theme/UITheme';

// What the layers' rules have in common.

type Value = string | number | boolean | ExpressionSpecification;
/** The types of the style specification don't know lists of unknown length. */
const expression = (...parts: unknown[]) => parts as unknown as ExpressionSpecification;

/** The output of the first test that holds. */
export const firstOf = (cases: readonly (readonly [test: Value, output: Value])[], otherwise: Value) =>
  expression('case', ...cases.flat(), otherwise);

export const has = (property: string, value: string | number | boolean): ExpressionSpecification => [
  '==',
  ['get', property],
  value,
];

export const isOneOf = (property: string, values: readonly (string | number)[]) =>
  expression('in', ['get', property], ['literal', values]);

export const allOf = (...tests: readonly Value[]) => expression('all', ...tests);

/** Adds up properties, each with its weight. Those that hardly count are left out. */
export function weightedSum(weights: readonly number[], propertyOf: (index: number) => string) {
  const terms = weights.flatMap((weight, index) =>
    weight < 0.01 ? [] : [expression('*', weight, ['get', propertyOf(index)])],
  );
  return terms.length > 0 ? expression('+', ...terms) : 0;
}

/** Straight lines between the outputs at some inputs; beyond them the first and the last hold. */
export const interpolated = (input: Value, stops: readonly (readonly [input: number, output: Value])[]) =>
  expression('interpolate', ['linear'], input, ...stops.flat());

/** Grows from one zoom to another as the map itself does. */
export const growing = (...stops: readonly (readonly [zoom: number, output: Value])[]) =>
  expression('interpolate', ['exponential', 2], ['zoom'], ...stops.flat());

/**
 * The size of a picture that covers the same piece of water at every zoom. `size` is that at the zoom of the point's own
 * grid, which its "z" tells.
 */
export const sizeOnWater = (size: number, minZoom: number, maxZoom: number) =>
  naming(
    'size',
    ['*', size, ['^', 2, ['-', 0, ['get', 'z']]]],
    expression(
      'interpolate',
      ['linear'],
      ['zoom'],
      ...Array.from({ length: maxZoom - minZoom + 1 }, (_, index) => minZoom + index).flatMap((zoom) => [
        zoom,
        ['*', 2 ** zoom, ['var', 'size']],
      ]),
    ),
  );

/** Names a value that the rule reads several times as `['var', name]`. */
export const naming = (name: string, value: Value, rule: Value) => expression('let', name, value, rule);

/** Holds for no feature. */
export const never: ExpressionSpecification = ['==', ['literal', 0], 1];

export const above = (aboveLayerId: string, spec: LayerSpecification): LayerProps => ({ spec, aboveLayerId });

/** How features name the hours of a run: "h003" is the third before its start, "f003" the third after. */
export const hourKey = (hour: number) => `${hour < 0 ? 'h' : 'f'}${String(Math.abs(hour)).padStart(3, '0')}`;

/** Lakes from older versions have a negative area when it isn't known. */
export const squareKilometresOf = (lake: { surfaceAcres?: number } | null) =>
  Math.max(0, lake?.surfaceAcres ?? 0) * 0.00404686;

export const tileUrl = (path: string, base: string = Url.MapTiles) => `${base}/${path}/{z}/{x}/{y}.pbf`;

/** A source is called by its address: new tiles never mix with old ones, and layers that read the same ones share it. */
export const vectorTiles = (url: string, minzoom = 6, maxzoom = 12): SourceProps => ({
  id: url,
  spec: { type: 'vector', tiles: [url], minzoom, maxzoom },
});

export const isLight = ({ uiTheme }: Pick<UIStore, 'uiTheme'>) => uiTheme === UITheme.Light;

export const mapColorsOf = ({ colors }: Pick<UIStore, 'colors'>, basemap: Basemap): MapColors =>
  basemap === Basemap.Simple ? colors.map : satelliteColors.map;

/** The end of the names of pictures that come in three variants. */
export function variantOf(uiStore: Pick<UIStore, 'uiTheme'>, basemap: Basemap) {
  if (basemap !== Basemap.Simple) return 'Satellite';
  return isLight(uiStore) ? 'LightMode' : 'DarkMode';
}
