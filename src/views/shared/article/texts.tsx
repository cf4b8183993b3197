import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { UITheme } from '@/theme/UITheme';
import { CardText } from '@/views/shared/CardText';
import { MarkedText } from './MarkedText';

export const Title = ({ children }: { children: string }) => (
  <CardText role="heading" aria-level={2} style={styles.title}>
    {children}
  </CardText>
);

export const Subtitle = ({ children }: { children: string }) => (
  <CardText role="heading" aria-level={3} style={styles.subtitle}>
    {children}
  </CardText>
);

interface LayoutTextProps {
  onPhone: string;
  onTablet: string;
  then: string;
}

export const LayoutText = observer(function LayoutText({ onPhone, onTablet, then }: LayoutTextProps) {
  const { isTablet } = useStores().deviceStore;
  return <MarkedText>{(isTablet ? onTablet : onPhone) + then}</MarkedText>;
});

interface BulletsProps {
  texts: readonly string[];
  /** For the points of a summary. */
  isStrong?: boolean;
}

export const Bullets = observer(function Bullets({ texts, isStrong }: BulletsProps) {
  const { colors } = useStores().uiStore;
  return (
    <View role="list" style={styles.bullets}>
      {texts.map((text) => (
        <View key={text} role="listitem" style={styles.item}>
          <View style={[styles.dot, { backgroundColor: colors.textSecondary }]} />
          <MarkedText style={[styles.itemText, isStrong && [styles.strong, { color: colors.textPrimary }]]}>
            {text}
          </MarkedText>
        </View>
      ))}
    </View>
  );
});

/** A row for each name, with what it means beside it. */
export const Terms = observer(function Terms({ terms }: { terms: Readonly<Record<string, string>> }) {
  const { colors } = useStores().uiStore;
  const borderColor = colors.panelTertiary;
  return (
    <View style={[styles.terms, { borderColor }]}>
      {Object.entries(terms).map(([name, meaning], index) => (
        <View key={name} style={[styles.term, { borderColor }, index > 0 && styles.laterTerm]}>
          <CardText style={[styles.name, styles.strong]}>{name}</CardText>
          <MarkedText style={[styles.meaning, { borderColor }]}>{meaning}</MarkedText>
        </View>
      ))}
    </View>
  );
});

interface NoteProps {
  note: string;
  kind?: 'tip' | 'warning';
}

/** A box that stands apart from the text. */
export const Note = observer(function Note({ note, kind }: NoteProps) {
  const { colors, uiTheme } = useStores().uiStore;
  // The colours of the light theme's warning would be too faint on the dark box.
  const [warningTitle, warningText] =
    uiTheme === UITheme.Dark
      ? [colors.lemonadeFeedback, colors.textPrimary]
      : [colors.merthiolate, colors.messageWarningText];
  const look = {
    aside: { color: colors.textSecondary, backgroundColor: colors.panelSettings },
    tip: { color: colors.messageInfoText, backgroundColor: colors.messageInfoBackground },
    warning: { color: warningText, backgroundColor: colors.messageWarningBackground },
  }[kind ?? 'aside'];
  return (
    <MarkedText boldColor={kind === 'warning' ? warningTitle : undefined} style={[styles.note, look]}>
      {note}
    </MarkedText>
  );
});

const styles = StyleSheet.create({
  title: { fontSize: 16, lineHeight: 20, fontWeight: '700' },
  subtitle: { fontSize: 16, lineHeight: 20, fontStyle: 'italic' },
  strong: { fontWeight: '700' },
  bullets: { gap: 10, paddingLeft: 20 },
  item: { flexDirection: 'row', gap: 10 },
  dot: { width: 10, height: 10, marginTop: 5, borderRadius: 5 },
  itemText: { flex: 1 },
  terms: { borderWidth: 1, borderRadius: 10 },
  term: { flexDirection: 'row' },
  laterTerm: { borderTopWidth: 1 },
  name: { width: 102, padding: 10, fontSize: 14, lineHeight: 18 },
  meaning: { flex: 1, padding: 10, borderLeftWidth: 1, fontSize: 14, lineHeight: 18 },
  note: {
    paddingHorizontal: 15,
    paddingVertical: 10,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 14,
    lineHeight: 20,
    letterSpacing: -0.2,
  },
});
