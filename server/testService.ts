import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createApp } from './app';
import { situationHeader, type Situation } from './situations';

interface Options {
  body?: unknown;
  token?: string;
  situation?: Situation;
  cookie?: string;
}

/** The whole service on a free port, for the tests. */
export async function startService(stateFile = temporaryStateFile().file) {
  // A test may pause for longer than a connection lives by default.
  const server = createServer({ keepAliveTimeout: 60_000 }, createApp(stateFile)).listen(0, '127.0.0.1');
  await once(server, 'listening');
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  async function call(request: string, { body, token, situation, cookie }: Options = {}) {
    const [method, path] = request.split(' ');
    const headers = new Headers();
    if (body !== undefined) headers.set('Content-Type', 'application/json');
    if (token !== undefined) headers.set('Authorization', `Bearer ${token}`);
    if (situation) headers.set(situationHeader, situation);
    if (cookie) headers.set('Cookie', cookie);
    const response = await fetch(origin + path, {
      method,
      headers,
      body: typeof body === 'string' ? body : JSON.stringify(body),
    });
    const text = await response.text();
    const isJson = response.headers.get('Content-Type')?.includes('json');
    return {
      status: response.status,
      body: isJson ? JSON.parse(text) : text,
      cookie: response.headers.get('Set-Cookie')?.split(';')[0],
    };
  }

  return { call, origin, stop: () => server.close() };
}

/** A file in a folder of its own. Both are gone after the tests of the file that asks. */
export function temporaryStateFile() {
  const folder = mkdtempSync(join(tmpdir(), 'fennick-state-'));
  afterAll(() => rmSync(folder, { recursive: true }));
  return { folder, file: join(folder, 'state.json') };
}
