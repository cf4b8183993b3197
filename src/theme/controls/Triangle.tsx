import { View } from 'react-native';

interface Props {
  isUp: boolean;
  width?: number;
  height?: number;
  color: string;
}

/** Points up for what rises, down for what falls. */
export const Triangle = ({ isUp, width = 12, height = 10, color }: Props) => (
  <View
    style={{
      borderLeftWidth: width / 2,
      borderRightWidth: width / 2,
      borderLeftColor: 'transparent',
      borderRightColor: 'transparent',
      ...(isUp
        ? { borderBottomWidth: height, borderBottomColor: color }
        : { borderTopWidth: height, borderTopColor: color }),
    }}
  />
);
