import type { VideoPlayer, VideoPlayerStatus, VideoSource } from 'expo-video';

/** What is used of the platform's player. */
export type Player = Pick<
  VideoPlayer,
  'status' | 'muted' | 'loop' | 'playing' | 'currentTime' | 'duration' | 'play' | 'pause' | 'replaceAsync'
> & {
  addListener(event: 'statusChange', react: (change: { status: VideoPlayerStatus }) => void): { remove(): void };
};

export interface VideoSettings {
  muted: boolean;
  paused: boolean;
  repeat: boolean;
}

/** Both in seconds. */
export interface VideoProgress {
  currentTime: number;
  playableDuration: number;
}

const RELOAD_DELAY = 500;
const LOADING_LIMIT = 15_000;
const PROGRESS_INTERVAL = 250;

/**
 * Keeps a clip going: one that fails, or loads for too long, is loaded once more. It gets another chance when it has
 * been ready to play since, or through `retry`.
 */
export class VideoPlayback {
  private settings: VideoSettings = { muted: false, paused: true, repeat: false };
  private isActive = false;
  private hasReloaded = false;
  private watchdog?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly player: Player,
    private readonly source: VideoSource,
  ) {}

  /** Starts to watch the player; returns what ends it. Nothing touches the player after that. */
  activate() {
    this.isActive = true;
    const subscription = this.player.addListener('statusChange', ({ status }) => this.react(status));
    return () => {
      this.isActive = false;
      clearTimeout(this.watchdog);
      subscription.remove();
    };
  }

  apply(settings: VideoSettings) {
    this.settings = settings;
    this.applySettings();
    this.react(this.player.status);
  }

  /** Tells how far the clip is, while it plays; returns what ends it. */
  reportProgress(onProgress: (progress: VideoProgress) => void) {
    const timer = setInterval(() => {
      const { status, playing, currentTime, duration } = this.player;
      if (status === 'readyToPlay' && playing && duration > 0) onProgress({ currentTime, playableDuration: duration });
    }, PROGRESS_INTERVAL);
    return () => clearInterval(timer);
  }

  play() {
    if (this.isActive) this.player.play();
  }

  resume() {
    this.play();
  }

  pause() {
    if (this.isActive) this.player.pause();
  }

  retry() {
    this.hasReloaded = false;
    void this.reload();
  }

  private react(status: VideoPlayerStatus) {
    clearTimeout(this.watchdog);
    if (status === 'readyToPlay') this.hasReloaded = false;
    if (status === 'loading') this.watchdog = setTimeout(() => this.reloadOnce(0), LOADING_LIMIT);
    if (status === 'error') this.reloadOnce(RELOAD_DELAY);
  }

  private reloadOnce(delay: number) {
    if (this.hasReloaded) return;
    this.hasReloaded = true;
    setTimeout(() => void this.reload(), delay);
  }

  private async reload() {
    if (!this.isActive) return;
    try {
      await this.player.replaceAsync(this.source);
    } catch {
      return; // The surface stays empty, as it was.
    }
    if (this.isActive) this.applySettings();
  }

  private applySettings() {
    const { muted, paused, repeat } = this.settings;
    this.player.muted = muted;
    this.player.loop = repeat;
    if (paused) this.player.pause();
    else this.player.play();
  }
}
