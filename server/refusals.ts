import type { ErrorRequestHandler, RequestHandler } from 'express';
import type { z } from 'zod';
import { escape, webPage } from './webPage';

/** Ends a request with a status from 400 to 499 and a message for the user. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly details: object = {},
  ) {
    super(message);
  }
}

/** What a request sent, or a refusal that names the first thing wrong with it. */
export function checked<Schema extends z.ZodType>(schema: Schema, sent: unknown): z.infer<Schema> {
  const result = schema.safeParse(sent);
  if (result.success) return result.data;
  const [issue] = result.error.issues;
  throw new Refusal(400, [issue?.path.join('.'), issue?.message].filter(Boolean).join(': '));
}

/** Far more than the app ever sends, and far less than what no check or file could follow. */
const MAX_DEPTH = 50;
const isDeeperThan = (levels: number, value: unknown): boolean =>
  typeof value === 'object' &&
  value !== null &&
  (levels === 0 || Object.values(value).some((inner) => isDeeperThan(levels - 1, inner)));

/** Keeps out what the service could take in but not read again. */
export const refuseDeepBodies: RequestHandler = (request, _response, next) => {
  if (isDeeperThan(MAX_DEPTH, request.body)) throw new Refusal(400, 'This is nested too deeply.');
  next();
};

/** The last handler of the service. Bodies, queries and headers hold passwords, tokens and addresses: none is logged. */
export const answerFailure: ErrorRequestHandler = (error, request, response, next) => {
  if (response.headersSent) {
    next(error);
    return;
  }
  // A body that can't be read carries a status too.
  const { status = 500, message = '', details } = error as Partial<Refusal>;
  const isRefusal = status >= 400 && status < 500;
  if (!isRefusal) console.error(`[Service] ${request.method} ${request.path} failed:`, error);
  response.status(isRefusal ? status : 500);

  const text = isRefusal ? message : 'The service failed';
  const isOpenedInBrowser = request.accepts(['json', 'html']) === 'html';
  if (isOpenedInBrowser) response.send(webPage('Sorry', `<p>${escape(text)}</p>`));
  else response.json({ message: text, ...details });
};
