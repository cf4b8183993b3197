import type { ExpressionSpecification, LayerSpecification } from '@/platform/mapView/types';
import type { MajorSectionOfLake, SectionOfLake } from '@/lakes/vocabulary';
import { MapType } from '@/stores/mapLayers';
import type { UIStore } from '@/stores/ui/UIStore';
import { allOf, has, isLight, tileUrl } from './style';

// The tiles that divide a lake into sections: "minor_section" holds their shapes, "minor_section_label" a point in each.

export function sectionTileUrl({ selectedLakeMaps }: Pick<UIStore, 'selectedLakeMaps'>): string | null {
  const map = selectedLakeMaps?.[MapType.Patterns].description;
  return map ? tileUrl(map.tilePath) : null;
}

export const isSection = ({ major, minor }: { major: MajorSectionOfLake; minor: SectionOfLake }) =>
  allOf(has('subtype', minor), has('majorsectiontype', major));

export const sectionFill = (
  id: string,
  source: string,
  color: ExpressionSpecification | string,
): LayerSpecification => ({
  id,
  type: 'fill',
  source,
  'source-layer': 'minor_section',
  paint: { 'fill-color': color },
});

export const sectionLine = (id: string, source: string, uiStore: Pick<UIStore, 'uiTheme'>): LayerSpecification => ({
  id,
  type: 'line',
  source,
  'source-layer': 'minor_section',
  paint: { 'line-color': isLight(uiStore) ? '#111317' : '#5F636A', 'line-width': 0.5 },
});
