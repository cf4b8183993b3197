/*
 * Wraps any content in a Section and pads it as running text; without a title, Section receives
 * undefined.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Section } from '@/views/shared/Section';

/** A card of running text. */
export const HelpCard = ({ title, children }: { title?: string; children: ReactNode }) => (
  <Section title={title}>
    <View style={styles.text}>{children}</View>
  </Section>
);

/**
 * The padding sits on the inner View, so it applies to the content and not to the section's title.
 */
const styles = StyleSheet.create({ text: { paddingVertical: 18, paddingHorizontal: 16 } });
