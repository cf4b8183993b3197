/*
 * Shows the pattern options in bottom sheets and reports how a sheet was closed. Three exported
 * views differ in title, height and content; two of them pass through PatternOptionsView, which
 * adds the opened and closed metrics, while the species view goes straight to OptionsSheet and
 * sends neither from here. The rows read and write their choices through one
 * PatternOptionsContentVM per opened content. Closing runs in a fixed order: a press on the cross
 * or the backdrop notes its source in a ref, the sheet closes, and its onClose hands the noted
 * source up to the metric and then to the parent.
 */
import { BottomSheetScrollView, useBottomSheet } from '@gorhom/bottom-sheet';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useRef, useState, type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppMetricTypeCode } from '@/services/metrics';
import { useStores } from '@/stores/StoresContext';
import type { UIStore } from '@/stores/ui/UIStore';
import { CustomBottomSheetBackdrop } from '@/theme/controls/CustomBottomSheetBackdrop';
import { Icon } from '@/theme/controls/Icon';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { ImageAssets } from '@/theme/images';
import { CardText } from '@/views/shared/CardText';
import { CloseButton } from '@/views/shared/CloseButton';
import { InfoButton } from '@/views/shared/InfoButton';
import { Sheet } from '@/views/shared/Sheet';
import { PatternOptionsContentVM, type OptionSection } from './PatternOptionsContentVM';

interface Props {
  /**
   * Takes no argument, so the source of a close stays inside these views. It runs after the sheet
   * reports that it has closed, and after the closed metric where one is sent.
   */
  onClose: () => void;
}

/** Over the Baits tab. */
export const YourConditionsView = ({ onClose }: Props) => (
  <PatternOptionsView title="Your Conditions" snapPoint="92%" onClose={onClose} />
);

/** Over the map, which stays in use. */
export const PatternOptionsOnMapView = ({ onClose }: Props) => (
  <PatternOptionsView title="Pattern Options" snapPoint="40%" isMapInUse onClose={onClose} />
);

/** From Home: the species alone. */
export const PatternOptionsSpeciesView = ({ onClose }: Props) => (
  <OptionsSheet title="Species" snapPoint={440} onClose={onClose}>
    <PatternOptionsSpeciesContentView />
  </OptionsSheet>
);

/**
 * These strings go out as they are in the closed metric, so rewording one changes the reported
 * data. The last one covers a close by neither press, such as a swipe down: the bottom sheet
 * library reports index -1 for a closed sheet.
 */
type CloseSource = 'close_x' | 'backdrop' | 'onChange == -1';

/**
 * Spreads the options as they stand at the moment of closing, so the metric tells what the user
 * left set, to be compared with the opened metric. The source comes last and would win over an
 * option of the same name. addAppMetric is taken off the store and called on its own, so it has to
 * work without the store as its receiver.
 */
function recordClosed({ addAppMetric, patternOptions }: UIStore, closePanelSource: CloseSource) {
  addAppMetric(AppMetricTypeCode.PatternOptionsClosed, { ...patternOptions, closePanelSource });
}

/**
 * The parent's onClose without arguments replaces the one of SheetProps, which expects a source.
 * The remaining props pass through to OptionsSheet untouched, so a new sheet prop needs no change
 * here.
 */
const PatternOptionsView = observer(function PatternOptionsView({
  onClose,
  ...props
}: Omit<SheetProps, 'children' | 'onClose'> & Props) {
  const { uiStore } = useStores();
  // Depends on the store alone, so choosing other options while the sheet is open does not send
  // the opened metric again.
  useEffect(() => uiStore.addAppMetric(AppMetricTypeCode.PatternOptionsOpened, uiStore.patternOptions), [uiStore]);
  // The metric goes first, because onClose lets the parent take this view away or change state,
  // and the options should be recorded as the user left them.
  const close = (source: CloseSource) => {
    recordClosed(uiStore, source);
    onClose();
  };
  return (
    <OptionsSheet {...props} onClose={close}>
      <PatternOptionsContentView />
    </OptionsSheet>
  );
});

/**
 * What OptionsSheet needs from each entry point. The title serves twice, as the visible heading
 * and as the label of the sheet.
 */
interface SheetProps {
  title: string;
  /**
   * A string is a share of the available height, as '92%', and a number is a fixed height, as 440
   * for the short species list.
   */
  snapPoint: string | number;
  /**
   * Leaves out the backdrop, which would otherwise cover the map and take its touches. Without it,
   * 'backdrop' cannot occur as a close source.
   */
  isMapInUse?: boolean;
  /**
   * Receives the source noted last before the sheet closed. A handler without parameters fits too,
   * which is how the species view passes its own.
   */
  onClose: (source: CloseSource) => void;
  children: ReactNode;
}

/**
 * Joins the two ends of a close: the children that know why it happens and the Sheet that knows
 * when it is done. The ref below carries the reason from one to the other.
 */
