import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { regionOf, type Lake } from '@/lakes/Lake';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Icon } from '@/theme/controls/Icon';
import { TouchableScale } from '@/theme/controls/TouchableScale';
import { Haptics } from '@/platform/haptics';
import { ImageAssets } from '@/theme/images';
import { DeletableLake } from './DeletableLake';
import { headingOf, LakeListSectionType, type LakeListEntry } from './LakeListEntry';

const HEADING_HEIGHT = 42;
const LAKE_HEIGHT = 62;
const BUTTON_HEIGHT = 64;
const NOTICE_HEIGHT = 32;

/** Known before the row is drawn, so that a long list can scroll anywhere at once. */
export function heightOf({ lake, section, isSectionStart }: LakeListEntry) {
  const notice = section === LakeListSectionType.LakeNotFound ? NOTICE_HEIGHT : 0;
  return (isSectionStart ? HEADING_HEIGHT : 0) + notice + (lake ? LAKE_HEIGHT : BUTTON_HEIGHT);
}

export interface LakeListItemProps {
  lakeListItem: LakeListEntry;
  onSelectLake: (lake: Lake) => void;
  onSeeLakesClosestToMeTap: () => void;
  onGoToMap: () => void;
  /** Before a favorite comes or goes. */
  onStar: () => void;
  hideFavorite?: boolean;
  /** The lake to mark, if it isn't the one that the app works on. */
  selectedLakeId?: number | null;
}

/** One row of a list of lakes, below the heading of the section that it opens. */
export const LakeListItem = observer(function LakeListItem(props: LakeListItemProps) {
  const { lakeListItem: entry, onSeeLakesClosestToMeTap, onGoToMap } = props;
  const { colors } = useStores().uiStore;
  return (
    <View style={{ height: heightOf(entry) }}>
      {entry.isSectionStart && (
        <FixedText role="heading" numberOfLines={1} style={[styles.heading, { color: colors.textSecondary }]}>
          {headingOf(entry)}
        </FixedText>
      )}
      {entry.lake && <LakeRow {...props} lake={entry.lake} />}
      {entry.section === LakeListSectionType.PickOnMap && (
        <RowButton label="Find waterbody on a map" icon={ImageAssets.searchCrosshair} onPress={onGoToMap} />
      )}
      {entry.section === LakeListSectionType.ClosestToMe && !entry.lake && (
        <RowButton
          label="See lakes closest to me"
          icon={ImageAssets.location}
          activeScale={0.95}
          onPress={onSeeLakesClosestToMeTap}
        />
      )}
      {entry.section === LakeListSectionType.LakeNotFound && (
        <>
          <FixedText style={[styles.notice, { color: colors.textPrimary }]}>
            Don't see your lake? You can add it!
          </FixedText>
          <RowButton label="Add your lake" icon={ImageAssets.add} onPress={onGoToMap} />
        </>
      )}
    </View>
  );
});

const LakeRow = observer(function LakeRow(props: LakeListItemProps & { lake: Lake }) {
  const { lake, lakeListItem: entry, hideFavorite, onSelectLake, onStar } = props;
  const { uiStore } = useStores();
  const { colors } = uiStore;
  const isSelected = lake.id === (props.selectedLakeId ?? uiStore.selectedLake?.id);
  const title = entry.section === LakeListSectionType.ClosestToMe ? `${lake.name} (${entry.distance} mi)` : lake.name;
  const subtitle = regionOf(lake);

  const row = (
    <View style={[styles.lake, isSelected && { backgroundColor: colors.vibrantBlueAlphaTen }]}>
      <Pressable
        role="button"
        aria-label={[title, subtitle, isSelected && 'selected'].filter(Boolean).join(', ')}
        onPress={() => onSelectLake(lake)}
        style={({ pressed }) => [styles.texts, pressed && styles.pressed]}
      >
        <FixedText
          numberOfLines={1}
          style={[styles.title, { color: isSelected ? colors.vibrantBlue : colors.textPrimary }]}
        >
          {title}
        </FixedText>
        <FixedText
          numberOfLines={1}
          style={[styles.subtitle, { color: isSelected ? colors.vibrantBlue : colors.textSecondary }]}
        >
          {subtitle}
        </FixedText>
      </Pressable>
      {!hideFavorite && <FavoriteStar lake={lake} isFavorite={entry.isFavorite ?? false} onStar={onStar} />}
    </View>
  );
  const isUserLake = uiStore.userLakes.some(({ id }) => id === lake.id);
  return isUserLake ? <DeletableLake lake={lake}>{row}</DeletableLake> : row;
});

interface FavoriteStarProps extends Pick<LakeListItemProps, 'onStar'> {
  lake: Lake;
  isFavorite: boolean;
}

const FavoriteStar = observer(function FavoriteStar({ lake, isFavorite, onStar }: FavoriteStarProps) {
  const { addFavoriteLake, colors, removeFavoriteLake } = useStores().uiStore;
  const toggle = () => {
    Haptics.triggerSuccess();
    onStar();
    const change = isFavorite ? removeFavoriteLake(lake.id) : addFavoriteLake(lake.id);
    change.catch((error: unknown) => console.error('[LakeListItem] Failed to change a favorite:', error));
  };
  return (
    <Pressable
      role="button"
      aria-label={isFavorite ? `Remove ${lake.name} from favorites` : `Add ${lake.name} to favorites`}
      onPress={toggle}
      style={({ pressed }) => [styles.star, pressed && styles.pressed]}
    >
      <Icon
        source={isFavorite ? ImageAssets.favoriteLakeActive : ImageAssets.favoriteLakeInactive}
        color={isFavorite ? colors.vibrantBlue : colors.textSecondary}
        style={styles.starIcon}
      />
    </Pressable>
  );
});

interface RowButtonProps {
  label: string;
  icon: ImageSourcePropType;
  activeScale?: number;
  onPress: () => void;
}

const RowButton = observer(function RowButton({ label, icon, activeScale = 0.98, onPress }: RowButtonProps) {
  const { colors } = useStores().uiStore;
  return (
    <TouchableScale
      activeScale={activeScale}
      onPress={onPress}
      style={[styles.button, { backgroundColor: colors.panelSecondary }]}
    >
      <Icon source={icon} color={colors.vibrantBlue} style={styles.buttonIcon} />
      <FixedText style={[styles.buttonLabel, { color: colors.textPrimary }]}>{label}</FixedText>
    </TouchableScale>
  );
});

const styles = StyleSheet.create({
  heading: {
    height: HEADING_HEIGHT,
    paddingTop: 20,
    paddingHorizontal: 20,
    fontSize: 13,
    lineHeight: 16,
    fontWeight: '700',
    letterSpacing: 0.5,
    textTransform: 'uppercase',
  },
  lake: { height: LAKE_HEIGHT, flexDirection: 'row' },
  texts: { flex: 1, justifyContent: 'center', gap: 2, paddingLeft: 20 },
  title: { fontSize: 17, fontWeight: '600' },
  subtitle: { fontSize: 14 },
  star: { width: 64, alignItems: 'center', justifyContent: 'center' },
  starIcon: { width: 24, height: 24 },
  pressed: { opacity: 0.5 },
  notice: { height: NOTICE_HEIGHT, paddingHorizontal: 20, fontSize: 16 },
  button: {
    height: BUTTON_HEIGHT - 12,
    marginVertical: 6,
    marginHorizontal: 20,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 10,
  },
  buttonIcon: { width: 22, height: 22 },
  buttonLabel: { fontSize: 16, fontWeight: '600' },
});
