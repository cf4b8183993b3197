import { useEffect } from 'react';
import { StyleSheet, View, type ImageURISource, type ViewStyle } from 'react-native';
import type { IconProps } from './Icon';

const watched = new Set<string>();

/** Browsers ask for a mask once and tell nobody when it doesn't come, so an ordinary picture is asked for beside it. */
function watch(address: string) {
  if (watched.has(address)) return;
  watched.add(address);
  const picture = new window.Image();
  picture.crossOrigin = 'anonymous';
  let isLate = false;
  picture.onerror = () => (isLate = true);
  picture.onload = () => {
    if (!isLate) return;
    for (const icon of document.querySelectorAll<HTMLElement>(`[style*="${address}"]`)) {
      // The same picture, but to the browser another address.
      icon.style.maskImage = `url("${address}#late")`;
    }
  };
  picture.src = address;
}

/**
 * The colour, cut to the picture's shape. The toolkit's coloured pictures take eight elements each and are drawn again
 * when they have loaded: with a dozen on the screen that shows.
 */
export function Icon({ source, color, style }: IconProps) {
  const address = (source as ImageURISource | undefined)?.uri;
  useEffect(() => {
    if (address) watch(address);
  }, [address]);
  return (
    <View
      style={[
        styles.icon,
        { backgroundColor: color, maskImage: address && `url("${address}")` } as ViewStyle,
        style as ViewStyle,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  icon: { maskPosition: 'center', maskRepeat: 'no-repeat', maskSize: 'contain' } as ViewStyle,
});
