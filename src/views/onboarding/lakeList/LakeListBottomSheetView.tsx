import { useBottomSheet } from '@gorhom/bottom-sheet';
import { Sheet } from '@/views/shared/Sheet';
import { LakeListView } from './LakeListView';

/** The lake list over the tabs. */
export function LakeListBottomSheetView({ onClose }: { onClose: () => void }) {
  return (
    <Sheet label="Lakes" snapPoints={['90%']} keyboardBehavior="interactive" onClose={onClose}>
      <Content />
    </Sheet>
  );
}

function Content() {
  const { close } = useBottomSheet();
  return <LakeListView hideDoneButton={false} isBottomSheet onClose={close} />;
}
