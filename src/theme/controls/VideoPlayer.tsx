import type { VideoSource } from 'expo-video';
import type { Ref } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useVideoSurfaces } from './useVideoSurfaces';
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

/** An inline video. */
export function VideoPlayer(props: VideoPlayerProps) {
  const surfaces = useVideoSurfaces();
  if (!surfaces) return <View style={props.style} />;
  return <surfaces.VideoSurface key={JSON.stringify(props.source)} {...props} />;
}
