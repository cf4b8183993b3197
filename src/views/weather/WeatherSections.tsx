import { useDeferredValue } from 'react';
import { CloudCoverSection } from './sections/CloudCoverSection';
import { FeedingWindowsSection } from './sections/FeedingWindowsSection';
import { PressureSection } from './sections/PressureSection';
import { RainSection } from './sections/RainSection';
import { TemperatureSection } from './sections/TemperatureSection';
import { UvIndexSection } from './sections/UvIndexSection';
import { WindSection } from './sections/WindSection';

const sections = [
  FeedingWindowsSection,
  TemperatureSection,
  WindSection,
  PressureSection,
  RainSection,
  CloudCoverSection,
  UvIndexSection,
];
/** What a screen has room for is there at once, the rest a moment later. */
const firstSections = sections.slice(0, 2);

export const WeatherSections = () =>
  useDeferredValue(sections, firstSections).map((Section, index) => <Section key={index} />);
