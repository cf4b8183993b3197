import { Settings } from 'luxon';
import { Platform } from 'react-native';

// Outside the United States, iPhones don't say which part of a date is the day's name: Luxon would write "null". The
// English names it knows by itself.
if (Platform.OS === 'ios') Settings.defaultLocale = 'en-US';
