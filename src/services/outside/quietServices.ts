import { config } from '@/config';

/** Says once which outside services get nothing from this build. */
export function logQuietServices(): void {
  const quiet = ['product analytics', 'attribution', 'messaging', 'crash collection'];
  if (!config.errorReporterDsn) quiet.push('error reports');
  console.info(`[Services] Off in this build: ${quiet.join(', ')}`);
}
