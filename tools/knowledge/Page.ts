import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const cellsOf = (line: string) =>
  line
    .split('|')
    .slice(1, -1)
    .map((cell) => cell.trim());

const naming = (text: string) => `"${text}"`;

/** One line of a table. Every complaint says where it stands. */
export class Line {
  constructor(
    private readonly place: string,
    private readonly cells: Record<string, string>,
  ) {}

  fail(message: string): never {
    throw new Error(`${this.place}, line ${Object.values(this.cells)[0]}: ${message}`);
  }

  text(column: string): string {
    return this.cells[column] || this.fail(`${naming(column)} is empty`);
  }

  /** A text that the app knows. */
  one<Text extends string>(column: string, known: readonly Text[]): Text {
    const text = this.text(column);
    return known.find((each) => each === text) ?? this.fail(`${naming(text)} is not a name for ${naming(column)}`);
  }

  /** Several texts that the app knows: "A, B", "not A, B" or "Any". */
  many<Text extends string>(column: string, known: readonly Text[]): Text[] {
    const cell = this.text(column);
    if (cell === 'Any') return [...known];
    const isNot = cell.startsWith('not ');
    const listed = (isNot ? cell.slice(4) : cell).split(', ');
    const stranger = listed.find((text) => !known.some((each) => each === text));
    if (stranger !== undefined) this.fail(`${naming(stranger)} is not a name for ${naming(column)}`);
    return known.filter((text) => listed.includes(text) !== isNot);
  }

  number(column: string): number {
    const value = Number(this.text(column));
    return Number.isInteger(value) ? value : this.fail(`${naming(column)} should be a whole number`);
  }

  /** "4 - 12" as two texts. */
  range(column: string): [string, string] {
    const [from, to] = this.text(column).split(' - ');
    return from && to ? [from, to] : this.fail(`${naming(column)} should look like "4 - 12"`);
  }

  /** From 1 to 5; none for a dash, which means "never". */
  rating(column: string): number | null {
    if (this.text(column) === '-') return null;
    const value = this.number(column);
    return value >= 1 && value <= 5 ? value : this.fail(`${naming(column)} should be 1 to 5 or a dash`);
  }
}

/** A file of tables for people, each under its own heading. */
export class Page {
  private readonly lines: string[];

  constructor(private readonly file: string) {
    this.lines = readFileSync(join(import.meta.dirname, file), 'utf8').split('\n');
  }

  fail(message: string): never {
    throw new Error(`${this.file}: ${message}`);
  }

  table(heading: string): Line[] {
    const start = this.lines.indexOf(`## ${heading}`) + 1;
    if (start === 0) this.fail(`there is no table ${naming(heading)}`);
    const next = this.lines.findIndex((line, index) => index >= start && line.startsWith('## '));
    const [header = '', , ...rows] = this.lines
      .slice(start, next < 0 ? undefined : next)
      .filter((line) => line.startsWith('|'));
    const columns = cellsOf(header);
    return rows.map((row) => {
      const cells = cellsOf(row);
      const named = Object.fromEntries(columns.map((column, index) => [column, cells[index] ?? '']));
      return new Line(`${this.file}, ${naming(heading)}`, named);
    });
  }
}
