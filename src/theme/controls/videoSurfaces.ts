// Whatever needs the platform's player, loaded as one.
export { TutorialVideoSurface } from './TutorialVideoSurface';
export { VideoSurface } from './VideoSurface';
