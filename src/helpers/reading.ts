/**
 * Makes a value of what came from outside: from the web service, or from what an older version stored. It throws when
 * that is missing or of another kind, and `or` and `list` around it say what this costs.
 */
export type Read<Value> = (sent: unknown) => Value;

/** One for all, for making an error takes far longer than throwing it, and catalogues are long. */
const unreadable = new TypeError('A value is missing or of another kind');

const kind =
  <Value>(isKind: (sent: unknown) => boolean): Read<Value> =>
  (sent) => {
    if (isKind(sent)) return sent as Value;
    throw unreadable;
  };

export const text = kind<string>((sent) => typeof sent === 'string');
export const flag = kind<boolean>((sent) => typeof sent === 'boolean');
export const id = kind<number | string>((sent) => typeof sent === 'string' || Number.isFinite(sent));
export const number = kind<number>(Number.isFinite);
/** A text that tells a moment. */
export const time = kind<string>((sent) => typeof sent === 'string' && !Number.isNaN(Date.parse(sent)));
/** One of the values of a vocabulary. */
export const oneOf = <Value>(vocabulary: Record<string, Value>) =>
  kind<Value>((sent) => Object.values(vocabulary).includes(sent as Value));

/** `substitute` stands in for what is missing, null or of another kind. */
export function or<Value>(read: Read<Value>, substitute: NoInfer<Value>): Read<Value>;
export function or<Value, Substitute>(read: Read<Value>, substitute: Substitute): Read<Value | Substitute>;
export function or(read: Read<unknown>, substitute: unknown): Read<unknown> {
  return (sent) => {
    try {
      return read(sent);
    } catch {
      return substitute;
    }
  };
}

const array = kind<unknown[]>(Array.isArray);
const nothing = Symbol('nothing');

/** Leaves out the items that can't be read. */
export const list = <Item>(item: Read<Item>): Read<Item[]> => {
  const read = or(item, nothing);
  return (sent) =>
    array(sent)
      .map(read)
      .filter((each): each is Item => each !== nothing);
};

export const object = kind<Record<string, unknown>>(
  (sent) => typeof sent === 'object' && sent !== null && !Array.isArray(sent),
);

/** Takes the fields of the table, in its order, and no others. */
export const record = <Value extends object>(fields: { [Name in keyof Value]-?: Read<Value[Name]> }): Read<Value> => {
  const entries = Object.entries(fields) as [string, Read<unknown>][];
  return (sent) => {
    const values = object(sent);
    return Object.fromEntries(entries.map(([name, read]) => [name, read(values[name])])) as Value;
  };
};
