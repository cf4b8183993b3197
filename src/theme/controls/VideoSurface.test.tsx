import { act, render } from '@testing-library/react';
import { VideoSurface } from './VideoSurface';

const player = vi.hoisted(() => ({
  playing: false,
  play: () => void (player.playing = true),
  pause: () => void (player.playing = false),
  addListener: () => ({ remove() {} }),
}));
vi.mock('expo-video', () => ({ useVideoPlayer: () => player, VideoView: () => null }));
vi.mock('./useQuietStart', () => ({ useQuietStart: () => undefined }));

test.each([
  ['goes on', {}, true],
  ['stays paused if the app paused it', { paused: true }, false],
  ['is left to its controls if it has any', { controls: true }, false],
])('a clip that the phone stopped while the user was away %s', (_, props, isPlaying) => {
  const view = render(<VideoSurface source="clip.mp4" controls={false} paused={false} {...props} />);
  player.pause();
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
  expect(player.playing).toBe(isPlaying);
  view.unmount();
});
