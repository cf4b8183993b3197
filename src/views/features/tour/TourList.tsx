import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { Icon } from '@/theme/controls/Icon';
import { ImageAssets } from '@/theme/images';
import { themedPicture } from '@/theme/images/themedPicture';
import { CardText } from '@/views/shared/CardText';
import { LinkRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';
import { tourSections, type TourRoutes } from './tourSections';

/** Every feature of the tour. Those that the user has looked at are marked. */
export const TourList = observer(function TourList({ navigation }: NativeStackScreenProps<TourRoutes, 'Main'>) {
  const { uiStore, userEducationStore } = useStores();
  const { safeAreaInsets, uiTheme } = uiStore;
  return (
    <BottomSheetScrollView contentContainerStyle={{ paddingBottom: safeAreaInsets.bottom + 30 }}>
      <CardText role="heading" style={styles.title}>
        Get the most out of Fennick ORVEL
      </CardText>
      {tourSections.map((section) => (
        <Section key={section.id} title={section.title}>
          {section.items.map(({ id, label, picture }, initialIndex) => (
            <LinkRow
              key={id}
              text={label}
              detail={userEducationStore.getToKnowOrvelItemsViewed[id] === true && <Done />}
              photo={picture && themedPicture(picture, uiTheme)}
              onPress={() => navigation.navigate('Details', { sectionId: section.id, initialIndex })}
            />
          ))}
        </Section>
      ))}
    </BottomSheetScrollView>
  );
});

const Done = observer(function Done() {
  const { colors } = useStores().uiStore;
  return (
    <View style={styles.done}>
      <Icon source={ImageAssets.checkmark} color={colors.vibrantGreen} style={styles.check} />
      <CardText isQuiet style={styles.doneText}>
        Done
      </CardText>
    </View>
  );
});

const styles = StyleSheet.create({
  title: { marginTop: 10, marginHorizontal: 50, fontSize: 24, fontWeight: '700', textAlign: 'center' },
  done: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  check: { width: 12, height: 12 },
  doneText: { fontSize: 12, letterSpacing: 0.4, textTransform: 'uppercase' },
});