const OptionsSheet = observer(function OptionsSheet({ title, snapPoint, isMapInUse, onClose, children }: SheetProps) {
  const { uiStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;
  // A ref and not state, because nothing on screen depends on it and writing it must not render
  // the sheet again in the middle of closing. It starts with the fallback, so a swipe, which
  // writes nothing, reports 'onChange == -1', while a press on the cross overwrites it with
  // 'close_x' before the sheet goes down.
  const source = useRef<CloseSource>('onChange == -1');
  // The sheet uses this function as a component, so its identity has to stay the same between
  // renders; a new function each time would make React unmount and mount the backdrop again. The
  // empty dependency list is enough, since the function uses nothing from the render but the ref.
  // Its onPress stands after the spread to win over one in the props, and it merely notes the
  // source.
  const backdrop = useCallback(
    (props: ComponentProps<typeof CustomBottomSheetBackdrop>) => (
      <CustomBottomSheetBackdrop {...props} onPress={() => (source.current = 'backdrop')} />
    ),
    [],
  );
  // The single snap point gives the sheet one open height. onClose reads the ref when it is
  // called, not when this renders, so it sees a source written in between. The scroll padding adds
  // 30 to the bottom inset, so with an inset of 34 the last row can be scrolled 64 clear of the
  // edge.
  return (
    <Sheet
      label={title}
      color={colors.panelHeader}
      snapPoints={[snapPoint]}
      backdropComponent={isMapInUse ? undefined : backdrop}
      onClose={() => onClose(source.current)}
    >
      <Header title={title} onPressClose={() => (source.current = 'close_x')} />
      <BottomSheetScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: safeAreaInsets.bottom + 30 }]}
      >
        {children}
      </BottomSheetScrollView>
    </Sheet>
  );
});

/**
 * Has to be rendered inside the Sheet, because useBottomSheet takes its methods from the context
 * of the surrounding sheet. That is why closing lives here and not in OptionsSheet, which stands
 * outside that context.
 */
const Header = observer(function Header({ title, onPressClose }: { title: string; onPressClose: () => void }) {
  const { colors } = useStores().uiStore;
  const { close } = useBottomSheet();
  return (
    <View style={styles.header}>
      <Icon source={ImageAssets.options} color={colors.textPrimary} style={styles.icon} />
      <CardText role="heading" style={styles.title}>
        {title}
      </CardText>
      <CloseButton
        color={colors.panelQuaternary}
        onPress={() => {
          // Notes the source before the closing starts. In the opposite order the sheet could
          // report its close while the ref still holds the fallback.
          onPressClose();
          // Starts the closing of the sheet and does not call the parent; the parent hears of it
          // through the onClose of the Sheet.
          close();
        }}
        style={styles.close}
      />
    </View>
  );
});

function useContentVM() {
  const { uiStore } = useStores();
  // The initializer function runs on the first render alone, so one view model lasts as long as
  // the content is mounted and the next opening builds a new one. Passing `new
  // PatternOptionsContentVM(uiStore)` directly would construct one on each render and throw it
  // away.
  const [vm] = useState(() => new PatternOptionsContentVM(uiStore));
  return vm;
}

/**
 * Draws the sections in the order the view model gives them. Species is singled out because it can
 * carry a notice below its rows. The field serves as key, so a field may occur once in the list.
 */
const PatternOptionsContentView = observer(function PatternOptionsContentView() {
  const vm = useContentVM();
  return (
    <>
      {vm.sections.map((section) =>
        section.field === 'species' ? (
          <SpeciesOptions key={section.field} vm={vm} isExplained />
        ) : (
          <Options key={section.field} vm={vm} section={section} isExplained />
        ),
      )}
      <DeveloperOptions vm={vm} />
    </>
  );
});

/**
 * Needs no observer of its own, since it hands the view model on without reading from it;
 * SpeciesOptions does the reading. It leaves out isExplained, so no info button appears, and it
 * shows no developer options.
 */
const PatternOptionsSpeciesContentView = () => <SpeciesOptions vm={useContentVM()} />;

interface OptionsProps {
  vm: PatternOptionsContentVM;
  section: OptionSection;
  /**
   * Allows the info button, which also needs a help entry in the section. Left out, it counts as
   * false.
   */
  isExplained?: boolean;
}

/**
 * One section as a group of radio buttons. Pressing a row calls the view model and keeps no local
 * state; what is selected is asked anew on each render, and as an observer this component renders
 * again when observable state read here changes.
 */
