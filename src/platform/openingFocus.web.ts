import { useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

/** What a control does, without the choice that it may name after that. */
const purposeOf = (control: Element) => control.getAttribute('aria-label')?.split(':')[0];

/** Gives the focus back to a control, or to the one that stands for it if the screen was built anew meanwhile. */
function giveBack(control: Element | null) {
  if (!control || document.activeElement !== document.body) return;
  const purpose = purposeOf(control);
  const isBack = (element: Element) => purposeOf(element) === purpose;
  const heir = control.isConnected ? control : [...document.querySelectorAll('[aria-label]')].find(isBack);
  (heir as HTMLElement | undefined)?.focus({ preventScroll: true });
}

/**
 * Gives the focus to what has opened, so that screen readers tell of it and the Tab key goes on there, and back when it
 * closes. A field that has taken the focus by itself keeps it. So does a control that stays in use beside what has opened,
 * unless it was pressed from the keyboard.
 */
export function useOpeningFocus<Target = View>(isBesideOthers = false) {
  const target = useRef<Target>(null);
  const [opener] = useState(() => document.activeElement);
  const [isLeft] = useState(() => !isBesideOthers || opener?.matches(':focus-visible'));

  useEffect(() => {
    const element = target.current as HTMLElement | null;
    if (!element) return;
    const { activeElement, body } = document;
    if (activeElement === body || (activeElement === opener && isLeft)) {
      element.tabIndex = -1;
      element.style.outline = 'none';
      element.focus({ preventScroll: true });
    }
    return () => giveBack(opener);
  }, [isLeft, opener]);

  return target;
}

/** To be called when the focus moves: calls back if the keyboard has taken it to a control that stays below the screen. */
export function ifFocusIsBelowScreen(onBelow: () => void) {
  // By then its list has scrolled as far as it can.
  requestAnimationFrame(() => {
    const control = document.querySelector(':focus-visible:not([tabindex="-1"])');
    if (control && control.getBoundingClientRect().bottom > innerHeight) onBelow();
  });
}
