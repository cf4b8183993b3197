import { spawn } from 'node:child_process';
import { once } from 'node:events';

/** Nothing asks, and Expo's command line neither looks for updates nor reports what it does. */
const quiet = { CI: '1', DEBIAN_FRONTEND: 'noninteractive', EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' };

/** Runs a command and keeps what it prints. */
export async function run(command: string) {
  const child = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'], env: { ...process.env, ...quiet } });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text: string) => {
      output += text;
    });
  }
  const [exitCode] = (await once(child, 'close')) as [number | null];
  return { succeeded: exitCode === 0, output };
}
