/**
 * Every colour of the app, by the names that views use. As a rule "AlphaTen" is the same colour at 10 % opacity.
 * Colours that are blended or get an alpha appended ("#0a84ff" + "40") must keep their six digits.
 */

/** The same in both themes. */
export const commonColors = {
  transparent: 'rgba(0,0,0,0)',
  black: '#000000',
  white: '#FFFFFF',
  whiteAlphaSeventy: 'rgba(255,255,255,0.7)',
  whiteAlphaThirty: 'rgba(255,255,255,0.3)',
  offWhite: '#d8d8d8',
  burntRed: '#FF3B30', // deleting
  burntRedAlphaTen: 'rgba(255,59,48,0.1)',
  labelBg: '#00cdcd', // the "new" badge
  labelText: '#304653', // the "new" badge

  // The lake section with the most patterns takes One, the next Two; the ninth and all later ones take Nine.
  tournamentPatternsDensityOne: '#027afd',
  tournamentPatternsDensityTwo: '#3180d6',
  tournamentPatternsDensityThree: '#5f85ae',
  tournamentPatternsDensityFour: '#8896b2',
  tournamentPatternsDensityFive: '#95a0b6',
  tournamentPatternsDensitySix: '#a1aabb',
  tournamentPatternsDensitySeven: '#a1aabb',
  tournamentPatternsDensityEight: '#a1aabb',
  tournamentPatternsDensityNine: '#a1aabb',

  // Bait swatches. Numbered entries are the stops of one gradient, in order.
  chartreuse: '#b4f445',
  red: '#991e15',
  merthiolate: '#f05125',
  yellow: '#f4f427',
  chartreuseBlackBackOne: '#22201f',
  chartreuseBlackBackTwo: '#799d00',
  chartreuseBlackBackThree: '#b2f22c',
  chartreuseBlueBackOne: '#12a8c5',
  chartreuseBlueBackTwo: '#a7ef34',
  chartreuseBlueBackThree: '#bee849',
  pearlOne: '#dfded6',
  pearlTwo: '#ffffff',
  pearlThree: '#e8e2d5',
  chromeOne: '#3e3e3e',
  chromeTwo: '#fafcff',
  chromeThree: '#bdc5c7',
  chromeFour: '#aeaeae',
  chromeFive: '#d8d8d8',
  boneOne: '#ded1bf',
  boneTwo: '#e8dec5',
  boneThree: '#ad9f7d',
  matteShadOne: '#5f5a55',
  matteShadTwo: '#eee1c5',
  matteShadThree: '#cad5d6',
  matteShadFour: '#e9eadd',

  // Tags that tell the mood of the bass.
  bassMoodFeeding: '#FF244C',
  bassMoodFeedingText: '#fff',
  bassMoodAmbush: '#E5760E',
  bassMoodAmbushText: '#fff',
  bassMoodRoaming: '#DDDF66',
  bassMoodRoamingText: '#1b1b0d',
  bassMoodInactive: '#BEC1CC',
  bassMoodInactiveText: '#222225',
};

