/*
 * Holds the scripts of three sets of clips as plain data: a short clip for each feature of the
 * tour, captioned clips for the release notes by version, and longer captioned tutorials with a
 * poster scene. Small helpers build scenes and acts, and the lists string these together.
 * Phone.film plays a list in order, so a tap, slide or scroll works on whatever the acts before it
 * left on the screen. The texts in taps and slides are names that Phone looks up in the running
 * app, so they have to change along with the app's labels.
 */
import type { MapType } from '@/stores/mapLayers';
import { MapSubPanel, Panels } from '@/stores/panels';
import { Route } from '@/stores/ui/vocabulary';
import type { Act } from './Phone';
import { tournamentSwitch, type Scene } from './scenes';

/**
 * The length is set by hand and not summed up from the acts, so whoever changes an act's time has
 * to check the seconds as well.
 */
export interface Clip {
  /**
   * Filmed at 15 frames a second. Acts that run longer are cut off, shorter ones are followed by a
   * still end. The tour's weather clip has 6 seconds, so 90 frames: its acts make 8 for the first
   * hold, 39 for the slide, 8 for the pause and 39 for the way back, 94 in all, and the last 4 are
   * dropped. Loading a scene takes no frames.
   */
  seconds: number;
  /**
   * The first act has to be a scene: it sets up the app and stops the page's clock, which from
   * then on only moves from frame to frame. A later scene in the same list sets up the app anew.
   */
  acts: readonly Act[];
  /**
   * Slides go by shares of a slider's width and so fit any window. Scrolls don't: their finger
   * stays 195 points from the left, and a tap on a place is in fixed points too.
   */
  isLandscape?: boolean;
}

/**
 * What `more` holds wins over the tab and layer, as it's spread last. Each call makes a new
 * object, and Phone.still tells scenes apart by identity, so two calls with the same values count
 * as two scenes.
 */
const map = (layer: MapType, more: Partial<Scene> = {}): Scene => ({ tab: Route.Map, layer, ...more });
/**
 * With a panel, Phone waits for a dialog before it goes on. To pass only `more`, give undefined
 * for the panel, as the back-cast clip does.
 */
const home = (panel?: Panels, more: Partial<Scene> = {}): Scene => ({ tab: Route.Home, panel, ...more });
/**
 * The 2.15 clip also taps "Generation releases" on this lake's map, so the lake must offer that
 * button there: a tap that finds nothing waits for two minutes and then fails.
 */
const dams = { lakeId: 17 };
/**
 * For the Tides layer in the tour and in 2.11; the 2.13 clip names another lake itself.
 */
const tidal = { lakeId: 38 };
/** Its best area, its patterns and its baits change in the evening. */
const moving = { lakeId: 8 };
/**
 * The bait tutorial comes back to this scene several times. Showing it again also scrolls
 * everything to the top, which undoes the long scrolls through a bait's details.
 */
const baits: Scene = { tab: Route.Baits, ...moving };

/** What fingers slide on, by the names that screen readers say. */
const mapTime = 'Time on the map';
/**
 * Water Clarity and Recent Satellite are slid by this one, through slideBack, the other timelines
 * on the map by mapTime.
 */
const mapDate = 'Date of the map';
/**
 * Slider names match by a part, whatever the case, which is why "Generators at" is enough
 * elsewhere. Phone takes the first match that a finger can reach and fails if there is none.
 */
const weatherTime = 'Time of the weather';

/** A finger goes there and back again, so that a clip can begin anew without a jump. */
const slide = (slide: string, seconds = 2.5, from = 0.75, to = 0.15): Act[] => [
  { slide, from, to, seconds },
  { hold: 0.5 },
  { slide, from: to, to: from, seconds },
];
/** The newest map is at the right end. */
const slideBack = (seconds?: number) => slide(mapDate, seconds, 0.97, 0.3);
/**
 * The finger starts half the way below the middle of the app's free room and ends half the way
 * above it. On the tour's phone, 842 points high with 340 kept free below, the middle is at 251,
 * so 300 points run from 401 to 101. The finger has to stay on the app, so a longer way takes
 * several scrolls.
 */
