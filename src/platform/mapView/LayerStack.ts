import type { GeoJSONSource, Map as BrowserMap } from 'maplibre-gl';
import type { LayerSpecification, SourceSpecification } from './types';

export interface StackedLayer {
  spec: LayerSpecification;
  aboveLayerId: string | undefined;
  belowLayerId: string | undefined;
}

const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);
/** Whether a layer can take the other's rules without being built anew. */
const isSameKind = (a: LayerSpecification, b: LayerSpecification) =>
  a.type === b.type && a.source === b.source && a['source-layer'] === b['source-layer'];

/**
 * The sources and layers that should be on a map, kept apart from the map that draws them: a new style, or another
 * map, gets them all again in the same order. Changes are made together, after all that happen at once.
 */
export class LayerStack {
  private sources = new Map<string, SourceSpecification>();
  /** In the order in which they came. */
  private layers = new Map<string, StackedLayer>();

  private map: BrowserMap | null = null;
  private drawnSources = new Map<string, SourceSpecification>();
  private drawnLayers = new Map<string, { layer: StackedLayer; spec: LayerSpecification }>();
  private isUpdateDue = false;

  onChange: (() => void) | undefined;

  setSource(id: string, spec: SourceSpecification) {
    if (this.sources.get(id) === spec) return;
    this.sources.set(id, spec);
    this.updateSoon();
  }

  removeSource(id: string) {
    this.sources.delete(id);
    this.updateSoon();
  }

  /** Restyles the layer of that id if it has the same neighbour, or else adds it anew. */
  setLayer(layer: StackedLayer) {
    const { spec, aboveLayerId, belowLayerId } = layer;
    const old = this.layers.get(spec.id);
    if (old && old.aboveLayerId === aboveLayerId && old.belowLayerId === belowLayerId) {
      if (old.spec === spec) return;
      old.spec = spec;
    } else {
      this.layers.delete(spec.id);
      this.layers.set(spec.id, layer);
    }
    this.updateSoon();
  }

  removeLayer(id: string) {
    this.layers.delete(id);
    this.updateSoon();
  }

  /** All that is on it, as text: of equal stacks the pictures are equal, too. */
  get contents() {
    return JSON.stringify([[...this.sources], [...this.layers.values()]]);
  }

  /** To be called with the map whenever a style has loaded, and with null as soon as that style goes. */
  attach(map: BrowserMap | null) {
    this.map = map;
    this.drawnSources.clear();
    this.drawnLayers.clear();
    this.update();
  }

  /** Leaves the map as it was before. */
  detach() {
    for (const id of this.drawnLayers.keys()) this.map?.removeLayer(id);
    for (const id of this.drawnSources.keys()) this.map?.removeSource(id);
    this.attach(null);
  }

  private updateSoon() {
    if (this.isUpdateDue) return;
    this.isUpdateDue = true;
    queueMicrotask(() => {
      this.isUpdateDue = false;
      this.update();
      this.onChange?.();
    });
  }

  private update() {
    if (!this.map) return;
    const changedSources = this.updateData(this.map);
    const displaced = this.removeLayers(this.map, changedSources);
    this.replaceSources(this.map, changedSources);
    for (const { id, before } of displaced) this.draw(this.map, id, before);
    this.drawNewLayers(this.map);
    for (const drawn of this.drawnLayers.values()) restyle(this.map, drawn);
  }

  /** Exchanges GeoJSON in place, and returns the sources that must be built anew or are gone. */
  private updateData(map: BrowserMap) {
    const changed = new Set<string>();
    for (const [id, old] of this.drawnSources) {
      const spec = this.sources.get(id);
      if (spec === old) continue;
      const isGeoJson = spec?.type === 'geojson' && old.type === 'geojson';
      if (isGeoJson && isSame({ ...spec, data: null }, { ...old, data: null })) {
        map.getSource<GeoJSONSource>(id)?.setData(spec.data);
      } else if (!spec || isGeoJson || !isSame(spec, old)) {
        changed.add(id);
        continue;
      }
      this.drawnSources.set(id, spec);
    }
    return changed;
  }