/** Dark, then light. */
const themeColors = {
  // Accents and states
  vibrantBlue: ['#0a84ff', '#0079ff'],
  vibrantBlueText: ['#83a6ff', '#005ec7'],
  vibrantBlueAlphaTen: ['rgba(10,132,255,0.1)', 'rgba(0,121,255,0.1)'],
  vibrantBlueAlphaFifteen: ['rgba(10,132,255,0.15)', 'rgba(0,121,255,0.15)'],
  vibrantBlueAlphaFifty: ['rgba(10,132,255,0.5)', 'rgba(0,121,255,0.5)'],
  vibrantPurple: ['#5142FF', '#5142FF'],
  vibrantTeal: ['#499aad', '#1B869D'],
  vibrantPink: ['#ff375f', '#ff2d55'],
  vibrantRed: ['#be2f35', '#be2f35'],
  vibrantRedAlphaTen: ['rgba(190,47,53,0.1)', 'rgba(190,47,53,0.1)'],
  vibrantGreen: ['#30d158', '#34c759'],
  toggleGreenText: ['#30d158', '#00a429'],
  lemonadeFeedback: ['#F0F829', 'rgb(36, 37, 5)'],
  lemonadeAlphaFifty: ['rgba(240,248,41,0.5)', 'rgba(71, 73, 12, 0.5)'],
  lemonadeAlphaTwenty: ['rgba(240,248,41,0.2)', 'rgba(240,248,41,0.2)'],
  positive: ['#4CBB78', '#3a8f5c'], // a rising lake level
  negative: ['#da3427', '#ad2218'], // a falling one
  warning: ['#da3427', '#ad2218'], // old data, too
  facebook: ['#3b5998', '#3b5998'],
  midnight: ['#000', '#28262d'],
  messageInfoBackground: ['#2c3646', '#D1E4FC'],
  messageInfoText: ['#a5bade', '#183F80'],
  messageWarningBackground: ['#605c4f', '#FDF3D1'],
  messageWarningText: ['#d5cdad', '#806520'],

  // Text
  textPrimary: ['#E1E1E1', '#111317'],
  textPrimaryAlphaTen: ['rgba(225,225,225,0.1)', 'rgba(17,19,23,0.1)'],
  textPrimaryAlphaTwenty: ['rgba(225,225,225,0.2)', 'rgba(17,19,23,0.2)'],
  textPrimaryAlphaZero: ['rgba(225,225,225,0)', 'rgba(17,19,23,0)'],
  textSecondary: ['#9FA6B3', '#4D4F53'],
  textTertiary: ['#5F636A', '#5F636A'],
  textQuaternary: ['#8E95A1', '#8E95A1'],
  textQuaternaryAlphaTwo: ['rgba(142,149,161,0.2)', 'rgba(142,149,161,0.2)'],
  textQuinary: ['#626770', '#8E95A1'],

  // Surfaces
  panelPrimary: ['#111317', '#FFFFFF'],
  panelHeader: ['#1E2128', '#FFFFFF'],
  panelSecondary: ['#1E2128', '#ECF0F4'],
  panelTertiary: ['#383D49', '#BCBCBD'],
  panelQuaternary: ['#2a2e37', '#ECF0F4'],
  panelSeptenary: ['#1E2128', '#FFFFFF'],
  panelNonary: ['#383D49', '#8E95A1'],
  panelSettings: ['#111317', '#ECF0F4'],
  settingsDividers: ['rgba(225,225,225,0.1)', 'rgba(17,19,23,0.15)'],
  onboardingOverlay: ['rgba(255,255,255,0.2)', 'rgba(0,0,0,0.5)'],
  overlayAlphaNinety: ['rgba(17,19,23,0.9)', 'rgba(255,255,255,0.9)'],
  dropShadowAlphaTwenty: ['rgba(0,0,0,0.2)', 'rgba(63,102,120,0.2)'],
  dropShadowAlphaFifty: ['rgba(0,0,0,0.5)', 'rgba(63,102,120,0.5)'],
  dayPickerOverlayAlphaFourty: ['rgba(0,0,0,0.4)', 'rgba(255,255,255,0.4)'],
  land: ['#262520', '#ebe3d3'],
  landAlphaNinety: ['rgba(38,37,32,0.9)', 'rgba(235,227,211, 0.9)'],
  waterOne: ['#98B8DF', '#053B7C'],
  panelHeaderAlt: ['#111317', '#FFFFFF'],
  panelHeaderUpdate: ['#1E2128', '#FFFFFF'],
  panelHeaderAlphaZero: ['rgba(30,33,40,0)', 'rgba(255,255,255,0)'],
  panelPrimaryAlphaEighty: ['rgba(17,19,23,0.8)', 'rgba(255,255,255,0.8)'],
  panelPrimaryAlphaZero: ['rgba(17,19,23,0)', 'rgba(255,255,255,0)'],
  panelSecondaryAlphaZero: ['rgba(30,33,40,0)', 'rgba(236,240,244,0)'],
  panelSeptenaryAlphaZero: ['rgba(30,33,40,0)', 'rgba(255,255,255,0)'],
  panelSettingsAlphaZero: ['rgba(17,19,23,0)', 'rgba(236,240,244,0)'],
  panelQuinary: ['#111317', '#DCE3EB'],
  panelDecenary: ['#111317', '#ECF0F4'],

  // Single controls and screens
  collabsibleBox: ['#263F4A', '#FFFFFF'],
  inputWithinSection: ['#111317', '#ECF0F4'],
  segmentedControlBg: ['#0E0F12', '#E1E1E1'],
  landAlphaZero: ['rgba(38,37,32,0)', 'rgba(235,227,211,0)'],
  updateImage: ['#383D49', '#ECF0F4'], // release notes
  updateCaption: ['#383D49', '#ECF0F4'], // release notes
  pullToRefresh: ['#9FA6B3', '#BDC2C6'],
  pullToRefreshBaitsTablet: ['#383D49', '#8E95A1'],
  overlay: ['rgba(17,19,23,0.8)', 'rgba(17,19,23,0.6)'],
  tooltipShadow: ['rgba(0,0,0,0)', 'rgba(0,0,0,0.3)'],
  tooltipFocusRingShadow: ['rgba(0,0,0,0.28)', 'rgba(0,0,0,0)'],
  sliderUnavailable: ['rgba(0,0,0,0.5)', 'rgba(255,255,255,0.55)'], // where the time bar has no pictures
  mapbox: ['rgba(255,255,255,0.3)', 'rgba(17,19,23,0.3)'], // the map's logo over the simple basemap
  cardCircle: ['rgba(17,19,23,0.2)', 'rgba(255,255,255,0.2)'],
  patternEffectivenessBg: ['rgba(17,19,23,0.7)', 'rgba(17,19,23,0.7)'],
  patternSectionLabelBg: ['rgba(17,19,23,0.3)', 'rgba(255,255,255,0.5)'],
  patternSectionContentBg: ['rgba(17,19,23,0.2)', 'rgba(255,255,255,0.3)'],
  skyGradientCard: ['#203549', '#c3d7e9'], // the handle area of pattern sheets
  coverIconLines: ['#111317', '#111317'],
  coverIconFill: ['#E1E1E1', '#ffffff'],

  // One colour for each water clarity
  cardBgHomeClear: ['#4a7eb3', '#b9e2ff'],
  cardBgHomeStained: ['#5d766e', '#c6dccf'],
  cardBgHomeDirty: ['#655d4d', '#e7dcbb'],
  mainWaterWaveBgClear: ['#224973', '#89b2d2'],
  mainWaterWaveBgStained: ['#4c6256', '#90a89a'],
  mainWaterWaveBgDirty: ['#4a4338', '#aea891'],
  waterClarityBlockClear: ['#6ea9e7', '#6ea9e7'],
  waterClarityBlockStained: ['#89ab9e', '#89ab9e'],
  waterClarityBlockDirty: ['#9a8a6f', '#9a8a6f'],
  waterClarityBlockClearAlphaTen: ['rgba(10,132,255,0.1)', 'rgba(0,121,255,0.1)'],
  waterClarityBlockStainedAlphaTen: ['rgba(125,142,139,0.1)', 'rgba(125,142,139,0.1)'],
  waterClarityBlockDirtyAlphaTen: ['rgba(112,107,98,0.1)', 'rgba(112,107,98,0.1)'],
  waterClarityButtonBgClear: ['#6ea9e7', '#b9e2ff'],
  waterClarityButtonBgStained: ['#89ab9e', '#c6dccf'],
  waterClarityButtonBgDirty: ['#9a8a6f', '#e7dcbb'],
  waterClarityNumberClear: ['#0e1116', '#0e1116'],
  waterClarityNumberStained: ['#1a1e1e', '#1a1e1e'],
  waterClarityNumberDirty: ['#171310', '#171310'],
  waterClarityNumberBgClear: ['rgba(23,27,35,0.7)', '#588cc2'],
  waterClarityNumberBgStained: ['rgba(26,30,30,0.7)', '#6f8c81'],
  waterClarityNumberBgDirty: ['rgba(23,19,16,0.7)', '#85775f'],

  // Day, night, sun and moon
  dayBg: ['#1E2128', '#fff'],
  day: ['#6b6a00', '#eac80c'],
  dayLabel: ['#8e8d2f', '#504a29'],
  dayLabelAlphaZero: ['rgba(142,141,47,0)', 'rgba(80,74,41,0)'],
  night: ['#525c6f', '#acb1bb'],
  nightBg: ['#13161d', '#dee6ee'],
  nightBgAlphaThirty: ['rgba(19,22,29,0.3)', 'rgba(222,230,238,0.3)'],
  nightBgMapTimeline: ['#090b0e', '#a9b4bf'],
  nightBgMapTimelineAlphaThirty: ['rgba(9,11,14,0.3)', 'rgba(169,180,191,0.3)'],
  moonSurface: ['#c9cad6', '#fff'],
  moonShadow: ['#3a3b46', '#84879d'],

  // Feeding windows and weather measures
  majorFeedingWindow: ['#3c3b8b', '#b3b1ff'],
  minorFeedingWindow: ['#23517d', '#9bc8f2'],
  majorFeedingWindowSelected: ['#6763ff', '#6763ff'],
  minorFeedingWindowSelected: ['#3690e4', '#3690e4'],
  majorFeedingWindowText: ['#9587ff', '#5551ec'],
  minorFeedingWindowText: ['#59afff', '#297cca'],
  rain: ['#4AA9EE', '#1D60A9'],
  water: ['#669ebb', '#49687C'],
  pressure: ['#97A182', '#727D59'],
  pressureFalling: ['#4250b6', '#4b59cb'],
  pressureSteady: ['#9FA6B3', '#4D4F53'],
  pressureRising: ['#ad4f43', '#c65c4e'],
  windBarSustained: ['#e4ecf5', '#0B1827'],
  windBarSustainedSelected: ['#0A7FFF', '#0A7FFF'],
  windBarSustainedHistory: ['#6e7279', '#929292'],
  windBarGust: ['#778AA0', '#778AA0'],
  windBarGustSelected: ['#86C0FF', '#86C0FF'],
  windBarGustHistory: ['#444b57', '#bbb'],
  simpleTimelineBarFuture: ['#e4ecf5', '#0B1827'],
  simpleTimelineBarHistory: ['#6e7279', '#929292'],
  timelineSegmentedControlBg: ['rgba(17,19,23,0.7)', 'rgba(255,255,255,0.7)'],
  tideChartWater: ['#2D445A', '#BFDDFF'],
  tideChartWaterAlphaEighty: ['rgba(45,68,90,0.8)', 'rgba(191,221,255,0.8)'],
};

