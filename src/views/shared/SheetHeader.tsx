import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { mapLayers, type MapType } from '@/stores/mapLayers';
import { Icon } from '@/theme/controls/Icon';
import { useStores } from '@/stores/StoresContext';
import { CardText } from './CardText';
import { CloseButton } from './CloseButton';
import { InfoButton } from './InfoButton';

interface Props {
  /** What the sheet shows. */
  topic: MapType;
  /** In place of the topic's own. */
  title?: string;
  /** In place of its icon; it keeps its colours. */
  picture?: ImageSourcePropType;
  onClose: () => void;
}

/** Names what a sheet shows, and leads to its explanation and out of it. */
export const SheetHeader = observer(function SheetHeader({ topic, picture, onClose, ...own }: Props) {
  const { colors, openMapInfoPanel } = useStores().uiStore;
  const { icon, title } = { ...mapLayers[topic], ...own };
  return (
    <View style={styles.header}>
      {picture ? (
        <Image source={picture} style={styles.icon} />
      ) : (
        <Icon source={icon} color={colors.textPrimary} style={styles.icon} />
      )}
      <CardText role="heading" numberOfLines={2} style={styles.title}>
        {title}
      </CardText>
      <InfoButton title={title} onPress={() => openMapInfoPanel(topic)} style={styles.info} />
      <CloseButton color={colors.panelQuaternary} onPress={onClose} style={styles.close} />
    </View>
  );
});

const styles = StyleSheet.create({
  header: { height: 70, flexDirection: 'row', alignItems: 'center', paddingLeft: 20, paddingRight: 70 },
  icon: { width: 30, height: 30, marginRight: 10 },
  title: { flexShrink: 1, fontSize: 16, fontWeight: '700', letterSpacing: -0.2, textTransform: 'uppercase' },
  // Its disc stands next to the title.
  info: { marginLeft: -2 },
  close: { position: 'absolute', top: 0, right: 0, width: 70, height: 70 },
});
