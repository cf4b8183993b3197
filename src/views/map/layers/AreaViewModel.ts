import { computed, makeAutoObservable } from 'mobx';
import type { WindEffect } from '@/lakes/wind';
import type { ExpressionSpecification } from '@/platform/mapView/types';
import type { RootStore } from '@/stores/RootStore';
import { deg2rad } from '@/helpers/geo';
import type { MapLayerProps } from './layerView';
import { allOf, firstOf, interpolated, isOneOf, naming, sizeOnWater, tileUrl, variantOf, weightedSum } from './style';

/** Clockwise from north, as the points' properties end. */
const directions = ['n', 'ne', 'e', 'se', 's', 'sw', 'w', 'nw'];

/** How much the open water in each direction counts. The higher the power, the closer it must lie to the wind. */
function compassWeights(wind: WindEffect | null, power: number) {
  const shares = directions.map((_, index) =>
    wind ? Math.max(0, Math.cos(deg2rad(index * 45 - wind.direction))) ** power : 0,
  );
  const length = Math.hypot(...shares);
  return shares.map((share) => (length > 0 ? share / length : 0));
}

const metresPerSecond = 0.44704;
const gravity = 9.80665;
/** Metres of water below the waves. */
const depth = 100;
/** Metres. Waves don't score above it. */
const highestWave = 0.17200731762647495;
/** Above it the power of e leaves the range of numbers. The waves have long stopped growing by then. */
const greatestExponent = 700;

const score: ExpressionSpecification = ['var', 'score'];
const calm = 0.2;

/** Scores the points of the open water: how high the waves are, and how strongly the water turns. */
export class AreaViewModel {
  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    makeAutoObservable(this, { windEffects: computed.struct }, { deep: false });
  }

  /** The wind that the user set, or else that of the hour. */
  get windEffects(): WindEffect | null {
    const { uiStore } = this.stores;
    return uiStore.ownWind ?? (this.props.isPreview ? uiStore.windEffectsNow : uiStore.windEffects);
  }
  get windVector() {
    return compassWeights(this.windEffects, 6);
  }
  get eddieWindVector() {
    return compassWeights(this.windEffects, 10);
  }

  /** From 0 to 2, by the height that the wind raises over so much open water. */
  get windEffectsScoreExpression(): ExpressionSpecification | number {
    const fetch = weightedSum(this.windVector, (index) => `fetch-${directions[index]}`);
    if (fetch === 0) return 0;
    const scale = Math.max(0.01, (this.windEffects?.speed ?? 0) * metresPerSecond) ** 2 / gravity;
    const shallowness = Math.tanh(0.493 * (depth / scale) ** 0.75);
    const growth = (0.00313 * scale ** -0.57) / shallowness;
    const height = 0.241 * scale * shallowness ** 0.87;
    const power: ExpressionSpecification = ['var', 'epowexpterm'];
    return naming(
      'epowexpterm',
      ['^', 2.71828, ['min', greatestExponent, ['*', 2 * growth, ['^', fetch, 0.57]]]],
      interpolated(
        ['*', height, ['/', ['-', power, 1], ['+', power, 1]]],
        [
          [0, 0],
          [highestWave, 2],
        ],
      ),
    );
  }

  /** From 0 to 1000. Below 3 mph nothing turns. */
  get eddiesScoreExpression(): ExpressionSpecification | number {
    const speed = this.windEffects?.speed ?? 0;
    const factors = this.eddieWindVector.map((weight) => Math.max(0, (weight * speed - 3) / 17));
    const sum = weightedSum(factors, (index) => `eddy-${directions[index]}`);
    return sum === 0 ? 0 : ['min', 1000, ['max', 0, sum]];
  }
  get eddyLevels() {
    const { eddyLevelsEnabled, eddyLevels } = this.stores.uiStore.bestAreasOptions;
    return eddyLevelsEnabled ? eddyLevels : { low: 75, medium: 125, high: 500 };
  }

  get selectedLakePolygonIds(): string[] {
    return this.stores.uiStore.selectedLake?.polygonIds?.filter(Boolean) ?? ['None'];
  }
  get isOnSelectedLake() {
    return isOneOf('polygon-id', this.selectedLakePolygonIds);
  }
  get waveFilterExpression() {
    // Other lakes' points needn't be scored.
    return allOf(this.isOnSelectedLake, naming('score', this.windEffectsScoreExpression, ['>', score, calm]));
  }
  get calmFilterExpression() {
    const isCalm = naming('score', this.windEffectsScoreExpression, ['<=', score, calm]);
    return allOf(this.isOnSelectedLake, ['<', ['get', 'distance-to-shore'], 1], isCalm);
  }
  get eddiesFilterExpression() {
    return naming('score', this.eddiesScoreExpression, ['>', score, this.eddyLevels.low]);
  }

  get variant() {
    return variantOf(this.stores.uiStore, this.props.basemap);
  }
  get waveIconExpression() {
    return naming(
      'score',
      this.windEffectsScoreExpression,
      firstOf(
        [
          [['>=', score, 1.5], `waveHigh${this.variant}`],
          [['>=', score, 0.7], `waveMedium${this.variant}`],
        ],
        `waveLow${this.variant}`,
      ),
    );
  }
  get waveOpacityExpression() {
    return naming('score', this.windEffectsScoreExpression, firstOf([[['>=', score, 1.5], 0.8]], 0.5));
  }
  get calmIconExpression() {
    return `waveCalm${this.variant}`;
  }
  get eddiesIconExpression() {
    const { medium, high } = this.eddyLevels;
    return naming(
      'score',
      this.eddiesScoreExpression,
      firstOf(
        [
          [['>=', score, high], `eddiesHigh${this.variant}`],
          [['>=', score, medium], `eddiesMedium${this.variant}`],
        ],
        `eddiesLow${this.variant}`,
      ),
    );
  }
  readonly waveSizeExpression = sizeOnWater(0.6, 6, 20);
  /** The pictures point down, the wind's direction is where it comes from. */
  get waveIconRotationExpression() {
    return 180 + (this.windEffects?.direction ?? 0);
  }

  get tilePath() {
    const path = this.stores.mapStore.baseMapUrls?.windEffectsV2;
    return path ? tileUrl(path) : null;
  }
}
