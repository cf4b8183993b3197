/** The values of a table of named constants. */
export type ValueOf<Table> = Table[keyof Table];
