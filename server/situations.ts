import type { Request, RequestHandler } from 'express';
import { z } from 'zod';
import { checked, Refusal } from './refusals';
import { settings } from './settings';

/**
 * What the service can be asked to act out: for one request by the header `X-Fennick-Situation`, for all of them by
 * the setting `FENNICK_SITUATION`.
 */
export const Situation = z.enum([
  'normal',
  /** Every answer takes two seconds. */
  'slow',
  /** Every answer is "500". */
  'failing',
  /** No answer: the connection ends. */
  'offline',
  /** No token is accepted, neither for a request nor for a refresh. */
  'refused-token',
  /** Hardly any wind, no rain. */
  'calm',
  /** A storm passes right now. */
  'storm',
  /** Lakes without weather, levels, schedules and maps. */
  'no-data',
]);
export type Situation = z.infer<typeof Situation>;

export const situationHeader = 'X-Fennick-Situation';

const usual = settings.situation as Situation;
if (!Situation.options.includes(usual)) {
  throw new Error(`FENNICK_SITUATION is "${usual}". It must be one of: ${Situation.options.join(', ')}.`);
}

export const situationOf = (request: Request) => checked(Situation, request.get(situationHeader) ?? usual);

const acts: Partial<Record<Situation, RequestHandler>> = {
  slow: (_request, _response, next) => {
    setTimeout(next, 2000);
  },
  failing: (_request, response) => {
    response.status(500).json({ message: 'Failing, as asked for' });
  },
  offline: (request) => {
    request.socket.destroy();
  },
  'refused-token': (request, _response, next) => {
    if (request.get('Authorization') || request.path.endsWith('/refresh-token')) {
      throw new Refusal(401, 'Token refused, as asked for');
    }
    next();
  },
};

/** Acts out the situations that concern every endpoint. The weather and the lakes see to the others. */
export const actOut: RequestHandler = (request, response, next) => {
  const act = acts[situationOf(request)];
  if (!act) next();
  else return act(request, response, next);
};