const Options = observer(function Options({ vm, section, isExplained }: OptionsProps) {
  const { colors, openHelpPanel } = useStores().uiStore;
  const { title, field, help, rows } = section;
  return (
    <View style={styles.section}>
      <View style={styles.sectionHead}>
        <CardText isQuiet role="heading" aria-level={2} style={styles.sectionTitle}>
          {title}
        </CardText>
        {isExplained && help !== undefined && (
          <InfoButton title={title} onPress={() => openHelpPanel(help)} style={null} />
        )}
      </View>
      <View role="radiogroup" aria-label={title} style={styles.rows}>
        {rows.map(({ value, text, isDisabled }) => {
          // Asked inside the render so that MobX tracks it, then used for the accessibility state,
          // the row colours and the text colours, which therefore agree.
          const isSelected = vm.isSelected(field, value);
          // A line break in the text parts the name from a range shown smaller below it.
          // 'Low\n0-5' would give 'Low' and '0-5', while plain 'Low' leaves range undefined, so
          // the second line and the wide style both drop out. A third line would not be shown.
          const [name, range] = text.split('\n');
          // The text is the key, so two rows of a section must not share one. A disabled row both
          // refuses the press and is announced as disabled. In the style list later entries win
          // and false ones are skipped, so a row that is selected and disabled keeps its blue fill
          // but is dimmed to 0.3.
          return (
            <TouchableScale
              key={text}
              accessibilityRole="radio"
              aria-checked={isSelected}
              aria-disabled={isDisabled}
              disabled={isDisabled}
              activeScale={0.96}
              onPress={() => vm.select(field, value)}
              style={[
                styles.row,
                range && styles.wideRow,
                isSelected
                  ? { backgroundColor: colors.vibrantBlue, borderColor: colors.vibrantBlue }
                  : { borderColor: colors.textQuinary },
                isDisabled && styles.disabled,
              ]}
            >
              <CardText style={[styles.rowText, isSelected && { color: colors.white }]}>{name}</CardText>
              {range && <CardText style={[styles.range, isSelected && { color: colors.white }]}>{range}</CardText>}
            </TouchableScale>
          );
        })}
      </View>
    </View>
  );
});

/**
 * Takes its section from vm.species and not from a prop, which lets the full sheet and the species
 * sheet use it alike.
 */
const SpeciesOptions = observer(function SpeciesOptions({ vm, isExplained }: Omit<OptionsProps, 'section'>) {
  const { colors } = useStores().uiStore;
  // Read here, in an observer, so the box can come and go while the sheet is open. Without a text
  // the whole box is left out, not just its words.
  const notice = vm.notAllSpeciesOnThisLakeText;
  return (
    <View>
      <Options vm={vm} section={vm.species} isExplained={isExplained} />
      {notice && (
        <View style={[styles.notice, { backgroundColor: colors.messageInfoBackground }]}>
          <CardText style={[styles.noticeText, { color: colors.messageInfoText }]}>{notice}</CardText>
        </View>
      )}
    </View>
  );
});

/**
 * Passes no isExplained, so these sections show no info button even if they have a help entry.
 */
const DeveloperOptions = observer(function DeveloperOptions({ vm }: { vm: PatternOptionsContentVM }) {
  const { colors } = useStores().uiStore;
  // Returns after the hook above, as hooks must run on each render in the same order. With no
  // sections the tinted box and its heading vanish too.
  if (vm.developerSections.length === 0) return null;
  return (
    <View style={[styles.developer, { backgroundColor: colors.vibrantBlueAlphaTen }]}>
      <CardText role="heading" aria-level={2} style={styles.title}>
        Developer Mode Options
      </CardText>
      {vm.developerSections.map((section) => (
        <Options key={section.field} vm={vm} section={section} />
      ))}
    </View>
  );
});

/**
 * Several numbers depend on each other. A wide row takes 29% and grows: in a content width of 350,
 * three take 304.5 plus two gaps of 10, which is 324.5 and fits, while a fourth would not, so it
 * wraps. Its padding of 2 replaces the 16 of row because it comes later in the style list. The
 * notice's margin of -8 pulls it into the 16 below a section, leaving a gap of 8. The head of a
 * section has a fixed height of 44, so it is as tall with an info button as without.
 */
const styles = StyleSheet.create({
  header: { height: 60, flexDirection: 'row', alignItems: 'center', gap: 10, paddingLeft: 20 },
  icon: { width: 20, height: 20 },
  title: { flex: 1, fontSize: 16, fontWeight: '700', textTransform: 'uppercase' },
  close: { width: 66, height: 60 },

  content: { paddingHorizontal: 20 },
  section: { marginBottom: 16 },
  sectionHead: { flexDirection: 'row', alignItems: 'center', height: 44 },
  sectionTitle: { fontSize: 13, fontWeight: '600', letterSpacing: 0.4, textTransform: 'uppercase' },
  rows: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  row: {
    minHeight: 44,
    minWidth: 60,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 12,
  },
  // Three side by side.
  wideRow: { flexBasis: '29%', flexGrow: 1, paddingHorizontal: 2 },
  rowText: { fontSize: 15, lineHeight: 19, fontWeight: '600', textAlign: 'center' },
  range: { fontSize: 13, lineHeight: 17 },
  disabled: { opacity: 0.3 },
  notice: { marginTop: -8, marginBottom: 22, padding: 12, borderRadius: 12 },
  noticeText: { fontSize: 14, lineHeight: 19 },
  developer: { padding: 15, borderRadius: 15, gap: 12 },
});
