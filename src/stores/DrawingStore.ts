import { makeAutoObservable } from 'mobx';
import type { ValueOf } from '@/types';
import type { LngLat } from './mapVocabulary';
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

/** The user's sketches on the map. They last until the app ends. */
export class DrawingStore {
  /** Null: touches move the map. */
  selectedDrawTool: DrawTool | null = null;
  selectedColor: DrawingColor = drawingColors[0];
  /** The oldest first. */
  features: Sketch[] = [];
  /** The most recently undone first. */
  redoStack: Sketch[] = [];

  constructor(readonly settingsStore: SettingsStore) {
    makeAutoObservable(this, { settingsStore: false }, { autoBind: true, deep: false });
  }
}
