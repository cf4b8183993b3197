import type { Browser, CDPSession, Frame, JSHandle, Page } from '@playwright/test';
import { DateTime } from 'luxon';
import sharp from 'sharp';
import type { RootStore } from '@/stores/RootStore';
import { findStores } from '../../appStores';
import { skipFirstRun } from '../../skipFirstRun';
import { pixelsOf } from '../drawing/film';
import { type Scene, show } from './scenes';

type Point = readonly [x: number, y: number];

/** What happens in a clip. A caption stands until the next one. */
export type Act = { caption?: string } & (
  | { scene: Scene; hold: number }
  /** Nothing moves for so many seconds. */
  | { hold: number }
  /** The app goes on by itself. */
  | { wait: number }
  /** On what has that name, or with a finger in sight on a place. */
  | { tap: string | Point; wait: number; opensSheet?: boolean }
  /** A finger slides over a chart or slider, from one share of its width to another. */
  | { slide: string; from: number; to: number; seconds: number }
  /** A finger pushes the page up by so many points. */
  | { scroll: number; seconds: number }
);

export interface Look {
  theme: 'dark' | 'light';
  /** Of the app's window, in points; by default that of a phone. */
  windowWidth?: number;
  /** A clip with captions above the app, or one for the tour's drawn phone. */
  frame?: 'captions' | 'tour';
  /** Of the picture, in pixels. */
  width: number;
}

export const framesPerSecond = 15;

/** What the app leaves free of the picture, in points. The tour's texts cover the lower third of its phone. */
const margins = { captions: { top: 84, bottom: 0 }, tour: { top: 0, bottom: 340 }, none: { top: 0, bottom: 0 } };
type Margins = (typeof margins)['none'];
/** How far the tour's phone has its camera in the picture. */
const CAMERA_HEIGHT = 34;
/** The app learns of a camera from an element that browsers pad by its height, and looks there time and again. */
const cameraInset = `div[style*="safe-area-inset"] { padding-top: ${CAMERA_HEIGHT}px !important }`;

/** What the app asks for on screens: the first of these fonts that there is. */
const FONTS = '-apple-system, BlinkMacSystemFont, "Segoe UI", Roboto';

/** The app stands in a window of its own: so it knows how much room it has. */
const stage = ({ top, bottom }: Margins) => `<!doctype html>
<style>
  body { margin: 0; background: #111317; overflow: hidden }
  p { position: absolute; inset: 0 0 auto; box-sizing: border-box; height: ${top}px; margin: 0; padding: 0 18px;
    display: grid; place-items: center; color: #fff; font: 600 17px/1.3 ${FONTS}; text-align: center }
  iframe { position: absolute; inset: ${top}px 0 0; width: 100%; height: calc(100% - ${top + bottom}px); border: 0 }
  i { position: absolute; width: 44px; height: 44px; margin: -22px; border-radius: 50%; background: #fff8;
    border: 2px solid #fff; box-shadow: 0 0 8px #0008; display: none; pointer-events: none }
</style>
<p></p><iframe name="app" src="/"></iframe><i></i>`;

/** Browsers don't tell whether they have a font. A text in it is as wide as in the one after it, if not. */
function hasFont(fonts: string) {
  const pen = document.createElement('canvas').getContext('2d')!;
  const [width, widthWithout] = [`${fonts}, monospace`, 'monospace'].map((family) => {
    pen.font = `16px ${family}`;
    return pen.measureText('Fennick').width;
  });
  return width !== widthWithout;
}

/** The tops and bottoms of all lines of text in sight. */
function linesInSight() {
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const lines: [top: number, bottom: number][] = [];
  while (texts.nextNode()) {
    const range = document.createRange();
    range.selectNodeContents(texts.currentNode);
    for (const { x, y, width, height } of range.getClientRects()) {
      const inFront = document.elementFromPoint(x + width / 2, y + height / 2);
      if (inFront?.contains(texts.currentNode)) lines.push([y, y + height]);
    }
  }
  return lines;
}

/** The place near `y` where a picture so high cuts through the fewest lines of text, above all at its top. */
function besideLines(lines: ReturnType<typeof linesInSight>, y: number, height: number, windowHeight: number) {
  const cuts = (at: number) => lines.filter(([top, bottom]) => top < at && at < bottom).length;
  const cost = (at: number) => 3 * cuts(at) + cuts(at + height) + Math.abs(at - y) / 100;
  const places = Array.from({ length: 81 }, (_, index) => y + index - 40);
  return places.filter((at) => at >= 0 && at + height <= windowHeight).reduce((a, b) => (cost(b) < cost(a) ? b : a), y);
}

/** Clips in the app keep the film's time, not that of the machine. */
function stepClips(seconds: number) {
  const clips = [...document.querySelectorAll('video')].filter(({ duration }) => duration > 0);
  return Promise.all(
    clips.map(async (clip) => {
      clip.pause();
      clip.currentTime = (clip.currentTime + seconds) % clip.duration;
      await new Promise((resolve) => clip.addEventListener('seeked', resolve, { once: true }));
    }),
  );
}

