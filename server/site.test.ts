/*
 * Runs the site over real HTTP against a tiny build folder made for these tests. All rows of the
 * table share one server and one folder, and only read from them. Each row sends a path and an
 * accepted encoding, then checks the status, the body and the caching header.
 */
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { brotliCompressSync } from 'node:zlib';
import { site } from './site';

const script = 'assets/app-0123456789abcdef.js';
let root: string;
let server: Server;

beforeAll(async () => {
  root = mkdtempSync(join(tmpdir(), 'site-'));
  mkdirSync(join(root, 'assets'));
  writeFileSync(join(root, 'index.html'), 'the app');
  writeFileSync(join(root, script), 'large');
  // The copy holds other text than the script itself, so the body tells which of the two was
  // served: fetch unpacks brotli, and "small" can come only from here.
  writeFileSync(join(root, `${script}.br`), brotliCompressSync('small'));
  // Port 0 lets the system pick a free one, which each test reads back from the server.
  server = createServer(site(root)).listen(0, '127.0.0.1');
  await once(server, 'listening');
});

afterAll(() => {
  server.close();
  rmSync(root, { recursive: true });
});

test.each([
  ['the page, asked for anew each time', '/', 'br', 200, 'the app', 'no-cache'],
  ['the address of a tab', '/map', 'br', 200, 'the app', 'no-cache'],
  ['a script, kept for long', `/${script}`, 'br', 200, 'small', 'public, max-age=31536000, immutable'],
  ['a script for a browser without brotli', `/${script}`, 'gzip', 200, 'large', 'public, max-age=31536000, immutable'],
  ['a file that is missing', '/assets/none.png', 'br', 404, expect.any(String), null],
  ['an endpoint that is missing', '/v1.0/None', 'br', 404, '{"message":"No such endpoint"}', null],
  ['the service', '/health', 'br', 200, '{"status":"ok"}', null],
])('%s', async (_, path, encoding, status, text, caching) => {
  const { port } = server.address() as AddressInfo;
  const response = await fetch(`http://127.0.0.1:${port}${path}`, { headers: { 'Accept-Encoding': encoding } });
  expect(response.status).toBe(status);
  expect(await response.text()).toEqual(text);
  // An absent header reads as null, as the last three rows expect.
  expect(response.headers.get('Cache-Control')).toBe(caching);
});
