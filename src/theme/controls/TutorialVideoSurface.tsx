import { useVideoPlayer, VideoView, type VideoSource } from 'expo-video';
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { TutorialPlayback } from './tutorialPlayback';
import { useQuietStart } from './useQuietStart';

interface Props {
  ref: Ref<{ press(): void }>;
  source: VideoSource;
}

/** The part of `TutorialVideoPlayer` that needs the platform's player. It is only ever seen in full screen. */
export function TutorialVideoSurface({ ref, source }: Props) {
  const player = useVideoPlayer(source);
  const [playback] = useState(() => new TutorialPlayback(player, source));
  const view = useRef<VideoView>(null);
  const [isInline, setIsInline] = useState(false);
  const [isFullscreen, setIsFullscreen] = useState(false);

  useQuietStart(view);
  useEffect(() => playback.activate(), [playback]);
  useImperativeHandle(
    ref,
    () => ({
      press() {
        if (!view.current) return;
        playback.press(view.current, () => {
          setIsInline(true);
          player.play();
        });
      },
    }),
    [playback, player],
  );

  return (
    <VideoView
      ref={view}
      player={player}
      // In browsers the Tab key would stop at each control that is out of sight.
      nativeControls={Platform.OS !== 'web' || isInline || isFullscreen}
      surfaceType="textureView"
      playsInline={isInline}
      onFullscreenEnter={() => setIsFullscreen(true)}
      onFullscreenExit={() => {
        setIsFullscreen(false);
        playback.leaveFullscreen();
      }}
      style={isInline ? styles.inline : styles.away}
    />
  );
}

const styles = StyleSheet.create({
  away: { position: 'absolute', top: -200, left: -200, width: 100, height: 100 },
  // Where there is no full screen, the clip covers its poster.
  inline: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
});