/** Dark, then light, then over satellite pictures. */
const mapColors = {
  waterBlankMap: ['#181a20', '#D9D0B0', '#181a20'], // water without layer data
  waterClarityClear: ['#75abed', '#75abed', '#8abcf4'],
  waterClarityStained: ['#678a51', '#678a51', '#73a64f'],
  waterClarityDirty: ['#845546', '#845546', '#a56149'],
  waveImpactsCalm: ['#158879', '#006e69', '#19929d'],
  waveImpactsLow: ['#8b5b3e', '#988a81', '#8b5b3e'],
  waveImpactsMedium: ['#ff9600', '#df6c00', '#ff9600'],
  waveImpactsHigh: ['#ff0000', '#e40000', '#ff0000'],

  // Inflow streams, from the weakest to the strongest flow
  waterInflowOne: ['#2b00fd', '#2b00fd', '#3737fd'],
  waterInflowTwo: ['#5905e1', '#5905e1', '#772bf1'],
  waterInflowThree: ['#880ac5', '#880ac5', '#9a42c4'],
  waterInflowFour: ['#b60fa9', '#b60fa9', '#b60fa9'],
  waterInflowFive: ['#e4148d', '#e4148d', '#e4148d'],

  // Dams, by the number of generators that run; Four also stands for more
  generationReleasesZero: ['#818181', '#818181', '#818181'],
  generationReleasesOne: ['#6C8AAC', '#6C8AAC', '#6C8AAC'],
  generationReleasesTwo: ['#569CE8', '#569CE8', '#569CE8'],
  generationReleasesThree: ['#0A7FFF', '#0A7FFF', '#0A7FFF'],
  generationReleasesFour: ['#0D45EC', '#0D45EC', '#0D45EC'],

  filteredFlow: ['#1c1b18', '#D9D2BB', '#1c1b18'], // streams below the flow filter
  inflowPointOutline: ['black', 'white', 'black'],
  lakeLabel: ['#81b8f0', '#00172d', '#99c4f0'],
  lakeLabelHalo: ['black', 'white', 'black'],

  // Lakes with and without data for the chosen layer
  lakeWithMap: ['#284465', '#a1c1db', '#173b5f'],
  lakeWithMapOutline: ['#000', '#0d243b', '#000'],
  lakeWithoutMap: ['#444', '#bbb', '#444'],
  lakeWithoutMapOutline: ['#111', '#999', '#111'],

  reservoir: ['#284465', '#a1c1db', '#173b5f'],
  reservoirSearch: ['#183a5c', '#99b1c6', '#4096df'], // lakes on the onboarding map

  // Hydrography
  streamOrRiver: ['#303e4e', '#abbece', '#32485f'],
  inundationArea: ['#1c1b18', 'rgba(147, 179, 243,0.1)', '#1c1b18'],
  canalOrDitch: ['#1c1b18', '#D9D2BB', '#1c1b18'],
  damOrWeir: ['#666666', '#888888', '#666666'],
  swampOrMarsh: ['#272e25', '#cbdfc8', '#272e25'],
  levee: ['#1c1b18', '#D9D2BB', '#1c1b18'],
  estuary: ['#262520', '#E5DEC6', '#262520'],
  seaOrOcean: ['#284465', '#a1c1db', '#173b5f'],
  bayOrInlet: ['#284465', '#a1c1db', '#173b5f'],
  foreshore: ['#262520', '#E5DEC6', '#262520'],
};

