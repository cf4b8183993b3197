import { useMemo } from 'react';
import { Layer, Source } from '@/platform/mapView';
import type { LayerPlace, LayerSpecification, SourceSpecification } from '@/platform/mapView/types';

const nothing: SourceSpecification = { type: 'geojson', data: { type: 'FeatureCollection', features: [] } };

/**
 * Invisible layers that hold places in the map's stack: whatever is put above one lands there, however late it comes.
 * Of several ids each lies directly above the one before.
 */
export function LayerSeparator({ layerId, ...place }: { layerId: string | readonly string[] } & LayerPlace) {
  const layerIds = typeof layerId === 'string' ? [layerId] : layerId;
  const source = `${layerIds[0]}-source`;
  return (
    <>
      <Source id={source} spec={nothing} />
      {layerIds.map((id, index) => (
        <Anchor key={id} id={id} source={source} {...(index === 0 ? place : { aboveLayerId: layerIds[index - 1] })} />
      ))}
    </>
  );
}

function Anchor({ id, source, ...place }: { id: string; source: string } & LayerPlace) {
  const spec = useMemo((): LayerSpecification => ({ id, source, type: 'circle' }), [id, source]);
  return <Layer spec={spec} {...place} />;
}
