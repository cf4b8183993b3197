import { BottomSheetTextInput } from '@gorhom/bottom-sheet';
import type { ComponentType, Ref } from 'react';
import { Platform, TextInput, type TextInputProps } from 'react-native';

/** Keeps a sheet clear of the keyboard. The sheet's own input fails in browsers when it loses the focus. */
export const SheetTextInput = (Platform.OS === 'web' ? TextInput : BottomSheetTextInput) as ComponentType<
  TextInputProps & { ref?: Ref<TextInput> }
>;
