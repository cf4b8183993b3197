/*
 * Derives a salted scrypt hash for each password, and checks a password by deriving again with the
 * stored salt.
 */
import { randomBytes, scrypt, timingSafeEqual, type ScryptOptions } from 'node:crypto';
import { promisify } from 'node:util';

const derive = promisify<string, string, number, ScryptOptions, Buffer>(scrypt);
const hash = (password: string, salt: string) =>
  derive(password, salt, 32, { N: 2 ** 15, r: 8, p: 3, maxmem: 2 ** 26 });

export async function hashPassword(password: string) {
  const salt = randomBytes(16).toString('base64');
  return { salt, hash: (await hash(password, salt)).toString('base64') };
}

export async function isPassword(password: string, stored: { salt: string; hash: string }) {
  // Both buffers must have the same length, here 32 bytes, because timingSafeEqual throws
  // otherwise.
  return timingSafeEqual(await hash(password, stored.salt), Buffer.from(stored.hash, 'base64'));
}
