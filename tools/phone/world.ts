/** What crosses from one JavaScript world to another, or to a native half, has no types here. */
// oxlint-disable-next-line typescript/no-explicit-any
export type AnyValue = any;
export type AnyObject = Record<string, AnyValue>;
/** The globals of a world. */
export type World = AnyObject;
