import { useSyncExternalStore } from 'react';
import { Modal, Pressable, StyleSheet, Text, View, type AlertButton, type AlertOptions } from 'react-native';
import type { Colors } from '@/theme/palettes';
import { ON_TOP, useWayBack } from './wayBack';

interface Message {
  id: number;
  title: string;
  text?: string;
  buttons: AlertButton[];
  options: AlertOptions;
}

/** The first one is shown, the others wait. */
let messages: readonly Message[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

function update(next: readonly Message[]) {
  messages = next;
  listeners.forEach((listener) => listener());
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Browsers have no alert with buttons of our own: `AlertHost` draws it. */
export const Alert = {
  alert(title: string, text?: string, buttons: AlertButton[] = [], options: AlertOptions = {}) {
    const shown = buttons.length ? buttons : [{ text: 'OK' }];
    update([...messages, { id: ++lastId, title, text, buttons: shown, options }]);
  },
};

export function AlertHost({ colors }: { colors: Colors }) {
  const message = useSyncExternalStore(subscribe, () => messages[0]);
  return message ? <Question key={message.id} message={message} colors={colors} /> : null;
}

function Question({ message, colors }: { message: Message; colors: Colors }) {
  const { title, text, buttons, options } = message;
  const close = (then?: () => void) => {
    if (messages[0] !== message) return; // closed by a press before this one
    update(messages.slice(1));
    then?.();
  };
  const dismiss = () => {
    if (options.cancelable) close(options.onDismiss);
  };
  const harmless = buttons.length === 1 ? buttons[0] : buttons.find(({ style }) => style === 'cancel');
  // A question without a harmless answer waits for one.
  const goBack = () => {
    if (options.cancelable || !harmless) dismiss();
    else close(harmless.onPress);
  };
  useWayBack(goBack, ON_TOP);
  const line = { borderColor: colors.settingsDividers };

  return (
    <Modal aria-label={title} transparent animationType="fade" onRequestClose={goBack}>
      <View style={styles.screen}>
        <View role="alertdialog" aria-label={title} style={[styles.card, { backgroundColor: colors.panelHeader }]}>
          <Text style={[styles.title, { color: colors.textPrimary }]}>{title}</Text>
          {text ? <Text style={[styles.text, { color: colors.textSecondary }]}>{text}</Text> : null}
          <View style={[styles.buttons, { flexDirection: buttons.length > 2 ? 'column' : 'row' }]}>
            {buttons.map(({ text: label, style, onPress }) => (
              <Pressable
                key={label}
                role="button"
                style={({ pressed }) => [
                  styles.button,
                  line,
                  pressed && { backgroundColor: colors.textPrimaryAlphaTen },
                ]}
                onPress={() => close(onPress)}
              >
                <Text
                  style={[
                    styles.label,
                    { color: style === 'destructive' ? colors.warning : colors.vibrantBlueText },
                    style !== 'cancel' && styles.main,
                  ]}
                >
                  {label}
                </Text>
              </Pressable>
            ))}
          </View>
        </View>
        <Pressable
          aria-hidden
          style={[StyleSheet.absoluteFill, { backgroundColor: colors.overlay }]}
          onPress={dismiss}
        />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: { width: 290, zIndex: 1, paddingTop: 20, borderRadius: 14, overflow: 'hidden' },
  title: { paddingHorizontal: 18, fontSize: 17, fontWeight: '700', textAlign: 'center' },
  text: { paddingHorizontal: 18, marginTop: 6, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  buttons: { marginTop: 20 },
  button: { flexGrow: 1, flexBasis: 'auto', padding: 14, borderTopWidth: 1 },
  label: { fontSize: 16, textAlign: 'center' },
  main: { fontWeight: '600' },
});
