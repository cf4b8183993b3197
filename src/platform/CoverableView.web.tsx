import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

/** Nothing holds the focus, or what does has just been covered. */
const isFocusLost = ({ activeElement, body } = document) =>
  activeElement === body || Boolean(activeElement?.closest('[inert]'));

/** While it is covered, neither the Tab key nor a screen reader gets into it. After that the focus is where it was. */
export function CoverableView({ isCovered, ...props }: ViewProps & { isCovered: boolean }) {
  const view = useRef<View>(null);

  useEffect(() => {
    if (!isCovered) return;
    const element = view.current as unknown as HTMLElement;
    const focused = document.activeElement;
    element.inert = true;
    return () => {
      element.inert = false;
      // Another view may be covered in its place, but only after this.
      setTimeout(() => {
        if (isFocusLost() && focused instanceof HTMLElement) focused.focus({ preventScroll: true });
      });
    };
  }, [isCovered]);

  return <View {...props} ref={view} />;
}
