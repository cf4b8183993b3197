import type { ComponentType, ReactNode } from 'react';
import type { RouteParams, SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import * as pages from './UpdatesView';

/** A version is a text: "2.2" is another one than "2.20". */
function pageFor(params: RouteParams | undefined): ReactNode {
  const complain = (problem: string) => {
    console.warn(`UpdateDetailsView: ${problem}`);
    return null;
  };
  if (!params) return complain('route or params is undefined');
  const { updateVersion: version } = params;
  if (!version) return complain('updateVersion is missing from params');
  const [, major, minor] = /^(\d+)\.(\d+)$/.exec(version) ?? [];
  const Page = (pages as Partial<Record<string, ComponentType>>)[`Version${major}Dot${minor}View`];
  return Page ? <Page /> : complain(`No component found for version ${version}`);
}

/** What was new in the version that the route names. */
export const UpdateDetailsView = ({ route }: Partial<Pick<SettingsScreenProps, 'route'>>) => pageFor(route?.params);
