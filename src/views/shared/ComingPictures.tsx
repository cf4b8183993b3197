import { Image, type ImageSourcePropType } from 'react-native';

/** Lets a browser load pictures that will be needed when the signal may be worse. They don't show. */
export const ComingPictures = ({ pictures }: { pictures: readonly ImageSourcePropType[] }) =>
  pictures.map((picture, index) => <Image key={index} aria-hidden source={picture} style={{ display: 'none' }} />);
