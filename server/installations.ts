import { randomBytes } from 'node:crypto';
import type { Request } from 'express';
import { hashOf } from './account/tokens';
import type { Installation, State } from './state';

/** Names whoever reports before it has an id. */
export const UNKNOWN = 'unknown';

const COOKIE = 'fennick-installation';
const sentSecret = new RegExp(`(?:^|; )${COOKIE}=([\\w-]+)`);

/**
 * An installation's id is no secret: it stands in every report. So the first request that names one gets a cookie, and
 * `isOwn` tells whether a request comes from where that cookie is.
 */
export function findInstallation(request: Request, state: State, id: string) {
  const sent = sentSecret.exec(request.get('Cookie') ?? '')?.[1];
  const known = state.installations.find((installation) => installation.id === id);
  if (known) return { installation: known, isOwn: sent !== undefined && hashOf(sent) === known.secretHash };

  const installation: Installation = { id, reports: [] };
  state.installations.push(installation);
  if (id === UNKNOWN) return { installation, isOwn: false };
  const secret = sent ?? randomBytes(32).toString('base64url');
  request.res?.cookie(COOKIE, secret, { httpOnly: true, sameSite: 'strict', maxAge: 400 * 86_400_000 });
  installation.secretHash = hashOf(secret);
  return { installation, isOwn: true };
}