type Ramp = readonly string[];

function column<Name extends string>(table: Record<Name, Ramp>, index: number) {
  const entries = Object.entries<Ramp>(table).map(([name, colors]) => [name, colors[index]]);
  return Object.fromEntries(entries) as Readonly<Record<Name, string>>;
}

/** Streamflow from the weakest to the strongest; `internalLine` is the dashed line inside each stream. */
interface StreamflowColors {
  line: Ramp;
  outline: Ramp;
  graph: Ramp;
  legend: Ramp;
  internalLine: string;
}

const mapPalette = (index: number, flowForecastAbsolute: Readonly<StreamflowColors>) => ({
  ...column(mapColors, index),
  flowForecast: { internalLine: flowForecastAbsolute.internalLine },
  flowForecastAbsolute,
});

/** From the highest to the lowest tide. */
// prettier-ignore
const tideAreas: Ramp = [
  '#00f3ff', '#56a6aa', '#738b8d', '#808080', '#8a8a8a', '#959595', '#9f9f9f', '#a9a9a9', '#b4b4b4', '#bebebe',
  '#b5b5b5', '#acacac', '#a3a3a3', '#9b9b9b', '#929292', '#898989', '#808080', '#916f6f', '#aa5656', '#ff0000',
];
const tideLegend: Ramp = ['#00f3ff', '#56a6aa', '#738b8d', '#808080', '#bebebe', '#916f6f', '#aa5656', '#ff0000'];
/** The graph starts at the lowest tide. */
const tides = { areas: tideAreas, legend: tideLegend, graph: [...tideAreas].reverse() as Ramp };

