import { reaction, runInAction } from 'mobx';
import { AppState } from 'react-native';
import { keyValue } from '@/platform/keyValue';
import { parseStored, writeJson } from '@/platform/stored';

/** A burst of changes costs one write. */
const WRITE_DELAY = 1000;

/** What still waits for its delay. Whoever leaves the app may not return to it, so then nothing waits. */
const waiting = new Set<() => void>();
AppState.addEventListener('change', (state) => {
  if (state !== 'active') for (const write of waiting) write();
});

const writeLater = (delay: number) => (write: () => void) => {
  const once = () => {
    clearTimeout(timer);
    if (waiting.delete(once)) write();
  };
  const timer = setTimeout(once, delay);
  waiting.add(once);
};

/**
 * Keeps fields of a store on the device, as JSON under the given keys: restores them now, and writes each of them
 * `delay` milliseconds after its first change. A text that can't be the field's leaves the default. Never rejects: the
 * log gets the complaints.
 * Returns what ends the saving, or null when the device can't be read: what is there must not be overwritten then.
 */
export async function savedFields<Store extends object, Field extends keyof Store & string>(
  store: Store,
  keys: Readonly<Record<Field, string>>,
  {
    delay = WRITE_DELAY,
    loadComplaint = `[savedFields] Failed to load ${Object.keys(keys).join(', ')}:`,
    saveComplaint,
  }: { delay?: number; loadComplaint?: string; saveComplaint?: string } = {},
): Promise<(() => void) | null> {
  const fields = (Object.entries(keys) as [Field, string][]).map(([field, key]) => ({ field, key, old: store[field] }));
  let texts: (string | null)[];
  try {
    texts = await keyValue.getMany(fields.map(({ key }) => key));
  } catch (error) {
    console.error(loadComplaint, error);
    return null;
  }
  const stops = runInAction(() =>
    fields.map(({ field, key, old }, index) => {
      // What has changed while the device was read is newer.
      const isNewer = store[field] !== old;
      if (!isNewer) store[field] = restored(texts[index], old, loadComplaint);
      return reaction(
        () => store[field],
        (value) => void writeJson(key, value, saveComplaint),
        { scheduler: delay ? writeLater(delay) : undefined, fireImmediately: isNewer },
      );
    }),
  );
  return () => stops.forEach((stop) => stop());
}

function restored<Value>(text: string | null | undefined, initial: Value, complaint: string): Value {
  try {
    return parseStored(text, initial) ?? initial;
  } catch (error) {
    console.error(complaint, error);
    return initial;
  }
}
