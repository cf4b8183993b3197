import { Image, type ColorValue, type ImageSourcePropType, type ImageStyle, type StyleProp } from 'react-native';

export interface IconProps {
  source: ImageSourcePropType | undefined;
  color: ColorValue;
  /** With a width and a height. */
  style?: StyleProp<ImageStyle>;
}

/** A picture in one colour. */
export const Icon = ({ source, color, style }: IconProps) => (
  <Image source={source} tintColor={color} resizeMode="contain" style={style} />
);
