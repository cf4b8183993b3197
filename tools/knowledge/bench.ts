// Measures the strategy query for one clarity of the water: in the browser, in Node, and the same SQL in sqlite3.
import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { chromium } from '@playwright/test';
import initSqlJs from 'sql.js';
import { strategyParameters, strategySql } from '@/patterns/strategyQuery';
import { findChromium } from '../chromium';

const runs = 50;
const file = 'assets/databases/strategy.sqlite';
/**
 * The season goes into the text of the query as well as into the parameters, so both have to name
 * the same one.
 */
const sql = strategySql('Fall');
const parameters = strategyParameters('Stained', 'Shallow', {
  lakeType: 'Highland Reservoir',
  season: 'Fall',
  windSpeedCategory: 'Medium',
  lakeLevel: 'Normal',
  timeOfDayInput: 'Afternoon',
  isCurrentFlowing: true,
  vegetation: true,
  isSunny: false,
  species: 'Largemouth Bass',
});
const program = (name: string) => createRequire(import.meta.url).resolve(`sql.js/dist/${name}`);

/**
 * Sorts the given array in place. Of 50 times it takes index 25, the upper of the two in the
 * middle, so a slow first run hardly matters.
 */
const median = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1]!;
/**
 * The limit is only printed; a slower time doesn't make the run fail.
 */
const report = (place: string, time: number, limit?: number) =>
  console.log(`Strategy query, ${place}: ${time.toFixed(1)} ms${limit ? ` (limit ${limit})` : ''}`);

/** Runs in the browser too, so it uses nothing from outside. */
async function measure(
  start: typeof initSqlJs,
  input: { wasm: string; database: string; sql: string; parameters: string[]; runs: number },
) {
  // The files arrive as base64 because the input goes to the browser as JSON, which has no form
  // for bytes.
  const [wasm, database] = [input.wasm, input.database].map((text) =>
    Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0)),
  );
  const { Database } = await start({ wasmBinary: wasm!.buffer });
  const db = new Database(database);
  const times: number[] = [];
  for (let i = 0; i < input.runs; i++) {
    const began = performance.now();
    // Preparing counts as part of each run, and so does turning every row into an object.
    const statement = db.prepare(input.sql, input.parameters);
    while (statement.step()) statement.getAsObject();
    statement.free();
    times.push(performance.now() - began);
  }
  return times;
}

/** The time of each run, as sqlite3 prints it. */
function measureCommandLine() {
  // The inner quotes make each value an SQL text; the outer ones keep it together as one argument.
  // The timer starts afterwards, so that only the queries are timed.
  const settings = parameters.map((value, index) => `.parameter set ?${index + 1} "'${value}'"`);
  const input = [...settings, '.timer on', ...Array<string>(runs).fill(`${sql};`)].join('\n');
  const { stdout, error } = spawnSync('sqlite3', [file], { input, encoding: 'utf8' });
  // Null means that sqlite3 couldn't be run. Its times are in seconds: 0.012 becomes 12 ms.
  return error ? null : [...stdout.matchAll(/real (\S+)/g)].map(([, seconds]) => Number(seconds) * 1000);
}

async function bench() {
  const base64 = (path: string) => readFileSync(path, 'base64');
  const input = { wasm: base64(program('sql-wasm.wasm')), database: base64(file), sql, parameters, runs };
  report('Node', median(await measure(initSqlJs, input)), 20);

  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  await page.addScriptTag({ path: program('sql-wasm.js') });
  // Sends the source of `measure` with its input. The script added above has to be loaded by then,
  // since it provides `initSqlJs` in the page.
  const inBrowser = await page.evaluate(`(${String(measure)})(initSqlJs, ${JSON.stringify(input)})`);
  await browser.close();
  report('browser', median(inBrowser as number[]), 50);

  const inCommandLine = measureCommandLine();
  if (inCommandLine) report('sqlite3 command line', median(inCommandLine));
  else console.log('sqlite3 is not installed, so there is nothing to compare with');
}

void bench();
