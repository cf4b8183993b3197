import { BottomSheetBackdrop, type BottomSheetBackdropProps } from '@gorhom/bottom-sheet';
import type { ComponentProps } from 'react';

type Props = BottomSheetBackdropProps & Partial<ComponentProps<typeof BottomSheetBackdrop>>;

/** Dims the screen behind a bottom sheet from its first snap point on; a press on it closes the sheet. */
export function CustomBottomSheetBackdrop({ opacity = 0.7, ...props }: Props) {
  return (
    <BottomSheetBackdrop
      accessibilityLabel="Dismiss"
      appearsOnIndex={0}
      disappearsOnIndex={-1}
      {...props}
      opacity={opacity}
    />
  );
}
