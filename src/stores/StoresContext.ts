import { createContext, useContext } from 'react';
import type { RootStore } from './RootStore';

/** The root view puts the app's stores here, a test its own. */
export const StoresContext = createContext<RootStore | null>(null);

export function useStores(): RootStore {
  const stores = useContext(StoresContext);
  if (!stores) throw new Error('useStores must be used below StoresContext');
  return stores;
}
