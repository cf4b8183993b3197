/** The Escape key is the browser's back button. The page's own one leads through the tabs. */
export function onBackButton(listener: () => void): () => void {
  let isPressed = false;
  const onKeyDown = ({ key, isComposing }: KeyboardEvent) => {
    isPressed = key === 'Escape' && !isComposing;
  };
  // A picture or question on top closes when the key comes up, and keeps that from the window.
  const onKeyUp = ({ key }: KeyboardEvent) => {
    if (key === 'Escape' && isPressed) listener();
  };
  addEventListener('keydown', onKeyDown);
  addEventListener('keyup', onKeyUp);
  return () => {
    removeEventListener('keydown', onKeyDown);
    removeEventListener('keyup', onKeyUp);
  };
}