const scroll = (points: number, seconds = 2): Act => ({ scroll: points, seconds });
/**
 * The hold repeats a single picture while the clock stands, so nothing in the app moves; use a
 * wait where it should go on. Without a caption the one before stays.
 */
const at = (scene: Scene, hold = 0.5, caption?: string): Act => ({ scene, hold, caption });
/**
 * The click itself takes no frame and shows no finger. The wait then moves the clock on frame by
 * frame, so that the app can react: 1.5 seconds give 23 frames. Buttons and switches match by a
 * part of their name, other text only as a whole.
 */
const press = (tap: string, wait = 1.5, caption?: string): Act => ({ tap, wait, caption });
/**
 * Once the wait is over, filming fails if no dialog is open, so the wait has to be long enough for
 * the sheet to appear. A clip that ends within the wait never gets to this check.
 */
const open = (tap: string, wait: number): Act => ({ tap, wait, opensSheet: true });
/**
 * Only the first act gets the caption, since it stands until another one replaces it. That act is
 * copied, not changed. Around a slide, for instance, the way there carries the text, and the pause
 * and the way back keep it. Without any acts the caption is lost.
 */
const say = (caption: string, ...acts: Act[]): Act[] => acts.map((act, index) => (index ? act : { ...act, caption }));

/** Each feature at work, by the name of its file: a few seconds for the tour, which repeats them. */
const features = {
  weather: [at({ tab: Route.Weather }), ...slide(weatherTime)],
  'wave-impacts': [at(map('Wave Impacts')), ...slide(mapTime)],
  'water-clarity': [at(map('Water Clarity')), ...slideBack()],
  'water-inflows': [at(map('Water Inflows')), ...slide('Least inflow to show', 2.5, 0.03, 0.6)],
  streamflow: [at(map('Streamflow')), ...slide(mapTime)],
  tides: [at(map('Tides', tidal)), ...slide(mapTime)],
  'tournament-patterns': [
    at(map('Tournament Patterns', moving), 1),
    press('Sunset', 1.2),
    open('Winter', 1),
    press('Spawn', 1.4),
    press('Summer', 1.4),
  ],
  'best-areas': [
    at(map('Wave Impacts', { ...moving, subPanel: MapSubPanel.LayerOptions }), 1),
    press('Best Areas', 0.8),
    press('Close', 1.2),
    open('Pattern options', 1),
    press('Pre-Spawn', 1),
    press('Close', 1),
    // On the blue area.
    { tap: [107, 279], wait: 2.5, opensSheet: true },
  ],
  'bait-tool': [at({ tab: Route.Baits }), press('Clear'), press('Dirty'), press('Stained')],
  'generation-releases': [at(home(Panels.GENERATION_RELEASES, dams)), ...slide('Generators at')],
  'outflow-history': [at(home(Panels.CURRENT_FLOW_CHART)), ...slide('Outflow History')],
  'lake-level': [at(home(Panels.LAKE_LEVEL_CHART)), ...slide('Lake Level')],
  'bait-library': [
    at({ tab: Route.Settings, settings: 'BaitLibrary' }, 1),
    press('Buzzbait', 1),
    scroll(300, 1),
    scroll(300, 1),
    { wait: 2 },
  ],
  'tournament-mode': [
    at({ tab: Route.Settings, settings: 'TournamentMode' }, 1),
    press(tournamentSwitch, 2),
    at({ tab: Route.Baits, isTournament: true }, 3),
  ],
  'back-cast': [
    at(home(), 1.5),
    at(home(Panels.BACK_CAST_DATE_PICKER), 1.5),
    at(home(undefined, { backCast: 30 }), 2.5),
  ],
  'recent-satellite': [at(map('Recent Satellite')), ...slideBack()],
} satisfies Record<string, readonly Act[]>;

/**
 * The best-areas acts make 132 frames, which fit into the 135 of 9 seconds. With 6 seconds the
 * clip would end after 90, just before the finger taps the blue area.
 */
export const tourClips: Record<string, Clip> = Object.fromEntries(
  Object.entries(features).map(([name, acts]) => [name, { seconds: name === 'best-areas' ? 9 : 6, acts }]),
);

