import type { Map as BrowserMap } from 'maplibre-gl';
import { moveCamera } from './browserCamera';
import { createMap, faultDelay, loadStyle } from './browserMap';
import { takeEdge } from './cardEdge';
import type { LayerStack } from './LayerStack';
import { PictureDesk } from './PictureDesk';
import type { CameraMove } from './types';

interface Still {
  stack: LayerStack;
  styleURL: string;
  camera: CameraMove;
  width: number;
  height: number;
  canvas: HTMLCanvasElement;
}

/** A tile that hangs must not hold up the other cards. */
const longestWait = 5000;
/** When a card with a hole gets another chance. */
const redrawDelay = 15_000;

export const stillPictures = new PictureDesk();

let map: Promise<BrowserMap> | undefined;
let styleURL = '';
let queue = Promise.resolve();
/** Tiles and pictures that the map couldn't load, or not in time. */
let failures = 0;
/** Those of them that the server has answered, but not as it should. */
let faults = 0;
/** How many tiles have come. */
let tiles = 0;
/** What the cards show. A screen that comes back to the front finds them as it left them. */
const shown = new WeakMap<HTMLCanvasElement, string>();
/** Where the camera of each card stands. */
const places = new WeakMap<HTMLCanvasElement, string>();
/** What to call on each card while the base map can't be loaded. */
const failureListeners = new Set<() => void>();
const tellFailure = () => failureListeners.forEach((tell) => tell());

/** A page holds few live maps, so one hidden map draws all the cards in turn. */
async function createHiddenMap() {
  const container = document.createElement('div');
  container.style.cssText = 'position: fixed; left: -10000px; top: 0; pointer-events: none';
  container.ariaHidden = 'true';
  document.body.append(container);
  const created = await createMap(container, false, tellFailure);
  stillPictures.attach(created);
  created.on('error', ({ error }: { error: { status?: number } }) => {
    failures++;
    if (error.status !== 0) faults++;
  });
  created.on('sourcedata', ({ tile, source }) => {
    if (tile && source.type !== 'geojson') tiles++;
  });
  return created;
}

/** After a failure: the browser may have taken the map's graphics, and would bring them back with the last card's sources. */
async function replaceMap() {
  const old = await map?.catch(() => undefined);
  if (!old) return false;
  map = undefined;
  styleURL = '';
  old.remove();
  old.getContainer().remove();
  return true;
}

const untilDrawn = (on: BrowserMap) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(() => {
      failures++;
      resolve();
    }, longestWait);
    void on.once('idle', () => {
      clearTimeout(timer);
      resolve();
    });
    on.triggerRepaint();
  });

const placeOf = ({ camera }: Still) => JSON.stringify(camera);

/** Of equal texts the pictures are equal, too. */
const describe = ({ stack, styleURL, camera, width, height }: Still) =>
  JSON.stringify([styleURL, camera, width, height]) + stack.contents;

/** Tells what there was to draw. */
async function draw(still: Still): Promise<'all' | 'some' | 'nothing'> {
  const { stack, canvas } = still;
  const picture = describe(still);
  if (shown.get(canvas) === picture) {
    // WebKit leaves a canvas blank that was hidden with its screen, until something is drawn on it.
    canvas.getContext('2d')!.clearRect(0, 0, 1, 1);
    return 'all';
  }
  shown.delete(canvas);
  const [failuresBefore, tilesBefore] = [failures, tiles];
  const drawing = await (map ??= createHiddenMap());
  Object.assign(drawing.getContainer().style, { width: `${still.width}px`, height: `${still.height}px` });
  if (styleURL !== still.styleURL) {
    styleURL = still.styleURL;
    await new Promise<void>((resolve) => loadStyle(drawing, styleURL, resolve, tellFailure));
  }
  try {
    stack.attach(drawing);
    moveCamera(drawing, still.camera);
    takeEdge(drawing);
    await untilDrawn(drawing);
    if (await stillPictures.settle()) await untilDrawn(drawing);
    const isComplete = failures === failuresBefore;
    if (!isComplete && tiles === tilesBefore) return 'nothing';
    // The card may have gone on to another lake.
    if (places.get(canvas) === placeOf(still)) copy(drawing, canvas);
    // The layers may have gone meanwhile, with their screen.
    if (isComplete && describe(still) === picture) shown.set(canvas, picture);
    return isComplete ? 'all' : 'some';
  } finally {
    // Otherwise its sources would be in the way of the next card's.
    stack.detach();
  }
}

/** What was drawn can be read only in the same task. */
function copy(drawing: BrowserMap, canvas: HTMLCanvasElement) {
  drawing.redraw();
  const from = drawing.getCanvas();
  Object.assign(canvas, { width: from.width, height: from.height });
  canvas.getContext('2d')!.drawImage(from, 0, 0);
}

/** Draws a card now and after each change of its layers; returns the way to stop. */
export function keepDrawn(still: Still, onReady: (isReady: boolean) => void, onFail: () => void) {
  const { canvas, stack } = still;
  const place = placeOf(still);
  if (places.get(canvas) !== place) {
    // The last lake's picture must not stand under this one's name until it's this card's turn.
    canvas.getContext('2d')!.clearRect(0, 0, canvas.width, canvas.height);
    shown.delete(canvas);
    places.set(canvas, place);
    onReady(false);
  }
  let isStopped = false;
  let isQueued = false;
  let redrawing: ReturnType<typeof setTimeout> | undefined;
  /** How many drawings have met a fault of the server. */
  let faultyDrawings = 0;
  const drawSoon = () => {
    clearTimeout(redrawing);
    if (isQueued || isStopped) return;
    isQueued = true;
    queue = queue
      .then(async () => {
        isQueued = false;
        if (isStopped) return;
        const faultsBefore = faults;
        const drawn = await draw(still);
        if (isStopped) return;
        const delay = faults > faultsBefore ? faultDelay(faultyDrawings++) : redrawDelay;
        if (drawn !== 'all') redrawing = setTimeout(drawSoon, delay);
        if (drawn === 'nothing') tellFailure();
        else onReady(true);
      })
      .catch(async (error) => {
        console.warn('[Map] A card could not be drawn', error);
        stack.attach(null);
        // Unless the browser draws no maps at all, the card gets another chance.
        if (await replaceMap()) redrawing = setTimeout(drawSoon, redrawDelay);
      });
  };
  stack.onChange = drawSoon;
  failureListeners.add(onFail);
  drawSoon();
  return () => {
    isStopped = true;
    failureListeners.delete(onFail);
    stack.onChange = undefined;
  };
}
