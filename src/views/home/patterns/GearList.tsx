import { StyleSheet, View } from 'react-native';
import type { BaitGear } from '@/patterns/BaitEntry';
import { CardText } from '@/views/shared/CardText';
import { DetailRow } from './DetailSection';

const pounds = (value: number | string | undefined) => (value ? Math.round(Number(value)) : '--');

/** What the angler needs for a bait, as the databases tell it. */
const gearFor = (bait: BaitGear | undefined) =>
  [
    {
      title: 'Rod',
      rows: [
        ['Type', bait?.rodType],
        ['Length', `${bait?.rodLengthMin ?? ''} - ${bait?.rodLengthMax ?? ''}`],
        ['Action', bait?.rodAction],
        ['Power', bait?.rodPower],
      ],
    },
    { title: 'Reel', rows: [['Gear Ratio', bait?.gearRatio]] },
    {
      title: 'Line',
      rows: [
        ['Type', bait?.lineType],
        ['Test', `${pounds(bait?.lineTestMin)} - ${pounds(bait?.lineTestMax)} lbs`],
      ],
    },
  ] satisfies { title: string; rows: [label: string, value?: string | number][] }[];

/** Rod, reel and line for a bait. */
export const GearList = ({ bait }: { bait: BaitGear | undefined }) =>
  gearFor(bait).map(({ title, rows }) => (
    <View key={title} style={styles.gear}>
      <CardText role="heading" aria-level={3} style={styles.caption}>
        {title}
      </CardText>
      {rows.map(([label, value], index) => (
        <DetailRow key={label} label={label} value={value} isLast={index === rows.length - 1} />
      ))}
    </View>
  ));

const styles = StyleSheet.create({
  gear: { marginTop: 18 },
  caption: { fontSize: 12, lineHeight: 15, fontWeight: '700', letterSpacing: 0.5, textTransform: 'uppercase' },
});
