import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WaterClarity } from '@/patterns/vocabulary';
import { useStores } from '@/stores/StoresContext';
import { clarityTint } from './clarityLook';
import { CardText } from '@/views/shared/CardText';

interface SectionProps {
  title?: string;
  /** Stands at the right of the title. */
  aside?: ReactNode;
  /** Colours the card on tablets, where the page lies beside its list. */
  waterClarity?: WaterClarity;
  children?: ReactNode;
}

/** A card of the pattern detail. */
export const DetailSection = observer(function DetailSection({ title, aside, waterClarity, children }: SectionProps) {
  const { uiStore, deviceStore } = useStores();
  const { colors } = uiStore;
  return (
    <View
      style={[
        styles.section,
        { backgroundColor: deviceStore.hasPanes ? clarityTint(colors, waterClarity) : colors.patternSectionContentBg },
      ]}
    >
      {title && (
        <View style={styles.top}>
          <View style={[styles.tag, { backgroundColor: colors.patternSectionLabelBg }]}>
            <CardText role="heading" aria-level={2} style={styles.tagText}>
              {title}
            </CardText>
          </View>
          {aside}
        </View>
      )}
      {children}
    </View>
  );
});

interface RowProps {
  label: string;
  value?: string | number | null;
  /** The others have a rule below. */
  isLast?: boolean;
  children?: ReactNode;
}

export const DetailRow = observer(function DetailRow({ label, value, isLast, children }: RowProps) {
  const { colors } = useStores().uiStore;
  return (
    <View style={[styles.row, !isLast && styles.ruled, { borderColor: colors.textQuaternaryAlphaTwo }]}>
      <CardText style={[styles.label, { color: colors.textSecondary }]}>{label}</CardText>
      <CardText style={styles.value}>{value}</CardText>
      {children}
    </View>
  );
});

const styles = StyleSheet.create({
  section: { padding: 15, borderRadius: 15 },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 24 },
  tag: { paddingHorizontal: 8, paddingVertical: 4, borderRadius: 6 },
  tagText: { fontSize: 11, lineHeight: 14, fontWeight: '700', letterSpacing: 0.5, textTransform: 'uppercase' },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
  ruled: { borderBottomWidth: 1 },
  label: { flex: 1, fontSize: 15 },
  value: { fontSize: 15, fontWeight: '600' },
});
