import { View, type ViewProps } from 'react-native';

/** While it is covered, screen readers pass over what it holds. */
export function CoverableView({ isCovered, ...props }: ViewProps & { isCovered: boolean }) {
  return <View {...props} aria-hidden={isCovered} />;
}
