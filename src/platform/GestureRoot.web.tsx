/** Browsers need no such view, and so the gestures' package loads with the first view that uses them. */
export { View as GestureRoot } from 'react-native';
