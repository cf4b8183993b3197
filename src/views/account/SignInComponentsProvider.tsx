import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { createContext, useContext, useMemo, type ComponentType, type ReactNode, type Ref } from 'react';
import { ScrollView, TextInput, type ScrollViewProps, type TextInputProps } from 'react-native';
import { SheetTextInput } from '@/theme/controls/SheetTextInput';

interface Components {
  ScrollComponent: ComponentType<ScrollViewProps>;
  TextInputComponent: ComponentType<TextInputProps & { ref?: Ref<TextInput> }>;
}

interface SignInContext extends Components {
  isBottomSheet: boolean;
  onClose(): void;
}

const plain: Components = { ScrollComponent: ScrollView, TextInputComponent: TextInput };
/** These keep the sheet's gestures and the keyboard in step with the content. */
const inSheet = {
  ScrollComponent: BottomSheetScrollView,
  TextInputComponent: SheetTextInput,
} as Components;

const Context = createContext<SignInContext>({ isBottomSheet: false, onClose: () => undefined, ...plain });

export const useSignIn = () => useContext(Context);

interface Props {
  isBottomSheet: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** Lets the same screens live in a bottom sheet and on a page of their own. */
export function SignInComponentsProvider({ isBottomSheet, onClose, children }: Props) {
  const value = useMemo(
    () => ({ isBottomSheet, onClose, ...(isBottomSheet ? inSheet : plain) }),
    [isBottomSheet, onClose],
  );
  return <Context value={value}>{children}</Context>;
}
