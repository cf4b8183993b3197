import { Sheet } from '@/views/shared/Sheet';
import { SignInView } from './SignInView';

/** Signing in over the tabs. */
export function SignInBottomSheetView({ onClose }: { onClose: () => void }) {
  return (
    <Sheet label="Sign in" snapPoints={['90%']} onClose={onClose}>
      <SignInView isBottomSheet isClosable onClose={onClose} />
    </Sheet>
  );
}
