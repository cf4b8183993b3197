import { SignInView } from './SignInView';

/** Signing in as a page that only closes when somebody has signed in. */
export const SignInPage = ({ onClose }: { onClose: () => void }) => (
  <SignInView isBottomSheet={false} isClosable={false} onClose={onClose} />
);
