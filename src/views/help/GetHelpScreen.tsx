/*
 * Leads the user from a problem to its answer, and to mail when no answer fits. The list of common
 * issues drives the first section: each tuple becomes a row whose press hands its menu item to
 * `navigate`. Below it, two rows with different wording start the same mail action. The screen and
 * its mail rows each read their colors from the UI store as observers, while the introductions
 * between them are plain components that depend on their props alone.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { helpEmailAddress } from '@/addresses';
import { useStores } from '@/stores/StoresContext';
import { ImageAssets } from '@/theme/images';
import type { SettingsScreenProps } from '@/views/settings/SettingsScreenProps';
import { SubMenuItem } from '@/views/settings/SubMenuItem';
import { CardText } from '@/views/shared/CardText';
import { LinkRow } from '@/views/shared/Row';
import { Section } from '@/views/shared/Section';
import { sendMail } from '@/views/shared/sendMail';

/**
 * Each tuple holds the row's text, its icon and the menu item that it leads to. `as const` keeps
 * the three positions apart in type; without it, destructuring would give each part the union of
 * all of them, and `navigate(item)` would no longer get a mere menu item. The icon is an image
 * asset or, in the last row, a short text. The menu item is also the React key, so two rows must
 * not lead to the same one.
 */
const commonIssues = [
  ['Water Clarity Map Old', ImageAssets.weatherIconWaterClarity, SubMenuItem.WaterClarityOld],
  ['Recent Satellite Blurry', ImageAssets.weatherIconRecentSatellite, SubMenuItem.RecentSatelliteBlurry],
  ['Map Layers Missing', ImageAssets.layers, SubMenuItem.MapLayersMissing],
  ["Can't Find My Lake", '?', SubMenuItem.CantFindLake],
] as const;

/** Answers what goes wrong most often, and takes mail about the rest. */
export const GetHelpScreen = observer(function GetHelpScreen({ navigate }: Pick<SettingsScreenProps, 'navigate'>) {
  // Read during render inside the observer, so a change of an observable color redraws the rows.
  // Reading it outside the component would freeze the first value.
  const { colors } = useStores().uiStore;
  // The issues come first and the mail rows after them, so that a user passes the ready answers
  // before writing. `navigate` is called from the press handler and not while rendering, hence the
  // arrow function around it.
  return (
    <>
      <Intro title="Is anything wrong?">
        We are dedicated to making the best fishing app you can put in your hand. Below are answers to the most common
        questions. Choose how we can help.
      </Intro>
      <Section title="Common Issues">
        {commonIssues.map(([text, icon, item]) => (
          <LinkRow key={item} text={text} icon={icon} tileColor={colors.vibrantGreen} onPress={() => navigate(item)} />
        ))}
      </Section>
      <MailRow text="My question isn't in the list" />
      <Intro title="Got other feedback or a suggestion?">
        Have something else to say? We definitely want to hear from you. Reach out and we'll talk.
      </Intro>
      <MailRow text="Contact us" />
    </>
  );
});

/**
 * `children` is typed as a string, so an introduction takes plain text and no nested elements. The
 * callers may still break it over several lines: JSX trims the indentation and joins the lines
 * with single spaces, which makes one string of them.
 */
const Intro = ({ title, children }: { title: string; children: string }) => (
  <View style={styles.intro}>
    <CardText role="heading" style={styles.title}>
      {title}
    </CardText>
    <CardText isQuiet style={styles.text}>
      {children}
    </CardText>
  </View>
);

/**
 * `text` changes the label alone. It isn't passed on to sendMail by this code, so the mail doesn't
 * learn here which of the two rows was pressed.
 */
const MailRow = observer(function MailRow({ text }: { text: string }) {
  // Taken from the store here instead of from a prop, so this row follows a change of an
  // observable color by itself, even if its parent isn't drawn again.
  const { colors } = useStores().uiStore;
  // The address is shown as the row's detail, so a user whose device opens no mail program can
  // still read it and write from elsewhere.
  return (
    <Section>
      {/* Not every device has a mail program that answers. */}
      <LinkRow
        text={text}
        detail={helpEmailAddress}
        icon={ImageAssets.mail}
        tileColor={colors.textQuinary}
        onPress={sendMail}
      />
    </Section>
  );
});

/**
 * These styles serve the introductions; the rows bring their own look. The gap of 10 separates
 * title and text, so neither needs a margin.
 */
const styles = StyleSheet.create({
  intro: { marginTop: 30, marginHorizontal: 32, gap: 10 },
  title: { fontSize: 22, fontWeight: '700', textAlign: 'center' },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
});
