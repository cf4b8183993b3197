import { useStores } from '@/stores/StoresContext';

/** On tablets the settings are a column in the middle of the window. Call it in an observer. */
export function useColumnInset() {
  const { isTablet, window } = useStores().deviceStore;
  return isTablet ? window.width / 4 : 0;
}