/** The clips of the release notes, by version. Their length stands in the text before them. */
export const updateClips: Record<string, Clip> = {
  '2.16': {
    seconds: 12,
    acts: [
      ...say(
        'Turn it on under Settings, Tournament Mode',
        at({ tab: Route.Settings, settings: 'TournamentMode' }, 2.5),
        press(tournamentSwitch, 2.5),
      ),
      ...say(
        'The Bait Tool, Best Areas and Proven Patterns are hidden',
        at({ tab: Route.Baits, isTournament: true }, 7),
      ),
    ],
  },
  '2.15': {
    seconds: 14,
    acts: [
      ...say('All dams around your lake', at(home(Panels.GENERATION_RELEASES, dams), 3)),
      ...say('Slide to see what comes next', ...slide('Generators at')),
      ...say(
        'On the map, the schedules are one tap away',
        at(map('Wave Impacts', dams), 2),
        open('Generation releases', 3.5),
      ),
    ],
  },
  '2.13': {
    seconds: 12,
    acts: say('Drag the timeline and follow the tide', at(map('Tides', { lakeId: 39 }), 2), ...slide(mapTime, 4)),
  },
  '2.12': {
    seconds: 12,
    acts: say('Nine days of wind on one timeline', at(map('Wave Impacts'), 2), ...slide(mapTime, 4, 0.75, 0.05)),
  },
  '2.11': {
    seconds: 12,
    acts: say('Red water is low, blue water is high', at(map('Tides', tidal), 2), ...slide(mapTime, 4)),
  },
  '2.10': {
    seconds: 12,
    acts: say('The forecast of every stream', at(map('Streamflow'), 2), ...slide(mapTime, 4)),
  },
  '2.9': {
    seconds: 12,
    acts: say(
      'Waves, the banks that they hit, and calm water',
      at(map('Wave Impacts', { lakeId: 8 }), 2),
      ...slide(mapTime, 4),
    ),
  },
  '2.5': {
    seconds: 12,
    acts: [
      ...say(
        'In the settings, tap Find Waterbody On a Map',
        at({ tab: Route.Settings }, 1.5),
        press('Find Waterbody On a Map', 1),
      ),
      ...say('Put the cross on it', press('Show where I am', 3)),
      ...say('Give it a name', press('GO', 2), press('Next', 0.8)),
      ...say('Now it has weather, waves and baits', press('Pond', 0.7), press('Done', 3)),
    ],
  },
  '2.4': {
    seconds: 12,
    acts: say('Slide back through the last 30 days', at(map('Water Clarity'), 2), ...slideBack(4)),
  },
  '2.3': {
    seconds: 12,
    acts: say(
      'Slide any chart, and the others follow',
      at({ tab: Route.Weather }, 2),
      ...slide(weatherTime),
      scroll(400),
      {
        hold: 2,
      },
    ),
  },
  '2.2': {
    seconds: 12,
    acts: say('The wind turns, and the waves with it', at(map('Wave Impacts'), 2), ...slide(mapTime, 4)),
  },
  '2.1': {
    seconds: 12,
    acts: [
      ...say('Pick your water clarity', at({ tab: Route.Baits }, 2), press('Clear', 2), press('Stained', 2)),
      ...say('The best bait stands on top', scroll(300, 2), { hold: 3 }),
    ],
  },
  '2.0': {
    seconds: 14,
    acts: [
      ...say('Your lake today, on one page', at(home(), 2), scroll(450), scroll(450), scroll(450)),
      ...say('Tap a card to go deeper', at(home(Panels.LAKE_LEVEL_CHART), 5)),
    ],
  },
  '1.13': {
    seconds: 12,
    acts: say(
      'The blocks on a card tell how well it fits',
      at(map('Tournament Patterns'), 3),
      at(map('Tournament Patterns', { tapsMap: true })),
      {
        hold: 6,
      },
    ),
  },
  '1.12': {
    seconds: 12,
    acts: say('Put your finger on the graph', at(home(Panels.LAKE_LEVEL_CHART), 2), ...slide('Lake Level', 4)),
  },
  '1.11': {
    seconds: 12,
    acts: say('Blue is where to start', at(map('Best Areas', moving), 3), press('Afternoon', 3), press('Sunset', 3)),
  },
  '1.10': {
    seconds: 12,
    isLandscape: true,
    acts: say(
      'Every dot is water on its way in',
      at(map('Water Inflows'), 2),
      ...slide('Least inflow to show', 4, 0.03, 0.6),
    ),
  },
};

