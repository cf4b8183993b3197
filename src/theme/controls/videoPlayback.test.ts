import type { VideoPlayerStatus } from 'expo-video';
import { VideoPlayback, type Player } from './videoPlayback';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function setUp() {
  let react: (change: { status: VideoPlayerStatus }) => void = () => {};
  const player = {
    status: 'idle' as VideoPlayerStatus,
    muted: false,
    loop: false,
    playing: false as boolean,
    currentTime: 0,
    duration: 0,
    play: vi.fn(() => void (player.playing = true)),
    pause: vi.fn(() => void (player.playing = false)),
    replaceAsync: vi.fn(async () => {}),
    addListener: (_: 'statusChange', listener: typeof react) => {
      react = listener;
      return { remove: () => void (react = () => {}) };
    },
  } satisfies Player;
  const playback = new VideoPlayback(player, 'clip.mp4');
  const stop = playback.activate();
  const become = (status: VideoPlayerStatus) => {
    player.status = status;
    react({ status });
  };
  return { player, playback, stop, become };
}

type Step = VideoPlayerStatus | 'retry' | 'remove' | number;

test.each<[string, Step[], number]>([
  ['an error', ['error', 499], 0],
  ['an error, half a second later', ['error', 500], 1],
  ['only the first of two errors', ['error', 500, 'loading', 'error', 5000], 1],
  ['each error of a clip that played in between', ['error', 500, 'readyToPlay', 'error', 500], 2],
  ['a retry, and the error after it', ['error', 500, 'loading', 'error', 'retry', 'loading', 'error', 500], 3],
  ['fifteen seconds of loading, once', ['loading', 15_000, 'idle', 'loading', 15_000], 1],
  ['no slow clip that gets ready in time', ['loading', 14_999, 'readyToPlay', 15_000], 0],
  ['an error after a stall that was overcome', ['loading', 15_000, 'readyToPlay', 'error', 500], 2],
  ['nothing once removed', ['error', 400, 'remove', 15_000, 'retry'], 0],
  ['no stalled clip once removed', ['loading', 'remove', 15_000], 0],
])('reloads after %s', async (_, steps, reloads) => {
  const { player, playback, stop, become } = setUp();
  for (const step of steps) {
    if (typeof step === 'number') await vi.advanceTimersByTimeAsync(step);
    else if (step === 'retry') playback.retry();
    else if (step === 'remove') stop();
    else become(step);
  }
  expect(player.replaceAsync).toHaveBeenCalledTimes(reloads);
});

test('a reloaded clip keeps its settings, a failed reload changes nothing', async () => {
  const { player, playback, become } = setUp();
  playback.apply({ muted: true, paused: false, repeat: true });
  Object.assign(player, { muted: false, loop: false, playing: false });
  player.replaceAsync.mockRejectedValueOnce(new Error('offline'));
  become('error');
  await vi.advanceTimersByTimeAsync(500);
  expect(player).toMatchObject({ muted: false, loop: false, playing: false });
  playback.retry();
  await vi.advanceTimersByTimeAsync(0);
  expect(player).toMatchObject({ muted: true, loop: true, playing: true });
});

test('progress is told four times a second, and only while the clip plays', () => {
  const { player, playback } = setUp();
  const onProgress = vi.fn();
  const stop = playback.reportProgress(onProgress);
  Object.assign(player, { status: 'readyToPlay', currentTime: 1, duration: 4 });
  vi.advanceTimersByTime(1000);
  expect(onProgress).not.toHaveBeenCalled();
  player.playing = true;
  vi.advanceTimersByTime(1000);
  expect(onProgress).toHaveBeenCalledTimes(4);
  expect(onProgress).toHaveBeenLastCalledWith({ currentTime: 1, playableDuration: 4 });
  stop();
  vi.advanceTimersByTime(1000);
  expect(onProgress).toHaveBeenCalledTimes(4);
});
