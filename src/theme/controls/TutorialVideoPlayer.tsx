import type { VideoSource } from 'expo-video';
import { useRef, type ReactNode } from 'react';
import { TouchableScale } from './TouchableScale';
import { useVideoSurfaces } from './useVideoSurfaces';

interface Props {
  /** An address, or a record with `uri`. */
  videoURL: NonNullable<VideoSource>;
  /** What screen readers call the clip. */
  label: string;
  /** The poster. */
  children: ReactNode;
}

/** A poster that plays its clip in full screen. */
export function TutorialVideoPlayer({ videoURL, label, children }: Props) {
  const surfaces = useVideoSurfaces();
  const surface = useRef<{ press(): void }>(null);
  return (
    <>
      <TouchableScale aria-label={label} activeScale={0.96} onPress={() => surface.current?.press()}>
        {children}
      </TouchableScale>
      {surfaces && <surfaces.TutorialVideoSurface key={JSON.stringify(videoURL)} ref={surface} source={videoURL} />}
    </>
  );
}