/** The overview videos of the tools' pages, by the tool's name on the web host. Their length stands in the title. */
export const tutorials: Record<string, Clip & { poster: Scene }> = {
  'best-areas': {
    seconds: 42,
    poster: map('Best Areas'),
    acts: [
      ...say(
        'Where do I start? Best Areas answers that.',
        at(map('Best Areas', { subPanel: MapSubPanel.LayerOptions }), 4),
      ),
      ...say('Blue marks the best part of your lake for this day and hour', at(map('Best Areas'), 6)),
      ...say('Tap it to see the patterns that have won in such places', { hold: 1 }, open('Patterns for', 4)),
      ...say('Each card names a bait, a structure and a cover', scroll(250, 3), { hold: 3 }),
      ...say(
        'The season button opens the options. Set them to what you find.',
        at(map('Best Areas', { subPanel: MapSubPanel.PatternOptions }), 3),
        press('Summer', 3),
      ),
      ...say('Bass move during the day, and so does the area', at(map('Best Areas', moving), 3), press('Sunset', 4)),
      ...say(
        'Planning ahead? Change the day with the arrows.',
        { hold: 2 },
        press('Next day', 3),
        press('Next day', 3),
      ),
    ],
  },
  'water-clarity': {
    seconds: 33,
    poster: map('Water Clarity'),
    acts: [
      ...say('How clear is the water today, and where?', at(map('Water Clarity'), 6)),
      ...say('Blue is clear, green is stained, brown is dirty', { hold: 5 }),
      ...say('With Filter you see only the clarity that you want', press('Filter', 3), { hold: 3 }),
      ...say('Slide back to see how the water has changed', press('Overview', 1), ...slideBack(4)),
      ...say('Mud that clears today is a spot for tomorrow', { hold: 7 }),
    ],
  },
  'water-inflows': {
    seconds: 34,
    poster: map('Water Inflows'),
    acts: [
      ...say('Every dot is a place where water runs into your lake', at(map('Water Inflows'), 7)),
      ...say('The bigger and pinker, the more it brings', { hold: 5 }),
      ...say('Slide to fade the small ones', ...slide('Least inflow to show', 4, 0.03, 0.6)),
      ...say('After a dry spell, try the big ones first', { hold: 6 }),
      ...say('In a flood, look for small ones with cleaner water', { hold: 8 }),
    ],
  },
  streamflow: {
    seconds: 36,
    poster: map('Streamflow'),
    acts: [
      ...say('How much water is on its way to your lake?', at(map('Streamflow'), 2), { wait: 3 }),
      ...say('Grey streams are low, orange ones run high', { wait: 5 }),
      ...say('Drag the timeline to see the next days', ...slide(mapTime, 4)),
      ...say('Tap a stream for its own forecast', at(map('Streamflow', { tapsMap: true }), 7)),
      ...say('Be at the creek mouth when the fresh water gets there', { hold: 12 }),
    ],
  },
  'bait-tool': {
    seconds: 38,
    poster: { tab: Route.Baits },
    acts: [
      ...say('What should I tie on? The Baits tab tells you.', at(baits, 4)),
      ...say('Pick the water clarity that you see', press('Dirty', 2), press('Clear', 2), press('Stained', 2)),
      ...say(
        'Your Conditions holds the season, the species and more',
        at({ ...baits, panel: Panels.PATTERN_OPTIONS }, 2),
        press('Summer', 1.5),
        press('Close', 2.5),
      ),
      ...say('The best bait stands on top', at(baits, 3)),
      ...say(
        'Tap it for color, tackle and retrieve',
        open('effectiveness', 2),
        scroll(550, 0.8),
        scroll(550, 0.8),
        scroll(550, 0.8),
        { wait: 2.5 },
        scroll(450, 0.8),
        { hold: 2.5 },
      ),
      ...say('Change the time of day, and the list follows', at(baits, 2), press('Sunset', 3), press('Morning', 3)),
    ],
  },
};
