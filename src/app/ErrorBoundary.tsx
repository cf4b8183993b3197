import { observer } from 'mobx-react-lite';
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { AppText } from '@/theme/controls/AppText';
import { TouchableScale } from '@/theme/controls/TouchableScale';

interface Props {
  children: ReactNode;
  /** The way back; without one the view is built anew. */
  onClose?: () => void;
}

/** Shows a message in place of a view that failed, and leaves the rest of the app usable. */
export class ErrorBoundary extends Component<Props, { hasFailed: boolean }> {
  state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    console.error(error, componentStack);
  }

  render() {
    const { children, onClose } = this.props;
    if (!this.state.hasFailed) return children;
    return onClose ? (
      <FailureMessage action="Close" onPress={onClose} />
    ) : (
      <FailureMessage action="Try Again" onPress={() => this.setState({ hasFailed: false })} />
    );
  }
}

const FailureMessage = observer(function FailureMessage({ action, onPress }: { action: string; onPress: () => void }) {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.fill, { backgroundColor: colors.panelPrimary }]} role="alert">
      <AppText style={[styles.text, { color: colors.textPrimary }]}>Something went wrong here.</AppText>
      <TouchableScale role="button" onPress={onPress} style={[styles.button, { backgroundColor: colors.vibrantBlue }]}>
        <AppText style={[styles.text, { color: colors.white }]}>{action}</AppText>
      </TouchableScale>
    </View>
  );
});

const styles = StyleSheet.create({
  // Sheets have no frame of their own that the message could fill.
  fill: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 20 },
  text: { fontSize: 16, textAlign: 'center' },
  button: { borderRadius: 10, paddingHorizontal: 24, paddingVertical: 12 },
});
