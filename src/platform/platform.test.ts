import { keyValue } from '@/platform/keyValue';
import { secureStore } from '@/platform/secureStore';
import { databaseFiles } from '@/platform/sqlite';

test('a failed transaction leaves nothing and lets others write', async () => {
  const db = await databaseFiles.open('w');
  await db.exec('CREATE TABLE t (a INTEGER)');
  const failed = db.transaction(async (tx) => {
    await tx.run('INSERT INTO t VALUES (?)', [1]);
    throw new Error('no');
  });
  await Promise.all([expect(failed).rejects.toThrow('no'), db.run('INSERT INTO t VALUES (2)')]);
  expect(await (await databaseFiles.open('w')).all('SELECT a FROM t')).toEqual([{ a: 2 }]);
});

test('a copied database opens, a damaged one says so', async () => {
  const wasm = require('sql.js/dist/sql-wasm-browser.wasm') as number;
  await databaseFiles.copyAsset(wasm, 'damaged');
  expect(await databaseFiles.exists('damaged')).toBe(true);
  await expect(databaseFiles.open('damaged')).rejects.toThrow();
  await databaseFiles.remove('damaged');
  expect(await databaseFiles.exists('damaged')).toBe(false);
});

test('texts are kept, secret ones too', async () => {
  await Promise.all([keyValue.set('a', '1'), secureStore.set('a', 'secret')]);
  expect([await keyValue.getMany(['a', 'b']), await secureStore.get('a'), await secureStore.get('b')]).toEqual([
    ['1', null],
    'secret',
    null,
  ]);
});

test('after a start without a signal, databases open', async () => {
  vi.resetModules();
  const { databaseFiles: unstarted } = await import('@/platform/sqlite');
  const fetch = vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await expect(unstarted.open('late')).rejects.toThrow('Failed to fetch');
  expect(await (await unstarted.open('late')).all('SELECT 1 AS a')).toEqual([{ a: 1 }]);
  fetch.mockRestore();
});
