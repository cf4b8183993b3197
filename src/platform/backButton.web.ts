/** The Escape key is the browser's back button. The page's own one leads through the tabs. */
export function onBackButton(listener: () => void): () => void {
  const onKeyDown = ({ key, isComposing }: KeyboardEvent) => {
    if (key === 'Escape' && !isComposing) listener();
  };
  addEventListener('keydown', onKeyDown);
  return () => removeEventListener('keydown', onKeyDown);
}
