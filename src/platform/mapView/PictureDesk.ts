import { Asset } from 'expo-asset';
import type { Map as BrowserMap } from 'maplibre-gl';
import { retryDelay } from './browserMap';
import type { MapPicture } from './types';

type Image = MapPicture['image'];

/** For the life of the page. */
const decoded = new Map<Image, Promise<ImageData>>();

const fileOf = (image: Image) => Asset.fromModule(image as number);

async function decode(image: Image): Promise<ImageData> {
  const response = await fetch(fileOf(image).uri);
  const bitmap = await createImageBitmap(await response.blob());
  const { width, height } = bitmap;
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
  context.drawImage(bitmap, 0, 0);
  return context.getImageData(0, 0, width, height);
}

/** Null when it can't be had now. */
async function read(image: Image): Promise<ImageData | null> {
  const pixels = decoded.get(image) ?? decode(image);
  decoded.set(image, pixels);
  try {
    return await pixels;
  } catch (error) {
    decoded.delete(image);
    console.warn('[Map] A picture is missing', error);
    return null;
  }
}

/** Loads pictures when a layer first asks for them, and hands them to the map. */
export class PictureDesk {
  private pictures: Record<string, MapPicture> = {};
  private map: BrowserMap | null = null;
  /** What the map has been given for a name. */
  private given = new Map<string, Image | undefined>();
  /** What the names of moving pictures stand for. */
  private shown = new Map<string, string>();
  private loading = new Set<Promise<void>>();

  attach(map: BrowserMap) {
    this.map = map;
    map.on('styleimagemissing', ({ id }: { id: string }) => {
      const picture = this.find(id);
      this.given.set(id, picture?.image);
      if (!picture) {
        map.addImage(id, { width: 1, height: 1, data: new Uint8Array(4) });
        return;
      }
      // Layers are laid out at once, around an empty picture that fills later.
      const { image, scale = 1, ...options } = picture;
      const { width, height } = fileOf(image);
      const data = new Uint8Array(4 * width! * height!);
      map.addImage(id, { width: width!, height: height!, data }, { pixelRatio: scale, ...options });
      const loading = this.fill(id, image).finally(() => this.loading.delete(loading));
      this.loading.add(loading);
    });
  }

  /** The map asks again for what has changed. */
  setPictures(pictures: Record<string, MapPicture>) {
    if (this.pictures === pictures) return;
    this.pictures = pictures;
    for (const [id, image] of this.given) {
      if (this.shown.has(id) || image === pictures[id]?.image) continue;
      this.given.delete(id);
      if (this.map?.style && this.map.hasImage(id)) this.map.removeImage(id);
    }
  }

  /** Resolves when every picture that was asked for is there; tells whether there was any to wait for. */
  async settle(): Promise<boolean> {
    const isLoading = this.loading.size > 0;
    await Promise.all(this.loading);
    return isLoading;
  }

  show(id: string, name: string) {
    this.shown.set(id, name);
    const picture = this.find(id);
    if (picture && this.map?.style && this.map.hasImage(id)) void this.fill(id, picture.image);
  }

  private find(id: string): MapPicture | undefined {
    return this.pictures[this.shown.get(id) ?? id];
  }

  private async fill(id: string, image: Image) {
    const pixels = await read(image);
    const { map } = this;
    // A moving picture may have moved on, and the style may have gone.
    if (!map?.style || !map.hasImage(id) || this.find(id)?.image !== image) return;
    if (!pixels) {
      setTimeout(() => void this.fill(id, image), retryDelay);
      return;
    }
    map.updateImage(id, pixels);
    map.triggerRepaint();
  }
}
