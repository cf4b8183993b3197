import type { LayerSpecification, StyleSpecification } from 'maplibre-gl';
import { nearestZoom } from '../world/textures';
import { tilePaths } from '../world/tileSets';

interface Theme {
  /** Whether pictures from above take the place of plain land. */
  isPhoto: boolean;
  hasLabels: boolean;
  sea: string;
  land: string;
  border: string;
  road: string;
  roadEdge: string;
  label: string;
  halo: string;
}

const photo = {
  isPhoto: true,
  sea: '#112a42',
  land: '#34402a',
  border: 'rgba(255,255,255,0.35)',
  road: 'rgba(255,236,190,0.55)',
  roadEdge: 'rgba(20,20,16,0.45)',
  label: '#f2f2ee',
  halo: 'rgba(0,0,0,0.75)',
};

const themes = {
  satellite: { ...photo, hasLabels: false },
  hybrid: { ...photo, hasLabels: true },
  light: {
    isPhoto: false,
    hasLabels: true,
    sea: '#a1c1db',
    land: '#ebe3d3',
    border: '#b9ad93',
    road: '#fffaf0',
    roadEdge: '#cdc2a9',
    label: '#5d5648',
    halo: '#f6f1e6',
  },
  dark: {
    isPhoto: false,
    hasLabels: true,
    sea: '#284465',
    land: '#262520',
    border: '#4b483f',
    road: '#45423a',
    roadEdge: '#1b1a17',
    label: '#a39d8e',
    halo: '#1b1a17',
  },
} satisfies Record<string, Theme>;

type StyleName = keyof typeof themes;
export const isStyleName = (name: string): name is StyleName => Object.hasOwn(themes, name);

const isMajor = ['==', ['get', 'class'], 'major'] as const;
const widthFrom = (major: number, minor: number) =>
  [
    'interpolate',
    ['exponential', 1.6],
    ['zoom'],
    6,
    ['case', isMajor, major * 0.4, 0],
    10,
    ['case', isMajor, major, minor],
    16,
    ['case', isMajor, major * 6, minor * 6],
  ] as unknown as number;

/** A quiet base map, over which the app draws. `origin` is the address of this service. */
export function baseStyle(name: StyleName, origin: string): StyleSpecification {
  const theme: Theme = themes[name];
  const from = (layer: string) => ({ source: 'base', 'source-layer': layer });
  const label = { 'text-color': theme.label, 'text-halo-color': theme.halo, 'text-halo-width': 1.2 };

  const ground: LayerSpecification[] = theme.isPhoto
    ? [{ id: 'photo', type: 'raster', source: 'photo' }]
    : [
        { id: 'sea', type: 'fill', ...from('sea'), paint: { 'fill-color': theme.sea } },
        { id: 'land', type: 'fill', ...from('land'), paint: { 'fill-color': theme.land } },
        { id: 'water', type: 'fill', ...from('water'), paint: { 'fill-color': theme.sea } },
      ];
  const roads: LayerSpecification[] = [
    {
      id: 'border',
      type: 'line',
      ...from('border'),
      paint: { 'line-color': theme.border, 'line-width': 1, 'line-dasharray': [4, 2] },
    },
    {
      id: 'road-edge',
      type: 'line',
      ...from('road'),
      minzoom: 6,
      layout: { 'line-cap': 'round' },
      paint: { 'line-color': theme.roadEdge, 'line-width': widthFrom(3.2, 1.8) },
    },
    {
      id: 'road',
      type: 'line',
      ...from('road'),
      minzoom: 6,
      layout: { 'line-cap': 'round' },
      paint: { 'line-color': theme.road, 'line-width': widthFrom(2, 1) },
    },
  ];
  const places: LayerSpecification[] = [
    {
      id: 'state',
      type: 'symbol',
      ...from('state'),
      maxzoom: 8,
      layout: {
        'text-field': ['get', 'name'],
        'text-font': ['Open Sans Bold'],
        'text-size': 13,
        'text-transform': 'uppercase',
        'text-letter-spacing': 0.12,
      },
      paint: { ...label, 'text-opacity': 0.7 },
    },
    ...(['town', 'village'] as const).map((kind): LayerSpecification => ({
      id: kind,
      type: 'symbol',
      ...from('place'),
      minzoom: kind === 'town' ? 7.5 : 10,
      filter: ['==', ['get', 'class'], kind],
      layout: {
        'text-field': ['get', 'name'],
        'text-font': ['Open Sans SemiBold Italic'],
        'text-size': kind === 'town' ? 13 : 11,
        'text-anchor': ['get', 'side'],
      },
      paint: label,
    })),
  ];

  return {
    version: 8,
    name,
    glyphs: `${origin}/fonts/{fontstack}/{range}.pbf`,
    sources: {
      base: { type: 'vector', tiles: [`${origin}/tiles/${tilePaths.base}/{z}/{x}/{y}.pbf`], minzoom: 0, maxzoom: 12 },
      ...(theme.isPhoto && {
        photo: {
          type: 'raster',
          tiles: [`${origin}/tiles/imagery/{z}/{x}/{y}.webp`],
          tileSize: 256,
          maxzoom: nearestZoom,
        },
      }),
    },
    layers: [
      // Shows until the tiles have come.
      { id: 'background', type: 'background', paint: { 'background-color': theme.land } },
      ...ground,
      // The app puts its waters directly below this layer, which therefore every style has.
      {
        id: 'tunnel-minor-case',
        type: 'line',
        ...from('road'),
        filter: ['==', ['get', 'class'], 'tunnel'],
        paint: { 'line-color': theme.roadEdge },
      },
      ...(theme.hasLabels ? [...roads, ...places] : []),
    ],
  };
}
