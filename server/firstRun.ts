import { Router } from 'express';
import { z } from 'zod';
import { StorageKey } from '@/platform/StorageKey';
import { version } from '../package.json';
import { checked } from './refusals';

/** A page at this very address. */
const Path = z
  .string()
  .regex(/^\/[\w-]*$/)
  .default('/');

/**
 * "/dev/skip-first-run" opens the app as whoever has been through its first run sees it, but without an account. `to`
 * is the page to open. The script writes where `src/platform/keyValue.web.ts` reads.
 */
export const firstRunRouter = () =>
  Router().get('/skip-first-run', (request, response) => {
    const to = checked(Path, request.query.to);
    const items = { [StorageKey.userGuid]: crypto.randomUUID(), [StorageKey.lastVersionUsed]: version };
    response.send(`<!doctype html>
<title>Fennick</title>
<script>
  const opening = indexedDB.open('key-value');
  opening.onupgradeneeded = () => opening.result.createObjectStore('items');
  opening.onsuccess = () => {
    const change = opening.result.transaction('items', 'readwrite');
    for (const [key, value] of Object.entries(${JSON.stringify(items)})) change.objectStore('items').put(value, key);
    change.oncomplete = () => location.replace('${to}');
  };
</script>
`);
  });
