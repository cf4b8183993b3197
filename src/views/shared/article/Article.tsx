import { isValidElement, type ReactElement, type ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { getAppVersion } from '@/appVersion';
import { ImageAssets } from '@/theme/images';
import { PatternCardSample } from '@/views/home/patterns/PatternCardView';
import { SignInButton } from '@/views/shared/SignInButton';
import type { Block } from './blocks';
import { Clip } from './Clip';
import { Legend } from './Legend';
import { MarkedText } from './MarkedText';
import { Picture } from './Picture';
import { Bullets, LayoutText, Note, Subtitle, Terms, Title } from './texts';

/** What a page adds to its texts, such as a button with an action of its own, stands among the blocks as an element. */
export type Piece = Block | ReactElement;

/** A page of help or news, drawn from its blocks as wide as its place. */
export function Article({ blocks }: { blocks: readonly Piece[] }) {
  return (
    <View>
      {blocks.map((block, index) => (
        <View key={index} style={styles[spaceAbove(block, blocks[index - 1])]}>
          {draw(block)}
        </View>
      ))}
    </View>
  );
}

const has = (block: Piece, key: string) => typeof block === 'object' && key in block;

function spaceAbove(block: Piece, previous: Piece | undefined) {
  if (!previous) return 'first';
  if (has(block, 'title')) return 'section';
  return has(block, 'subtitle') && !has(previous, 'title') ? 'topic' : 'next';
}

function draw(block: Piece): ReactNode {
  if (isValidElement(block)) return block;
  if (typeof block === 'string') return <MarkedText>{block}</MarkedText>;
  if ('onPhone' in block) return <LayoutText {...block} />;
  if ('title' in block) return <Title>{block.title}</Title>;
  if ('subtitle' in block) return <Subtitle>{block.subtitle}</Subtitle>;
  if ('bullets' in block) return <Bullets texts={block.bullets} />;
  if ('terms' in block) return <Terms terms={block.terms} />;
  if ('note' in block) return <Note {...block} />;
  if ('legend' in block) return <Legend {...block} />;
  if ('picture' in block) return <Picture {...block} />;
  if ('clip' in block) return <Clip {...block} />;
  const Special = specialViews[block.view];
  return <Special />;
}

const specialViews = {
  version: () => <MarkedText>{getAppVersion()}</MarkedText>,
  patternCard: PatternCardSample,
  seal: () => <Image source={ImageAssets.backedBy} resizeMode="contain" style={styles.seal} />,
  signIn: () => <SignInButton triggerSource="updates" />,
  releaseWarning: () => (
    <Note
      kind="warning"
      note="**WARNING!** Water release schedules can change without notice due to unanticipated weather changes or power system requirements. Large amounts of water could be discharged at any time. Use caution! Obey all posted safety regulations and precautions!"
    />
  ),
};

const styles = StyleSheet.create({
  first: {},
  section: { marginTop: 24 },
  topic: { marginTop: 20 },
  next: { marginTop: 10 },
  seal: { width: 140, height: 97, marginTop: 10, alignSelf: 'center', transform: [{ rotate: '10deg' }] },
});
