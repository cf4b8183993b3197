import type { VideoView } from 'expo-video';
import { useEffect, type RefObject } from 'react';
import { Platform } from 'react-native';

/** A browser rejects the start of a clip that fails or is paused meanwhile. The playbacks see to both themselves. */
export function useQuietStart(view: RefObject<VideoView | null>) {
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const video = view.current?.nativeRef.current as HTMLVideoElement;
    video.play = () => HTMLVideoElement.prototype.play.call(video).catch(() => {});
  }, [view]);
}