/** The running app as a user holds it, with a camera in front. */
export class Phone {
  private shown?: Scene;
  private isPaused = false;

  private constructor(
    private readonly page: Page,
    private readonly frame: Frame,
    private readonly stores: JSHandle<RootStore>,
    private readonly touchscreen: CDPSession,
    private readonly size: { width: number; height: number },
    private readonly margins: Margins,
  ) {}

  static async open(browser: Browser, address: string, look: Look) {
    const { windowWidth: width = 390 } = look;
    const size = { width, height: Math.round(width > 768 ? width * (9 / 16) : width * 2.16) };
    const room = margins[look.frame ?? 'none'];
    const context = await browser.newContext({
      viewport: size,
      deviceScaleFactor: look.width / size.width,
      colorScheme: look.theme,
      hasTouch: true,
      locale: 'en-US',
      timezoneId: 'America/Chicago',
      // On the bank of a pond that no list of lakes has.
      geolocation: { latitude: 32.79, longitude: -95.83 },
      permissions: ['geolocation'],
    });
    await context.route('**/stage', (route) => route.fulfill({ contentType: 'text/html', body: stage(room) }));
    // A busy machine draws maps slowly.
    context.setDefaultTimeout(120_000);
    const page = await context.newPage();
    // Pictures are taken in the morning.
    const morning = DateTime.now().setZone('America/Chicago').set({ hour: 9, minute: 10 });
    await page.clock.install({ time: morning.toJSDate() });

    await skipFirstRun(page, address);
    await page.goto(`${address}/stage`);
    if (!(await page.evaluate(hasFont, FONTS)))
      throw new Error('The app would stand in a foreign font: install Roboto, in Debian as "fonts-roboto"');
    const frame = page.frame('app')!;
    const stores = await findStores(frame);
    await frame.waitForFunction(({ uiStore }) => uiStore.lakes, stores);
    if (look.frame === 'tour') await frame.addStyleTag({ content: cameraInset });
    return new Phone(page, frame, stores, await context.newCDPSession(page), size, room);
  }

  async show(scene: Scene) {
    this.shown = scene;
    await show(this.stores, scene);
    await this.frame.evaluate(() => document.querySelectorAll('div').forEach((element) => (element.scrollTop = 0)));
    if (scene.panel || scene.subPanel) await this.frame.getByRole('dialog').first().waitFor();
    await this.settle();
    for (const name of scene.taps ?? []) {
      await this.tap(name);
      await this.settle();
    }
    if (scene.tapsMap) {
      await this.tapMap();
      await this.settle();
      // The next try may have closed a sheet that opened late.
      await this.expectSheet('the map');
    }
  }

  private async expectSheet(tapped: string) {
    if (!(await this.frame.getByRole('dialog').count())) throw new Error(`No sheet is open after a tap on ${tapped}`);
  }

  /** Tries one place after the other until a sheet opens. */
  private async tapMap() {
    const sheet = this.frame.getByRole('dialog').first();
    const isOpen = (timeout: number) =>
      sheet.waitFor({ timeout }).then(
        () => true,
        () => false,
      );
    if (await isOpen(4000)) return;
    for (let y = 210; y < 540; y += 24) {
      for (let x = 100; x < 300; x += 30) {
        await this.touch('touchStart', [x, y + this.margins.top]);
        await this.touch('touchEnd');
        if (await isOpen(500)) return;
      }
    }
    throw new Error('Nothing on the map opens a sheet');
  }

  /**
   * A picture of the screen, `ratio` times as high as wide: a high one of a window as high as itself, others of what
   * stands at a text or so many points below the top.
   */
  async still(scene: Scene, ratio: number, from: string | number = 0) {
    const { width } = this.size;
    const height = Math.round(width * ratio);
    const windowHeight = width > 768 || ratio > 1.4 ? height : this.size.height;
    // Many pictures show parts of one screen.
    if (scene !== this.shown || windowHeight !== this.page.viewportSize()?.height) {
      await this.page.setViewportSize({ width, height: windowHeight });
      await this.show(scene);
    }
    let y = from;
    if (typeof y === 'string') {
      const text = this.frame.getByText(y, { exact: true }).filter({ visible: true }).first();
      await text.evaluate((element) => element.scrollIntoView({ block: 'center' }), null);
      // Small maps are drawn when they come into view.
      await this.page.waitForTimeout(3000);
      await this.settle();
      y = (await text.boundingBox())!.y - 14;
    }
    const start = Math.max(0, Math.min(y, windowHeight - height));
    const lines = await this.frame.evaluate(linesInSight);
    const clip = { x: 0, y: besideLines(lines, start, height, windowHeight), width, height };
    return sharp(await this.page.screenshot({ clip }));
  }

