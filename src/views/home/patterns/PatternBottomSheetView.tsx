import { useBottomSheet } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores/StoresContext';
import { Sheet } from '@/views/shared/Sheet';
import { PatternDetailView } from './PatternDetailView';
import { SkyHandle } from './PatternSheetHeader';

/** The selected pattern over the tabs. */
export const PatternBottomSheetView = observer(function PatternBottomSheetView({ onClose }: { onClose: () => void }) {
  const { panelSecondary } = useStores().uiStore.colors;
  return (
    <Sheet label="Pattern" color={panelSecondary} snapPoints={['92%']} handleComponent={SkyHandle} onClose={onClose}>
      <Content />
    </Sheet>
  );
});

const Content = observer(function Content() {
  const { close } = useBottomSheet();
  return <PatternDetailView pattern={useStores().uiStore.selectedPattern} onClose={close} />;
});
