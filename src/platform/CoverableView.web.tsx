import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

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
      if (document.activeElement === document.body && focused instanceof HTMLElement)
        focused.focus({ preventScroll: true });
    };
  }, [isCovered]);

  return <View {...props} ref={view} />;
}
