import { useEffect, useState } from 'react';
import { untilLoaded } from '@/helpers/untilLoaded';

/** The platform's player is loaded with the first clip, to keep it out of the app's start. Until then it is missing. */
export function useVideoSurfaces() {
  const [surfaces, setSurfaces] = useState<typeof import('./videoSurfaces')>();
  useEffect(() => {
    void untilLoaded(() => import('./videoSurfaces')).then(setSurfaces);
  }, []);
  return surfaces;
}