  /** Returns those that have to come back to their places, from the top down. */
  private removeLayers(map: BrowserMap, changedSources: Set<string>) {
    const displaced: { id: string; before: string | undefined }[] = [];
    const order = map.getLayersOrder();
    for (let place = order.length - 1; place >= 0; place--) {
      const id = order[place]!;
      const drawn = this.drawnLayers.get(id);
      if (!drawn) continue;
      const layer = this.layers.get(id);
      const isWanted = layer === drawn.layer && this.sources.has(layer.spec.source);
      const isStanding = isWanted && isSameKind(layer.spec, drawn.spec) && !changedSources.has(drawn.spec.source);
      if (isStanding) continue;
      if (isWanted) displaced.push({ id, before: order[place + 1] });
      else order.splice(place, 1);
      map.removeLayer(id);
      this.drawnLayers.delete(id);
    }
    // Layers with a faulty style never got onto the map.
    for (const [id, { layer }] of this.drawnLayers) if (this.layers.get(id) !== layer) this.drawnLayers.delete(id);
    return displaced;
  }

  private replaceSources(map: BrowserMap, changed: Set<string>) {
    for (const id of changed) {
      map.removeSource(id);
      this.drawnSources.delete(id);
    }
    for (const [id, spec] of this.sources) {
      if (this.drawnSources.has(id)) continue;
      map.addSource(id, spec);
      this.drawnSources.set(id, spec);
    }
  }

  private draw(map: BrowserMap, id: string, before: string | undefined) {
    const layer = this.layers.get(id)!;
    map.addLayer(layer.spec, before);
    this.drawnLayers.set(id, { layer, spec: layer.spec });
  }

  private drawNewLayers(map: BrowserMap) {
    let hasDrawn: boolean;
    do {
      hasDrawn = false;
      for (const [id, { spec, aboveLayerId, belowLayerId }] of this.layers) {
        if (this.drawnLayers.has(id) || !this.drawnSources.has(spec.source)) continue;
        const order = map.getLayersOrder();
        const neighbour = aboveLayerId ?? belowLayerId;
        const place = neighbour === undefined ? order.length : order.indexOf(neighbour);
        if (place < 0) continue;
        this.draw(map, id, order[aboveLayerId === undefined ? place : place + 1]);
        hasDrawn = true;
      }
      // One that waited may find its neighbour now.
    } while (hasDrawn);
  }
}

/** The rules were checked when the layer came, and checking takes half the time of a change. */
const unchecked = { validate: false };

/** Changes only what differs. */
function restyle(map: BrowserMap, drawn: { layer: StackedLayer; spec: LayerSpecification }) {
  const { spec: old } = drawn;
  const { spec } = drawn.layer;
  if (spec === old) return;
  drawn.spec = spec;
  const rulesOf = (from: LayerSpecification, part: 'paint' | 'layout') => (from[part] ?? {}) as Record<string, unknown>;
  for (const part of ['paint', 'layout'] as const) {
    const [was, now] = [rulesOf(old, part), rulesOf(spec, part)];
    for (const name of new Set([...Object.keys(was), ...Object.keys(now)])) {
      if (isSame(was[name], now[name])) continue;
      if (part === 'paint') map.setPaintProperty(spec.id, name, now[name], unchecked);
      else map.setLayoutProperty(spec.id, name, now[name], unchecked);
    }
  }
  if (!isSame(old.filter, spec.filter)) map.setFilter(spec.id, spec.filter, unchecked);
  if (old.minzoom !== spec.minzoom || old.maxzoom !== spec.maxzoom) {
    map.setLayerZoomRange(spec.id, spec.minzoom ?? 0, spec.maxzoom ?? 24);
  }
}
