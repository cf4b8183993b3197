import { area, line } from './paint';
import { place, symbol } from './svg';

/** Signs that no icon set has, on a grid of 24. The app tints most of them. */
const stroke = (path: string) => line(path, '#fff', 2);

/** What is cut out of a mark shows the ground, whatever colour the app gives to the rest. */
const cutOut = (shape: string, hole: string) =>
  `<mask id="hole"><rect width="24" height="24" fill="#fff"/>${hole.replaceAll('#fff', '#000')}</mask>
  <g mask="url(#hole)">${shape}</g>`;

const texas = [
  'M6.3 1.6H8.7V3.8C10 4.6 12.4 4.7 14.3 4.7L14.4 6.9L15 8.5V10.6',
  'C13.4 11.4 11.6 12.6 11.2 14.6L11.6 17.2C9.8 16.8 9.2 15.9 8.8 14.6C7.8 12.6 6.4 11.9 5.2 13.6',
  'C3.8 13 3.6 11.4 1.6 9.1H6.3Z',
].join('');

export const signs: Record<string, string> = {
  // A wave that breaks.
  weatherIconWaveImpacts: stroke(
    'M2 19H22M2 15C5 15 5.5 5 13 5C17 5 19.5 7.5 20 10.5C18 8.5 14.5 8.5 14 11.5C13.7 13.7 15 15 18 15',
  ),
  weatherIconGrassPresent: stroke(
    'M6 21C2.5 16 8.5 12 5 6M12 21C8.5 15 15.5 10 12 3M18 21C14.5 16 20.5 12 17 6M3 21H21',
  ),
  // A staff in the water.
  weatherIconLakeLevel: stroke(
    'M9 14V3H15V14M12 6H15M12 10H15M2.5 18Q5 16 7.3 18T12 18T16.7 18T21.5 18M2.5 21.5Q5 19.5 7.3 21.5T12 21.5T16.7 21.5T21.5 21.5',
  ),
  stateTexas: place(1.7, 1.6, 1.28, line(texas, '#fff', 1.6)),
  googleEarth: stroke(
    'M12 3A9 9 0 1 0 12 21A9 9 0 1 0 12 3M3.6 9H20.4M3.6 15H20.4M12 3C8 8 8 16 12 21C16 16 16 8 12 3',
  ),

  // Water that rises and falls.
  tides: stroke(
    'M7 13V3M3.5 6.5L7 3L10.5 6.5M17 3V13M13.5 9.5L17 13L20.5 9.5M2.5 19.5Q5 17.5 7.3 19.5T12 19.5T16.7 19.5T21.5 19.5',
  ),

  // The tournament circuits and the magazines
  tavrel: cutOut(
    area('M12 1L22 6.5V17.5L12 23L2 17.5V6.5Z', '#c98f1e'),
    place(3.6, 3.6, 0.7, symbol('fish-hook', 12, 12, 24)),
  ),
  pelion: cutOut(
    area('M12 1A11 11 0 1 0 12 23A11 11 0 1 0 12 1Z', '#2f7fd6'),
    area('M3.5 15L9.5 6L13 11L15 8.5L20.5 15Z', '#fff') +
      line('M5.5 18.2Q8 16.7 10 18.2T14.5 18.2T18.5 18.2', '#fff', 1.5),
  ),
  quarro: cutOut(
    area('M12 1C15 3 18.5 3.8 22 3.8C22 13 20 19.5 12 23C4 19.5 2 13 2 3.8C5.5 3.8 9 3 12 1Z', '#d0392b'),
    place(4, 3.6, 0.66, symbol('fish', 12, 12, 24)),
  ),
  oakhollow: cutOut(
    area(
      'M12 1.5C15 1.5 17 3.3 17.3 5.5C20 5.7 22 7.7 22 10.3C22 13.3 19.7 15.3 17 15.3H14L15 22.5H9L10 15.3H7C4.3 15.3 2 13.3 2 10.3C2 7.7 4 5.7 6.7 5.5C7 3.3 9 1.5 12 1.5Z',
      '#4c9440',
    ),
    '<ellipse cx="12" cy="10.2" rx="2.4" ry="3.1" fill="#fff"/>',
  ),
  lumbrook: cutOut(
    area('M6 2H18A4 4 0 0 1 22 6V18A4 4 0 0 1 18 22H6A4 4 0 0 1 2 18V6A4 4 0 0 1 6 2Z', '#8a63d2'),
    area('M9.5 5.2L16 9.2L9.5 13.2Z', '#fff') + line('M5 17.5Q7.3 15.8 9.7 17.5T14.3 17.5T19 17.5', '#fff', 1.7),
  ),

  /** The sign-in provider's mark, in the colours that its rules ask for. */
  google: place(
    1,
    1,
    22 / 48,
    area(
      'M24 9.5c3.54 0 6.71 1.22 9.21 3.6l6.85-6.85C35.9 2.38 30.47 0 24 0 14.62 0 6.51 5.38 2.56 13.22l7.98 6.19C12.43 13.72 17.74 9.5 24 9.5z',
      '#ea4335',
    ) +
      area(
        'M46.98 24.55c0-1.57-.15-3.09-.38-4.55H24v9.02h12.94c-.58 2.96-2.26 5.48-4.78 7.18l7.73 6c4.51-4.18 7.09-10.36 7.09-17.65z',
        '#4285f4',
      ) +
      area(
        'M10.53 28.59c-.48-1.45-.76-2.99-.76-4.59s.27-3.14.76-4.59l-7.98-6.19C.92 16.46 0 20.12 0 24c0 3.88.92 7.54 2.56 10.78l7.97-6.19z',
        '#fbbc05',
      ) +
      area(
        'M24 48c6.48 0 11.93-2.13 15.89-5.81l-7.73-6c-2.15 1.45-4.92 2.3-8.16 2.3-6.26 0-11.57-4.22-13.47-9.91l-7.98 6.19C6.51 42.62 14.62 48 24 48z',
        '#34a853',
      ),
  ),

  /** Shows gestures. The fingertip is in the middle, an eighth below the top. */
  finger:
    area(
      'M10.5 13V4.5A1.5 1.5 0 0 1 13.5 4.5V9A1.5 1.5 0 0 1 16.5 9.5V10A1.5 1.5 0 0 1 19.5 10.5V11A1.5 1.5 0 0 1 22.5 11.5V16A6 6 0 0 1 16.5 22H14.5C12.5 22 10.8 21.2 9.7 19.5L6.2 13.5C5 11.5 7.5 10.2 9 11.5Z',
      '#fff',
    ) +
    place(2.5, 0, 1, symbol('hand-finger', 12, 12, 24, '#1b2027').replaceAll('stroke-width="2"', 'stroke-width="1.5"')),
};
