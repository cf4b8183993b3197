import type { VideoSource } from 'expo-video';
import { useEffect, useState, type Ref } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import type { VideoPlayback, VideoProgress, VideoSettings } from './videoPlayback';

export interface VideoPlayerProps extends Partial<VideoSettings> {
  ref?: Ref<Pick<VideoPlayback, 'play' | 'pause' | 'resume' | 'retry'>>;
  /** An address, a record with `uri`, or a clip of the app. */
  source: NonNullable<VideoSource>;
  /** Whether the platform's own controls are shown. */
  controls?: boolean;
  style?: StyleProp<ViewStyle>;
  onFullscreenUpdate?: (change: { fullscreen: boolean }) => void;
  onProgress?: (progress: VideoProgress) => void;
}

/** An inline video. The platform's player is loaded with the first one, to keep it out of the app's start. */
export function VideoPlayer(props: VideoPlayerProps) {
  const [surface, setSurface] = useState<typeof import('./VideoSurface')>();
  useEffect(() => {
    import('./VideoSurface').then(setSurface, (error) => console.warn('[VideoPlayer] player not loaded', error));
  }, []);

  if (!surface) return <View style={props.style} />;
  return <surface.VideoSurface key={JSON.stringify(props.source)} {...props} />;
}
