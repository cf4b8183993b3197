import { useEffect, useState } from 'react';

/** The platform's player is loaded with the first clip, to keep it out of the app's start. Until then it is missing. */
export function useVideoSurfaces() {
  const [surfaces, setSurfaces] = useState<typeof import('./videoSurfaces')>();
  useEffect(() => {
    import('./videoSurfaces').then(setSurfaces, (error) => console.warn('[Video] player not loaded', error));
  }, []);
  return surfaces;
}
