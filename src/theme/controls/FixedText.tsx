import { AppText, type AppTextProps } from './AppText';

/** Keeps its size whatever the reader's text size, where the layout has no room for more. */
export const FixedText = (props: AppTextProps) => <AppText {...props} allowFontScaling={false} />;
