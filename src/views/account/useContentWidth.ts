import { useStores } from '@/stores/StoresContext';

/** The width of the sign-in screens' buttons and forms. Tablets use half the window. Call it in an observer. */
export function useContentWidth(margin: number) {
  const { window, isTablet } = useStores().deviceStore;
  return (isTablet ? window.width / 2 : window.width) - margin;
}
