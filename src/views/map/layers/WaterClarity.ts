/*
 * Colours the selected lake's water by clarity, either all of it or only the part near a chosen
 * value. Each feature in the tiles carries a min and a max, which one expression matches to a
 * colour of the ramp and another compares with the filter value. The tool in the props decides
 * which stack of layers is returned, and both stacks share the same source and colours. Without a
 * clarity map for the lake there are no sources and no layers.
 */
import { makeAutoObservable } from 'mobx';
import type { ExpressionSpecification, LayerProps, LayerSpecification, SourceProps } from '@/platform/mapView/types';
import { MapType } from '@/stores/mapLayers';
import { Basemap, MapLayer, MapTool } from '@/stores/mapVocabulary';
import type { RootStore } from '@/stores/RootStore';
import { clamp } from '@/helpers/numbers';
import { clarityTip } from '@/views/help/clarityTip';
import { ClarityHistory, ClarityTools } from '../tools/toolBars';
import type { LayerModel, MapLayerProps, Overlay } from './layerView';
import { above, allOf, firstOf, growing, mapColorsOf, tileUrl, vectorTiles } from './style';

/** From clear to dirty, a colour for each band of 0.05. */
// prettier-ignore
const simpleRamp = [
  '#75abed', '#73a7dc', '#72a4ca', '#70a0b9', '#6f9ca8', '#6d9996', '#6c9585', '#6a9174', '#698e62', '#678a51',
  '#6a8550', '#6d7f4f', '#707a4e', '#73754d', '#76704c', '#786a4a', '#7b6549', '#7e6048', '#815a47', '#845546',
];
// prettier-ignore
const satelliteRamp = [
  '#8abcf4', '#85b9e9', '#82b8db', '#7cb5ce', '#77b3c1', '#70b3af', '#6eb19d', '#6dae80', '#71ab64', '#73a64f',
  '#79a24d', '#7f9d4c', '#85964c', '#8b8f4a', '#928849', '#977f47', '#9c7847', '#9f7048', '#a26849', '#a56149',
];

/**
 * The lower and upper end of a feature's clarity range, read from its tile properties. Both lie on
 * the scale from 0 to 1 that the ramps divide.
 */
const min: ExpressionSpecification = ['get', 'min'];
const max: ExpressionSpecification = ['get', 'max'];
/** Half the width of a band, and of what the filter lets through. */
const reach = 0.025;

export class ViewModel implements LayerModel {
  readonly anchors = [{ layerId: MapLayer.WaterClarityBase, aboveLayerId: MapLayer.OverlayBase }];

  constructor(
    readonly stores: RootStore,
    readonly props: MapLayerProps,
  ) {
    // Turns the getters into computed values, so a new lake, basemap, tool or filter value
    // recomputes only what depends on it.
    makeAutoObservable(this, {}, { deep: false });
  }

  get waterClarityTilePath(): string | null {
    // Only selectedLakeMaps itself may be absent. Once it exists it must hold an entry for
    // WaterClarity, whose description may still be empty.
    const map = this.stores.uiStore.selectedLakeMaps?.[MapType.WaterClarity].description;
    return map ? tileUrl(map.tilePath) : null;
  }
  get waterClarityLayers() {
    // Every basemap other than Simple takes the satellite ramp. Both ramps have 20 entries, and
    // they need to keep that length because the band limits are derived from it.
    return this.props.basemap === Basemap.Simple ? simpleRamp : satelliteRamp;
  }
  get waterClarityFilterFillColor(): ExpressionSpecification {
    const bands = this.waterClarityLayers.map((color, index, { length }) => {
      // The upper end of the band: with 20 colours, index 0 ends at 0.05 and index 9 at 0.5.
      const top = (index + 1) / length;
      // A feature belongs to the band whose upper end its max meets within 0.01, since stored
      // decimals need not be exactly equal. Index 9 thus takes a max between 0.49 and 0.51. The
      // last band, with top at 1, goes by its lower end instead: any min above 0.94 counts,
      // whatever the max is.
      const isInBand = top < 0.99 ? allOf(['>', max, top - 0.01], ['<', max, top + 0.01]) : ['>', min, 0.94];
      return [isInBand as ExpressionSpecification, color] as const;
    });
    // Green is left for features whose range meets none of the bands.
    return firstOf(bands, 'green');
  }
  get waterClarityFilter(): ExpressionSpecification {
    // Clamping keeps the whole window between 0 and 1. At the slider's end, 0 becomes 0.025 and
    // the window runs from 0 to 0.05, exactly the first band.
    const value = clamp(this.stores.uiStore.waterClarityFilterValue, reach, 1 - reach);
    // Keeps every feature whose range overlaps the window, not just those inside it. A value of
    // 0.5 gives 0.475 to 0.525, which lets through both the band from 0.45 to 0.5 and the one from
    // 0.5 to 0.55.
    return allOf(['<', min, value + reach], ['>', max, value - reach]);
  }
  get filterWaterClarityLakeColor() {
    return mapColorsOf(this.stores.uiStore, this.props.basemap).waterBlankMap;
  }