  /** The frames of a clip that lasts so many seconds. What the acts leave of them is a still end. */
  async *film(acts: readonly Act[], seconds: number) {
    const count = seconds * framesPerSecond;
    let frame = 0;
    for await (const pixels of this.play(acts)) {
      if (frame++ === count) return;
      yield pixels;
    }
    const end = await this.picture();
    while (frame++ < count) yield end;
  }

  private async *play(acts: readonly Act[]) {
    for (const act of acts) {
      if (act.caption)
        await this.page.locator('p').evaluate((element, text) => (element.textContent = text), act.caption);
      if ('scene' in act) {
        if (this.isPaused) await this.page.clock.resume();
        await this.show(act.scene);
        // From here on time only goes by from frame to frame. It can't stop in the past, and a busy machine takes its time.
        await this.page.clock.pauseAt((await this.page.evaluate(() => Date.now())) + 3000);
        this.isPaused = true;
      }
      if ('hold' in act) {
        const pixels = await this.picture();
        for (let frame = 0; frame < act.hold * framesPerSecond; frame++) yield pixels;
      } else if ('slide' in act) {
        const at = await this.findSlider(act.slide);
        yield* this.drag(at(act.from), at(act.to), act.seconds);
      } else if ('scroll' in act) {
        const middle = (this.size.height - this.margins.bottom) / 2;
        yield* this.drag([195, middle + act.scroll / 2], [195, middle - act.scroll / 2], act.seconds);
      } else {
        if ('tap' in act) {
          if (typeof act.tap === 'string') await this.tap(act.tap);
          else yield* this.drag(act.tap, act.tap, 0.2);
        }
        for (let frame = 0; frame < act.wait * framesPerSecond; frame++) yield this.nextFrame();
        if ('tap' in act && act.opensSheet) await this.expectSheet(`"${String(act.tap)}"`);
      }
    }
  }

  /** The places on a slider, by the share of its width. Others of its name may be covered or scrolled out of sight. */
  private async findSlider(name: string) {
    for (const slider of await this.frame.getByRole('slider', { name }).all()) {
      const { x, y, width, height } = (await slider.boundingBox())!;
      // The weather's reaches below the screen.
      const middle = (y + Math.min(y + height, this.size.height - this.margins.bottom)) / 2;
      const inWindow: Point = [x + width / 2, middle - this.margins.top];
      if (await slider.evaluate((element, at) => element.contains(document.elementFromPoint(...at)), inWindow))
        return (share: number): Point => [x + width * share, middle];
    }
    throw new Error(`No finger reaches the slider "${name}"`);
  }

  private async *drag(from: Point, to: Point, seconds: number) {
    const frames = Math.round(seconds * framesPerSecond);
    try {
      for (let frame = 0; frame <= frames; frame++) {
        const share = (1 - Math.cos((frame / frames) * Math.PI)) / 2;
        const at: Point = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
        await this.touch(frame === 0 ? 'touchStart' : 'touchMove', at);
        yield this.nextFrame();
      }
    } finally {
      // A clip may be over before.
      await this.touch('touchEnd');
    }
  }

  private async tap(name: string) {
    const button = this.frame.getByRole('button', { name });
    await button
      .or(this.frame.getByRole('switch', { name }))
      .or(this.frame.getByText(name, { exact: true }))
      .filter({ visible: true })
      .first()
      .dispatchEvent('click');
  }

  private async touch(type: 'touchStart' | 'touchMove' | 'touchEnd', at?: Point) {
    await this.page.locator('i').evaluate((finger, at) => {
      Object.assign(
        finger.style,
        at ? { display: 'block', left: `${at[0]}px`, top: `${at[1]}px` } : { display: 'none' },
      );
    }, at);
    await this.touchscreen.send('Input.dispatchTouchEvent', { type, touchPoints: at ? [{ x: at[0], y: at[1] }] : [] });
  }

  private async nextFrame() {
    await this.page.clock.runFor(1000 / framesPerSecond);
    await this.frame.evaluate(stepClips, 1 / framesPerSecond);
    return this.picture();
  }

  /** Without the odd pixel that rounding may add: clips have even sides. */
  private async picture() {
    const picture = sharp(await this.page.screenshot({ type: 'jpeg', quality: 90 }));
    const { width, height } = await picture.metadata();
    return pixelsOf(picture.extract({ left: 0, top: 0, width: width - (width % 2), height: height - (height % 2) }));
  }

  /** Waits until nothing has changed on the screen for a while, or for as long as anyone would. */
  private async settle() {
    let last = '';
    let still = 0;
    for (let tries = 0; tries < 30 && still < 3; tries++) {
      await this.page.waitForTimeout(700);
      const now = (await this.page.screenshot({ type: 'jpeg', quality: 30, scale: 'css' })).toString('base64');
      still = now === last ? still + 1 : 0;
      last = now;
    }
  }
}
