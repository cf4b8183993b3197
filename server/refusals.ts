import type { ErrorRequestHandler } from 'express';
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
