import { View, type ViewProps } from 'react-native';

/** While it is covered, screen readers pass over what it holds. */
export function CoverableView({ isCovered, ...props }: ViewProps & { isCovered: boolean }) {
  // Phones would leave the view out until it is hidden, and then take all that it holds out of the window and put it back.
  return <View {...props} collapsable={false} aria-hidden={isCovered} />;
}
