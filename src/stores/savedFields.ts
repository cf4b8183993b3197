import { reaction, runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { parseStored, writeJson } from '@/platform/stored';

/**
 * Keeps fields of a store on the device, as JSON under the given keys: restores them now, and writes each of them as it
 * changes, for the app may be closed a moment later. A text that can't be the field's leaves the default. Never rejects:
 * the log gets the complaints.
 * Returns whether the device could be read. If not, what is there must not be overwritten.
 */
export async function savedFields<Store extends object, Field extends keyof Store & string>(
  store: Store,
  keys: Readonly<Record<Field, string>>,
  {
    loadComplaint = `[savedFields] Failed to load ${Object.keys(keys).join(', ')}:`,
    saveComplaint,
  }: { loadComplaint?: string; saveComplaint?: string } = {},
): Promise<boolean> {
  const fields = (Object.entries(keys) as [Field, string][]).map(([field, key]) => ({ field, key, old: store[field] }));
  let texts: (string | null)[];
  try {
    texts = await keyValue.getMany(fields.map(({ key }) => key));
  } catch (error) {
    console.error(loadComplaint, error);
    return false;
  }
  runInAction(() =>
    fields.forEach(({ field, key, old }, index) => {
      // What has changed while the device was read is newer.
      const isNewer = store[field] !== old;
      if (!isNewer) store[field] = restored(texts[index], old, loadComplaint);
      reaction(
        () => store[field],
        (value) => void writeJson(key, value, saveComplaint),
        { fireImmediately: isNewer },
      );
    }),
  );
  return true;
}

function restored<Value>(text: string | null | undefined, initial: Value, complaint: string): Value {
  try {
    return parseStored(text, initial) ?? initial;
  } catch (error) {
    console.error(complaint, error);
    return initial;
  }
}
