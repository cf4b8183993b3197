import { reaction } from 'mobx';
import { keyValue } from '@/platform/keyValue';

const WRITE_DELAY = 1000;

/**
 * Writes fields of a store to the device whenever they change, each under its own name as JSON. The first change
 * schedules the write, so a burst of changes costs one.
 */
export function saveChanges<Store extends object>(store: Store, fields: readonly (keyof Store & string)[]) {
  for (const field of fields) {
    reaction(
      () => store[field],
      (value) => {
        keyValue.set(field, JSON.stringify(value)).catch(() => undefined);
      },
      { delay: WRITE_DELAY },
    );
  }
}
