import { HomeText } from './HomeText';

export const SectionTitle = ({ children }: { children: string }) => (
  <HomeText role="heading" style={{ marginBottom: 8, marginLeft: 2, textTransform: 'uppercase' }}>
    {children}
  </HomeText>
);
