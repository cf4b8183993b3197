// @vitest-environment happy-dom
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { config } from '@/config';
import { installErrorReporting } from './errorReporting';
import { errorReporter } from './outside/errorReporter';

/** The texts of the errors that reached the reporting service. */
const reported: string[] = [];
const service = createServer((request, response) => {
  void text(request).then((envelope) => {
    const [, , event] = envelope.split('\n');
    if (event) reported.push(JSON.parse(event).exception.values[0].value);
    response.setHeader('Access-Control-Allow-Origin', '*').end('{}');
  });
});
const log = vi.spyOn(console, 'error').mockReturnValue();
const pageHandler = vi.fn((event: Event) => event.preventDefault());

/** Reports travel side by side, so their order is open. */
const expectReports = (...texts: string[]) => vi.waitFor(() => expect([...reported].sort()).toEqual(texts.sort()));

beforeAll(async () => {
  await import('@sentry/react-native'); // slow the first time
  await once(service.listen(0), 'listening');
  config.errorReporterDsn = `http://key@127.0.0.1:${(service.address() as AddressInfo).port}/1`;
  // The reporter looks for the browser's own `fetch` in a frame, which this page can't load.
  fetch.toString = () => 'function fetch() { [native code] }';
  addEventListener('error', pageHandler);
  addEventListener('unhandledrejection', pageHandler);
  installErrorReporting();
});

beforeEach(() => {
  reported.length = 0;
  pageHandler.mockClear();
});

afterAll(() => service.close());

test('the error log is reported: a leading error alone, anything else as one text', async () => {
  const first = [new Error('no disk'), 'while saving'];
  console.error(...first);
  console.error('[Store::load]', 7, new Error('no disk'));
  expect(log).toHaveBeenNthCalledWith(1, ...first);
  await expectReports('no disk', '[Store::load] 7 Error: no disk');
});

test('what is logged while reporting is not reported in turn', async () => {
  const message = () => {
    console.error('again');
    return 'noisy';
  };
  errorReporter.captureException(Object.defineProperty(new Error(), 'message', { get: message }));
  console.error('last');
  await expectReports('noisy', 'last');
});

test('uncaught errors that speak of 403 are dropped, others go on', async () => {
  for (const message of ['status code 403', 'status code 500']) {
    const error = new Error(message);
    dispatchEvent(new ErrorEvent('error', { message, error, cancelable: true }));
    dispatchEvent(Object.assign(new Event('unhandledrejection', { cancelable: true }), { reason: error }));
    // The reporter also watches callbacks by itself, before the page hears of their errors.
    onerror?.(message, '', 1, 1, error);
  }
  expect(pageHandler).toHaveBeenCalledTimes(2);
  await expectReports('status code 500');
});
