import { observer } from 'mobx-react-lite';
import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';

interface Props {
  title?: string;
  /** The rows are choices, one of which is taken. */
  isChoice?: boolean;
  /** The card's rows. */
  children: ReactNode;
}

/** A card of rows with thin lines between them, under a title in capitals. Without rows there is nothing. */
export const Section = observer(function Section({ title, isChoice, children }: Props) {
  const { colors } = useStores().uiStore;
  const rows = Children.toArray(children);
  if (rows.length === 0) return null;
  return (
    <View style={styles.section}>
      {title && <SectionTitle>{title}</SectionTitle>}
      <View
        role={isChoice ? 'radiogroup' : undefined}
        aria-label={isChoice ? title : undefined}
        style={[styles.card, { backgroundColor: colors.panelHeader }]}
      >
        {rows.map((row, index) => (
          <View key={index} style={index > 0 && [styles.line, { borderColor: colors.settingsDividers }]}>
            {row}
          </View>
        ))}
      </View>
    </View>
  );
});

export const SectionTitle = observer(function SectionTitle({ children }: { children: string }) {
  const { colors } = useStores().uiStore;
  return (
    <FixedText role="heading" style={[styles.title, { color: colors.textSecondary }]}>
      {children}
    </FixedText>
  );
});

/** What stands under a card to explain it. */
export const SectionNote = observer(function SectionNote({ children }: { children: ReactNode }) {
  const { colors } = useStores().uiStore;
  return <FixedText style={[styles.note, { color: colors.textSecondary }]}>{children}</FixedText>;
});

const styles = StyleSheet.create({
  section: { marginTop: 26, marginHorizontal: 20 },
  title: { marginBottom: 8, marginHorizontal: 12, fontSize: 13, letterSpacing: 0.4, textTransform: 'uppercase' },
  card: { borderRadius: 12, overflow: 'hidden' },
  note: { marginTop: 10, marginHorizontal: 32, fontSize: 14, lineHeight: 20 },
  line: { borderTopWidth: StyleSheet.hairlineWidth },
});
