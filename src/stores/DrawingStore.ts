import { makeAutoObservable } from 'mobx';
import type { ValueOf } from '@/types';
import type { LngLat } from '@/platform/mapView/types';
import type { SettingsStore } from './SettingsStore';

export const DrawTool = { Freehand: 'Freehand', Arrow: 'Arrow' } as const;
export type DrawTool = ValueOf<typeof DrawTool>;

/** Red, blue, green and white, in the order of their buttons. */
export const drawingColors = ['#FF0000', '#0000FF', '#00FF00', '#FFFFFF'] as const;
export type DrawingColor = (typeof drawingColors)[number];

export interface Sketch {
  type: DrawTool;
  coordinates: LngLat[];
  color: DrawingColor;
}

/** What a sketch becomes when the finger moves, and when it lifts. */
const tools: Record<DrawTool, Record<'move' | 'end', (drawn: LngLat[], to: LngLat) => LngLat[]>> = {
  [DrawTool.Freehand]: {
    move: (drawn, to) => [...drawn, to],
    end: (drawn) => drawn,
  },
  /** Always straight from where the finger went down. */
  [DrawTool.Arrow]: {
    move: ([start], to) => (start ? [start, to] : []),
    end: ([start], to) => (start ? [start, to] : []),
  },
};

/** The user's sketches on the map. They last until the app ends. */
export class DrawingStore {
  /** Null: touches move the map. */
  selectedDrawTool: DrawTool | null = null;
  selectedColor: DrawingColor = drawingColors[0];
  /** The oldest first. */
  features: Sketch[] = [];
  /** The most recently undone first. */
  redoStack: Sketch[] = [];
  /** The last sketch, while the finger that draws it is down. */
  private current: Sketch | null = null;

  constructor(readonly settingsStore: SettingsStore) {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  get clearEnabled() {
    return this.features.length > 0;
  }

  get undoEnabled() {
    return this.features.length > 0;
  }

  get redoEnabled() {
    return this.redoStack.length > 0;
  }

  get featureCollection(): GeoJSON.FeatureCollection<GeoJSON.LineString> | null {
    if (this.features.length === 0) return null;
    return {
      type: 'FeatureCollection',
      features: this.features.map(({ color, type, coordinates }) => ({
        type: 'Feature',
        properties: { color, type },
        geometry: { type: 'LineString', coordinates },
      })),
    };
  }

  toggleDrawingEnabled() {
    this.settingsStore.isDrawingToolsEnabled = !this.settingsStore.isDrawingToolsEnabled;
    if (!this.settingsStore.isDrawingToolsEnabled) this.selectedDrawTool = null;
  }

  toggleDrawTool(tool: DrawTool) {
    this.selectedDrawTool = this.selectedDrawTool === tool ? null : tool;
  }

  setColor(color: DrawingColor) {
    this.selectedColor = color;
  }

  clear() {
    this.features = [];
    this.redoStack = [];
  }

  undo() {
    const last = this.features.at(-1);
    if (!last) return;
    this.features = this.features.slice(0, -1);
    this.redoStack = [last, ...this.redoStack];
  }

  redo() {
    const [next, ...rest] = this.redoStack;
    if (!next) return;
    this.features = [...this.features, next];
    this.redoStack = rest;
  }

  touchStarted(at: LngLat) {
    if (!this.selectedDrawTool) return;
    this.current = { type: this.selectedDrawTool, coordinates: [at], color: this.selectedColor };
    this.features = [...this.features, this.current];
    this.redoStack = [];
  }

  touchMoved(at: LngLat) {
    this.draw('move', at);
  }

  touchEnded(at: LngLat) {
    this.draw('end', at);
    this.current = null;
    // A tap leaves no stroke.
    this.features = this.features.filter(({ coordinates }) => coordinates.length > 1);
  }

  private draw(phase: 'move' | 'end', at: LngLat) {
    // The sketch may have been undone or cleared under the finger.
    if (!this.current || this.features.at(-1) !== this.current) return;
    const { type, coordinates } = this.current;
    this.current = { ...this.current, coordinates: tools[type][phase](coordinates, at) };
    this.features = [...this.features.slice(0, -1), this.current];
  }
}
