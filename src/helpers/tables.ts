/** The names of a table's members, in the order in which it lists them. */
export function keys<Table extends object>(table: Table) {
  return Object.keys(table) as (keyof Table & string)[];
}

/** The name of the first member with that value, else an empty text. The number 7 equals the text "7". */
export function getEnumKeyByEnumValue<Table extends object>(table: Table, value: unknown) {
  return keys(table).find((key) => table[key] == value) ?? '';
}

/** All of them, some first: whatever joins them later has a place, too. */
export const startingWith = <Item>(first: readonly Item[], all: readonly Item[]) => [...new Set([...first, ...all])];

export function groupBy<Item, Key extends string | number>(items: readonly Item[], keyOf: (item: Item) => Key) {
  // Without a prototype, a group may be called "constructor".
  const groups = Object.create(null) as Partial<Record<Key, Item[]>>;
  for (const item of items) (groups[keyOf(item)] ??= []).push(item);
  return groups;
}

export function isNonNullable<Value>(value: Value): value is NonNullable<Value> {
  return value !== null && value !== undefined;
}