  get sources(): SourceProps[] {
    const url = this.waterClarityTilePath;
    // The source exists only together with the layers, which are empty under the same condition.
    return url ? [vectorTiles(url)] : [];
  }

  get layers(): LayerProps[] {
    const source = this.waterClarityTilePath;
    if (!source) return [];
    const data = { source, 'source-layer': 'waterclarity' };
    // Leaves the feature filter open, so a caller can spread the result and add one, as FilterFill
    // does.
    const fill = (id: string, color: ExpressionSpecification | string): LayerSpecification => ({
      id,
      type: 'fill',
      ...data,
      paint: { 'fill-color': color },
    });
    // The width may be a fixed number or an expression that changes with the zoom.
    const line = (id: string, width: ExpressionSpecification | number, opacity: number): LayerSpecification => ({
      id,
      type: 'line',
      ...data,
      paint: { 'line-color': '#000000', 'line-width': width, 'line-opacity': opacity },
    });
    const color = this.waterClarityFilterFillColor;
    // There is no default, so a further tool needs its own case; otherwise the getter would return
    // undefined instead of a list.
    switch (this.props.waterClarityTool) {
      case MapTool.Overview:
        // The outline is thin and half transparent here, because the colours alone should carry
        // the picture.
        return [
          above(MapLayer.WaterClarityBase, fill('OverviewFill', color)),
          above('OverviewFill', line('OverviewLine', 0.1, 0.5)),
        ];
      case MapTool.Filter:
        // The base paints all the water in the blank colour, and the filtered fill above it lights
        // up the matching part. Without the base, water outside the window would show the basemap.
        // The outline has no filter and so also surrounds the areas that are not lit.
        return [
          above(MapLayer.WaterClarityBase, fill('FilterFillBase', this.filterWaterClarityLakeColor)),
          above('FilterFillBase', {
            ...fill('FilterFill', color),
            filter: this.waterClarityFilter,
          } as LayerSpecification),
          above('FilterFill', line('FilterLine', growing([10, 0.25], [14, 1]), 1)),
        ];
    }
  }
}

/** How clear the selected lake's water is: all of it, or only what is about as clear as the filter says. */
export const waterClarity: Overlay = {
  Model: ViewModel,
  tools: [ClarityTools, ClarityHistory],
  page: {
    route: 'AboutToolsWaterClarity',
    badge: 'Industry-Leading',
    video: ['water-clarity', '0:33'],
    summary: {
      text: 'See how clear the water is, and where, before you launch.',
      facts: { 'Best For': 'More advanced angler', Coverage: '170+ top lakes' },
    },
    howToUse: [
      { subtitle: 'Map' },
      'The water is colored from blue through green to brown. Blue is the clearest, green is stained, brown is the dirtiest.',
      { subtitle: 'Legend' },
      { legend: MapType.WaterClarity },
      'Often only part of the bar is lit. That part is what your lake has right now: the lake below has no very clear and no really dirty water.',
      { legend: MapType.WaterClarity, hasDimEnds: true },
      { subtitle: 'Depth Ranges' },
      'How far down you can see decides what a clarity is called:',
      {
        terms: {
          Clear: 'Greater than 4 ft visibility',
          Stained: '2-4 ft visibility',
          Dirty: 'Less than 2 ft visibility',
        },
      },
      { subtitle: 'Modes' },
      'Switch between two ways to read the map:',
      {
        terms: {
          Overview: 'All the water of the lake at a glance.',
          Filter: 'One clarity at a time. Slide to the one you want, and every place that has it lights up.',
        },
      },
      { subtitle: '30-Day History Timeline' },
      'The slider at the bottom goes back through the maps of the last 30 days. Watch how fast mud clears after rain, and you can tell what tomorrow looks like. A day has a map only if the satellite got a clear look at the lake.',
      { subtitle: 'Tips' },
      clarityTip,
      'In clear water, throw natural, realistic lures. In murky water, choose ones that rattle, vibrate or push water.',
      'Fish often hold deeper where the water is clear, and closer to the surface where it is not.',
      'Clear water lets you spot rocks, logs and plants. In murky water you need sonar, or someone who knows the lake.',
      'What you can see can see you. Mind your shadow, your movements and your line in clear water.',
      'Finesse with light line suits clear water. Murky water forgives heavier tackle and a more aggressive approach.',
    ],
    more: [
      { title: 'Benefits' },
      'You find the water you like to fish without burning gas to look at every creek.',
      'Once you know the clarity, the choice of lure, color and depth gets easier, and so does catching fish.',
      { title: "How It's Made" },
      'The map is worked out from daily satellite images. Clouds decide how often that is possible, so the newest one can be a few days old.',
    ],
  },
};
