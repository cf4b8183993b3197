import { keyValue } from './keyValue';

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Reads a stored text. `sample` shows what to expect: a value of another kind counts as missing, and what a stored
 * record lacks comes from the sample. Null takes whatever there is. Throws when the text is no JSON.
 */
export function parseStored<Value>(text: string | null | undefined, sample: Partial<Value> | null): Value | null {
  const value: unknown = JSON.parse(text || 'null');
  if (isRecord(sample)) return isRecord(value) ? ({ ...sample, ...value } as Value) : null;
  const isExpected =
    sample === null || (typeof value === typeof sample && Array.isArray(value) === Array.isArray(sample));
  return isExpected ? (value as Value) : null;
}

/** Never fails: what is missing, unreadable or of another kind than the sample reads as null. `complaint` is for the log. */
export async function readJson<Value>(
  key: string,
  sample: Partial<Value> | null,
  complaint?: string,
): Promise<Value | null> {
  try {
    return parseStored(await keyValue.get(key), sample);
  } catch (error) {
    if (complaint) console.error(complaint, error);
    return null;
  }
}

/** Never fails: what can't be written is lost with the end of the app. */
export async function writeJson(key: string, value: unknown, complaint?: string): Promise<void> {
  try {
    await keyValue.set(key, JSON.stringify(value));
  } catch (error) {
    if (complaint) console.error(complaint, error);
  }
}
