import { useBottomSheet } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CustomerFeedback } from '@/services/CustomerFeedback';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
import { Sheet } from '@/views/shared/Sheet';
import { SheetTextInput } from '@/theme/controls/SheetTextInput';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';

const MIN_BOTTOM_MARGIN = 20;

/** Asks what could be better. `onClose` gets what was typed, sent or not. */
export const FeedbackSheet = observer(function FeedbackSheet({ onClose }: { onClose: (message: string) => void }) {
  const { safeAreaInsets } = useStores().uiStore;
  const [message, setMessage] = useState('');
  return (
    <Sheet
      label="Feedback"
      detached
      topInset={safeAreaInsets.top}
      bottomInset={Math.max(safeAreaInsets.bottom, MIN_BOTTOM_MARGIN)}
      snapPoints={['100%']}
      onClose={() => onClose(message)}
    >
      <FeedbackForm message={message} onChange={setMessage} />
    </Sheet>
  );
});

interface FormProps {
  message: string;
  onChange: (message: string) => void;
}

const FeedbackForm = observer(function FeedbackForm({ message, onChange }: FormProps) {
  const { colors, userGuid } = useStores().uiStore;
  const { close } = useBottomSheet();
  const [isSent, setIsSent] = useState(false);
  const send = () => {
    setIsSent(true);
    void CustomerFeedback.send({ userId: userGuid ?? 'unknown', message });
    close();
  };

  return (
    <View style={styles.form}>
      <View style={styles.header}>
        <TouchableScale aria-label="Close" onPress={() => close()} style={styles.close}>
          <Icon source={ImageAssets.close} color={colors.textPrimary} style={styles.cross} />
        </TouchableScale>
        <TouchableScale
          disabled={!message || isSent}
          onPress={send}
          style={[styles.send, { backgroundColor: colors.vibrantBlue }, !message && styles.dimmed]}
          textStyle={[styles.sendText, { color: colors.white }]}
        >
          Send
        </TouchableScale>
      </View>
      <AppText role="heading" style={[styles.title, { color: colors.textPrimary }]}>
        How can we improve your experience?
      </AppText>
      <SheetTextInput
        multiline
        aria-label="Your feedback"
        placeholder="Tap here to type"
        placeholderTextColor={colors.textSecondary}
        maxFontSizeMultiplier={1.2}
        value={message}
        onChangeText={onChange}
        style={[styles.input, { color: colors.textPrimary }]}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  form: { flex: 1, paddingHorizontal: 20, paddingBottom: 20 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  close: { width: 44, height: 44, marginLeft: -14, alignItems: 'center', justifyContent: 'center' },
  cross: { width: 16, height: 16, opacity: 0.5 },
  send: { height: 44, borderRadius: 22, paddingHorizontal: 20, alignItems: 'center', justifyContent: 'center' },
  sendText: { fontSize: 16, fontWeight: '700' },
  dimmed: { opacity: 0.1 },
  title: { marginVertical: 20, fontSize: 22, fontWeight: '700' },
  // The whole sheet is the field: a frame around it would say nothing.
  input: { flex: 1, fontSize: 18, lineHeight: 26, textAlignVertical: 'top', outlineStyle: 'solid', outlineWidth: 0 },
});
