import { Alert as SystemAlert } from 'react-native';
import type { Colors } from '@/theme/palettes';

export const Alert: Pick<typeof SystemAlert, 'alert'> = SystemAlert;

/** Phones draw their alerts themselves. */
export function AlertHost(_props: { colors: Colors }) {
  return null;
}
