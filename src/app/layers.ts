import { MapType } from '@/stores/mapVocabulary';

const names: Partial<Record<MapType, string>> = {
  [MapType.WindEffects]: 'Wave Impacts',
  [MapType.WaterClarity]: 'Water Clarity',
  [MapType.Streamflow]: 'Streamflow',
  [MapType.AnnualAverageFlow]: 'Water Inflows',
  [MapType.BestAreas]: 'Best Areas',
  [MapType.Patterns]: 'Proven Patterns',
  [MapType.Tides]: 'Tides',
};

export const layerName = (layer: MapType) => names[layer] ?? 'Map';

/** A layer is taken to be there until the lake's maps say otherwise. */
export function isLayerAvailable(layer: MapType, maps: Partial<Record<MapType, { hasMap: boolean }>> | null) {
  if (!maps) return true;
  // Best areas are worked out from the patterns of the lake's sections.
  if (layer === MapType.BestAreas) return maps[MapType.Patterns]?.hasMap === true;
  return maps[layer]?.hasMap ?? true;
}
