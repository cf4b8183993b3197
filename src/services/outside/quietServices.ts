import { config } from '@/config';

/** Says once which outside services get nothing from this build. */
export function logQuietServices(): void {
  const quiet = ['attribution', 'messaging', 'crash collection'];
  if (!config.analyticsKey) quiet.push('product analytics');
  if (!config.errorReporterDsn) quiet.push('error reports');
  console.info(`[Services] Off in this build: ${quiet.join(', ')}`);
}
