import { observer } from 'mobx-react-lite';
import { StyleSheet, type TextProps } from 'react-native';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { TextLink } from '@/theme/controls/TextLink';
import { CardText } from '@/views/shared/CardText';
import { sendMail } from '@/views/shared/sendMail';

const marked = /(\*\*.+?\*\*|\*.+?\*|\[.+?\])/;

interface Props extends TextProps {
  children: string;
  /** Of bold words; by default that of the text around them. */
  boldColor?: string;
}

/** A paragraph in which **bold** and *highlighted* words stand out, and [some] write to the help desk. */
export const MarkedText = observer(function MarkedText({ children, boldColor, style, ...props }: Props) {
  const { vibrantBlue, vibrantBlueAlphaTen } = useStores().uiStore.colors;

  const draw = (part: string, index: number) => {
    // Every second part is a marked one.
    if (index % 2 === 0) return part;
    const words = part.replaceAll(/^[*[]+|[*\]]+$/g, '');
    if (part.startsWith('[')) {
      return (
        <TextLink key={index} onPress={sendMail} style={[styles.bold, { color: vibrantBlue }]}>
          {words}
        </TextLink>
      );
    }
    const isBold = part.startsWith('**');
    const look = isBold
      ? [styles.bold, boldColor && { color: boldColor }]
      : [styles.highlighted, { color: vibrantBlue, backgroundColor: vibrantBlueAlphaTen }];
    return (
      <FixedText key={index} style={look}>
        {/* The end of a line would cut through the highlight's box. */}
        {isBold ? words : words.replaceAll(' ', '\u00a0')}
      </FixedText>
    );
  };

  return (
    <CardText isQuiet {...props} style={[styles.text, style]}>
      {children.split(marked).map(draw)}
    </CardText>
  );
});

const styles = StyleSheet.create({
  text: { fontSize: 16, lineHeight: 20 },
  bold: { fontWeight: '700' },
  highlighted: { paddingHorizontal: 5, paddingVertical: 2, borderRadius: 5, fontStyle: 'italic' },
});
