/*
 * Shows the app's version, two legal links, the credits and a logo that fits the current theme.
 * The version row doubles as a hidden switch: each press runs a handler that counts in a ref and,
 * from a set number on, turns developer mode on through the UI store. The legal rows go through
 * one small helper that opens an address and ignores a failure. As an observer, the screen redraws
 * when observable state that it reads from the store changes, which keeps the logo in step with
 * the theme.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { Image, Linking, Pressable, StyleSheet, View } from 'react-native';
import { Url } from '@/addresses';
import { getAppVersion } from '@/appVersion';
import { useStores } from '@/stores/StoresContext';
import { ImageAssets } from '@/theme/images';
import { UITheme } from '@/theme/UITheme';
import { CardText } from '@/views/shared/CardText';
import { LinkRow, TextRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';

/**
 * Compared with >=, so the tap that reaches this number already counts: four taps do nothing, the
 * fifth turns the mode on.
 */
const TAPS_FOR_DEVELOPERS = 5;

/**
 * Shown in this order. Each name also serves as the React key of its row, so no name may appear
 * twice.
 */
const suppliers = ['The Weather Company', 'Powered by Planet', 'Tennessee Valley Authority', 'Alabama Power'];

/**
 * Linking.openURL returns a promise that rejects when the address can't be opened. The catch keeps
 * that from surfacing as an unhandled rejection, and the user simply stays on this screen without
 * a message. The void drops the promise, so callers have nothing to wait for.
 */
const open = (url: string) => void Linking.openURL(url).catch(() => undefined);

/** Which Fennick this is, its terms, and who supplies its data. Some taps on the version make the user a developer. */
export const AboutScreen = observer(function AboutScreen() {
  // The setter is taken off the store and later called as a plain function, so it must work
  // without the store as its `this`.
  const { setIsDeveloperModeEnabled, uiTheme } = useStores().uiStore;
  // A ref keeps the count across redraws, and changing it causes none, which suits a number that
  // is never shown. It starts again from 0 when the screen is mounted anew.
  const taps = useRef(0);
  // No time limit applies: slow taps add up just like quick ones for as long as the screen stays
  // mounted.
  const onVersionNumberTap = () => {
    taps.current += 1;
    // Taps beyond the threshold call the setter again with the same true. Nothing here turns the
    // mode off, so further tapping can't undo it.
    if (taps.current >= TAPS_FOR_DEVELOPERS) setIsDeveloperModeEnabled(true);
  };

  // The version row sits inside a Pressable of its own, and nothing on the row hints that it
  // reacts. In the footer, the dark logo is chosen for UITheme.Dark alone; every other theme value
  // falls back to the light one.
  return (
    <>
      <Section title="Version">
        <Pressable onPress={onVersionNumberTap}>
          <TextRow text={getAppVersion()} />
        </Pressable>
      </Section>
      <Section title="Legal">
        <LinkRow text="Terms of Use" leadsTo="toInternet" onPress={() => open(Url.Terms)} />
        <LinkRow text="Privacy Policy" leadsTo="toInternet" onPress={() => open(Url.Privacy)} />
      </Section>
      <Section title="Acknowledgements">
        {suppliers.map((supplier) => (
          <TextRow key={supplier} text={supplier} />
        ))}
      </Section>
      <View style={styles.footer}>
        <CardText isQuiet>Made for the next bite.</CardText>
        <CardText isQuiet>Tight lines!</CardText>
        <Image
          source={uiTheme === UITheme.Dark ? ImageAssets.fennickLogoDarkMode : ImageAssets.fennickLogoLightMode}
          resizeMode="contain"
          style={styles.emblem}
        />
      </View>
    </>
  );
});

/**
 * The emblem is a fixed box, and resizeMode "contain" fits the whole logo into it without
 * distortion. An image of 300 by 60, for example, would be scaled by 0.4 to 120 by 24 and leave
 * some of the height of 40 empty. Logos of different proportions therefore don't move the layout.
 */
const styles = StyleSheet.create({
  footer: { marginTop: 36, alignItems: 'center', gap: 4 },
  emblem: { width: 120, height: 40, marginTop: 10 },
});
