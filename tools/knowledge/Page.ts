/*
 * Turns the tables of a text file into rows that hand out checked values. A `Page` splits its text
 * into lines once; `table` finds a heading, collects the rows below it and wraps each in a `Line`,
 * whose methods parse one cell or throw. Problems travel as exceptions that name the file, so
 * callers need no checks of their own. Apart from the key columns, a cell is checked only when
 * somebody asks for it.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * The slice drops what stands before the first bar and after the last, so a row has to end with a
 * bar too, or its last cell is lost.
 */
const cellsOf = (line: string) =>
  line
    .split('|')
    .slice(1, -1)
    .map((cell) => cell.trim());

const naming = (text: string) => `"${text}"`;

/** 7'3" in inches. */
export function inchesOf(text: string) {
  // A text of another form leaves both parts undefined, so the result is NaN, which `ends` relies
  // on to refuse it. 7'3" gives 7 * 12 + 3 = 87.
  const [, feet, inches] = /^(\d+)'(\d+)"$/.exec(text) ?? [];
  return Number(feet) * 12 + Number(inches);
}

/** One line of a table. Every complaint says where it stands. */
export class Line {
  constructor(
    private readonly place: string,
    private readonly cells: Record<string, string>,
  ) {}

  fail(message: string): never {
    throw new Error(`${this.place}: ${message}`);
  }

  text(column: string): string {
    const cell = this.cells[column];
    if (cell === undefined) this.fail(`the table has no column ${naming(column)}`);
    return cell || this.fail(`${naming(column)} is empty`);
  }

  /** A text that the app knows. */
  one<Text extends string>(column: string, known: readonly Text[]): Text {
    const text = this.text(column);
    return known.find((each) => each === text) ?? this.fail(`${naming(text)} is not a name for ${naming(column)}`);
  }

  /** Several texts that the app knows: "A, B", "not A, B" or "Any". */
  many<Text extends string>(column: string, known: readonly Text[]): Text[] {
    // With A, B and C known, "not A" gives B and C. The result has the order of `known`, not that
    // of the cell, and a text listed twice comes once.
    const cell = this.text(column);
    if (cell === 'Any') return [...known];
    const isNot = cell.startsWith('not ');
    const listed = (isNot ? cell.slice(4) : cell).split(', ');
    const stranger = listed.find((text) => !known.some((each) => each === text));
    if (stranger !== undefined) this.fail(`${naming(stranger)} is not a name for ${naming(column)}`);
    return known.filter((text) => listed.includes(text) !== isNot);
  }

  number(column: string, from: number, to: number): number {
    const value = Number(this.text(column));
    const isFine = Number.isInteger(value) && value >= from && value <= to;
    return isFine ? value : this.fail(`${naming(column)} should be a whole number from ${from} to ${to}`);
  }

  private ends(column: string, example: string, valueOf: (text: string) => number): [string, string] {
    // "4" leaves `to` empty and "4 - 8 - 12" leaves a rest, so both fail. So do equal ends, and
    // NaN, since no comparison with it is true.
    const [from = '', to = '', ...rest] = this.text(column).split(' - ');
    const isFine = rest.length === 0 && valueOf(from) < valueOf(to);
    return isFine ? [from, to] : this.fail(`${naming(column)} should look like ${example}, the smaller number first`);
  }

  /** "4 - 12" as two numbers. */
  range(column: string): [number, number] {
    // `Number` alone would turn an empty text into 0, so only digits get through.
    return this.ends(column, '4 - 12', (text) => (/^\d+$/.test(text) ? Number(text) : NaN)).map(Number) as [
      number,
      number,
    ];
  }

  /** The shortest and the longest rod, as texts. */
  lengths(column: string): [string, string] {
    return this.ends(column, `7'0" - 7'3"`, inchesOf);
  }

  /** From 1 to 5; none for a dash, which means "never". */
  rating(column: string): number | null {
    const cell = this.text(column);
    if (cell === '-') return null;
    return /^[1-5]$/.test(cell) ? Number(cell) : this.fail(`${naming(column)} should be 1 to 5 or a dash`);
  }
}

/** A file of tables for people, each under its own heading. */
export class Page {
  private readonly lines: string[];

  constructor(
    private readonly file: string,
    text = readFileSync(join(import.meta.dirname, file), 'utf8'),
  ) {
    // `table` compares whole lines with the heading, so a carriage return left at the end would
    // hide it.
    this.lines = text.split(/\r?\n/);
  }

  fail(message: string): never {
    throw new Error(`${this.file}: ${message}`);
  }

  /** The lines of a table. No two of them may have the same texts in the columns of `key`. */
  table(heading: string, ...key: string[]): Line[] {
    // `indexOf` gives -1 for a missing heading, which becomes 0 here; otherwise this is the index
    // of the line below the heading.
    const start = this.lines.indexOf(`## ${heading}`) + 1;
    if (start === 0) {
      const headings = this.lines.filter((line) => line.startsWith('## ')).map((line) => naming(line.slice(3)));
      this.fail(`there is no table ${naming(heading)}, only ${headings.join(', ')}`);
    }
    const next = this.lines.findIndex((line, index) => index >= start && line.startsWith('## '));
    // The numbers are given before the slice, so that a complaint shows the line in the whole
    // file.
    const rows = this.lines
      .map((text, index) => ({ cells: cellsOf(text), number: index + 1, isRow: text.startsWith('|') }))
      .slice(start, next < 0 ? undefined : next)
      .filter(({ isRow }) => isRow);
    const columns = rows[0]?.cells ?? [];
    const known = new Map<string, number>();
    // The first two rows are the column names and the rule below them.
    return rows.slice(2).map(({ cells, number }) => {
      const named = Object.fromEntries(columns.map((column, index) => [column, cells[index] ?? '']));
      const line = new Line(`${this.file}, line ${number} (${naming(heading)}, ${cells[0]})`, named);
      if (cells.length !== columns.length) line.fail(`${cells.length} cells stand under ${columns.length} columns`);
      if (key.length > 0) {
        const name = key.map((column) => line.text(column)).join(', ');
        if (known.has(name)) line.fail(`line ${known.get(name)} is about ${name} too`);
        known.set(name, number);
      }
      return line;
    });
  }
}
