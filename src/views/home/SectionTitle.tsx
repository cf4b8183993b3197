import { CardText } from '@/views/shared/CardText';

export const SectionTitle = ({ children }: { children: string }) => (
  <CardText
    isQuiet
    role="heading"
    aria-level={2}
    numberOfLines={1}
    style={{ marginBottom: 8, marginLeft: 2, textTransform: 'uppercase' }}
  >
    {children}
  </CardText>
);