const darkStreamflow: Ramp = ['#65797f', '#0084aa', '#00c791', '#00ff8a', '#a8ff00', '#ffa500'];
const lightStreamflow: Ramp = ['#a8d2de', '#00bcf1', '#00c791', '#00eb7f', '#98e600', '#ffa500'];
const satelliteStreamflow: Ramp = ['#95b3bc', '#00bcf1', '#00c791', '#00ff8a', '#a8ff00', '#ffa500'];

export const darkColors = {
  ...column(themeColors, 0),
  map: {
    ...mapPalette(0, {
      line: darkStreamflow,
      outline: ['#032730', '#002c39', '#003728', '#003d21', '#223400', '#331a00'],
      graph: darkStreamflow,
      legend: darkStreamflow,
      internalLine: '#ffffff44',
    }),
    tides,
  },
};

export const lightColors: typeof darkColors = {
  ...column(themeColors, 1),
  map: {
    ...mapPalette(1, {
      line: ['#a8d2de', '#00bcf1', '#00c791', '#00ff8a', '#a8ff00', '#efba19'],
      outline: ['#495b61', '#00485c', '#004e39', '#005c32', '#3f6000', '#7f5200'],
      graph: lightStreamflow,
      legend: lightStreamflow,
      internalLine: '#00000066',
    }),
    tides,
  },
};

/** For maps over satellite pictures, whatever the theme. Tide legend and graph follow the theme instead. */
export const satelliteColors = {
  map: {
    ...mapPalette(2, {
      line: satelliteStreamflow,
      outline: ['#001820', '#00232d', '#001b14', '#001e10', '#111a00', '#1a0f00'],
      graph: darkStreamflow,
      legend: satelliteStreamflow,
      internalLine: '#ffffff88',
    }),
    tides: { areas: tideAreas },
  },
};

export type Colors = Readonly<typeof commonColors & typeof darkColors>;
export type MapColors = Readonly<(typeof satelliteColors)['map']>;
