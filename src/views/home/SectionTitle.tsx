import { HomeText } from './HomeText';

export const SectionTitle = ({ children }: { children: string }) => (
  <HomeText
    role="heading"
    aria-level={2}
    numberOfLines={1}
    style={{ marginBottom: 8, marginLeft: 2, textTransform: 'uppercase' }}
  >
    {children}
  </HomeText>
);
