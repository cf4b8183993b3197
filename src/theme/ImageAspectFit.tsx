import {
  Image,
  Platform,
  type ImageSourcePropType,
  type ImageStyle,
  type ImageURISource,
  type StyleProp,
} from 'react-native';

interface Props {
  /** An entry of `ImageAssets`. */
  source: ImageSourcePropType;
  targetWidth?: number;
  /** Counts before `targetWidth`. */
  targetHeight?: number;
  style?: StyleProp<ImageStyle>;
}

/** Width divided by height. Browsers get a picture's size with its address, phones a number to look both up. */
function aspectRatioOf(source: ImageSourcePropType) {
  const { width, height } = Platform.OS === 'web' ? (source as ImageURISource) : Image.resolveAssetSource(source);
  return width! / height!;
}

/** A picture as high or as wide as told, the other side in proportion. */
export function ImageAspectFit({ source, targetWidth, targetHeight, style }: Props) {
  const aspectRatio = aspectRatioOf(source);
  let size: ImageStyle;
  if (targetHeight) size = { width: targetHeight * aspectRatio, height: targetHeight };
  else if (targetWidth) size = { width: targetWidth, height: targetWidth / aspectRatio };
  else throw new Error('Require prop targetWidth OR targetHeight');
  return <Image source={source} style={[style, size]} />;
}
