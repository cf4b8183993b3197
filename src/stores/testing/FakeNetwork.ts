import axios, {
  AxiosError,
  CanceledError,
  type AxiosAdapter,
  type AxiosResponse,
  type InternalAxiosRequestConfig,
} from 'axios';

export interface FakeRequest {
  method: string;
  /** Without the host. */
  path: string;
  token: string | null;
  body: any;
}

export interface FakeAnswer {
  status: number;
  data?: unknown;
}

/** How likely, from 0 to 1, a request meets each fault, and how long each way takes at most. */
export interface NetworkConditions {
  maxDelayMs: number;
  /** The request never reaches the service. */
  dropped: number;
  /** The service does what it is asked, but its answer is lost. */
  cut: number;
  /** The service fails before it does anything. */
  failed: number;
  /** The service refuses the token. */
  refused: number;
}

export const goodNetwork: NetworkConditions = { maxDelayMs: 200, dropped: 0, cut: 0, failed: 0, refused: 0 };

/** Numbers from 0 up to 1, the same ones for the same seed. */
export function seededRandom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/**
 * Carries axios' requests to a service within the test, badly if it has to. Answers overtake each other, for each takes
 * its own time. It lives by `setTimeout`, so a fake clock drives it.
 */
export class FakeNetwork {
  isOnline = true;
  conditions = goodNetwork;
  readonly requests: FakeRequest[] = [];

  constructor(
    private readonly service: (request: FakeRequest) => FakeAnswer,
    private readonly random: () => number = Math.random,
  ) {}

  readonly adapter: AxiosAdapter = (config) =>
    new Promise((resolve, reject) => {
      const fail = (message: string, code: string) => reject(new AxiosError(message, code, config));
      if (config.timeout) setTimeout(fail, config.timeout, 'timeout exceeded', AxiosError.ECONNABORTED);
      const { signal } = config;
      signal?.addEventListener?.('abort', () => reject(new CanceledError(undefined, undefined, config)));
      const { conditions } = this;
      const delay = () => this.random() * conditions.maxDelayMs;
      const happens = (likelihood: number) => this.random() < likelihood;

      if (!this.isOnline) {
        // Some devices know that they have no network, others wait in vain.
        if (happens(0.5)) setTimeout(fail, delay(), 'Network Error', AxiosError.ERR_NETWORK);
        return;
      }
      const isDropped = happens(conditions.dropped);
      const isCut = happens(conditions.cut);
      const fault = happens(conditions.failed)
        ? 503
        : config.headers.has('Authorization') && happens(conditions.refused)
          ? 401
          : null;
      const [there, back] = [delay(), delay()];
      if (isDropped || (config.timeout && there > config.timeout)) return;
      setTimeout(() => {
        const request = requestOf(config);
        this.requests.push(request);
        const { status, data = null } = fault ? { status: fault } : this.service(request);
        if (isCut) {
          setTimeout(fail, back, 'Network Error', AxiosError.ERR_NETWORK);
          return;
        }
        const response = { status, data: structuredClone(data), statusText: '', headers: {}, config } as AxiosResponse;
        setTimeout(() => {
          if (status < 300) resolve(response);
          else reject(new AxiosError(`Request failed with status code ${status}`, undefined, config, null, response));
        }, back);
      }, there);
    });
}

function requestOf(config: InternalAxiosRequestConfig): FakeRequest {
  const { pathname, search } = new URL(axios.getUri(config), 'http://localhost');
  const authorization = config.headers.get('Authorization');
  return {
    method: config.method!.toUpperCase(),
    path: pathname + search,
    token: typeof authorization === 'string' ? authorization.replace('Bearer ', '') : null,
    body: typeof config.data === 'string' ? JSON.parse(config.data) : config.data,
  };
}
