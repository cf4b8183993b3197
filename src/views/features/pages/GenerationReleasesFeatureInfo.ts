import { MapType } from '@/stores/mapLayers';
import type { ToolPage } from '@/views/shared/article/FeatureInfo';

export const GenerationReleasesFeatureInfo: ToolPage = {
  route: 'AboutToolsGenerationReleases',
  summary: {
    isFramed: true,
    text: 'See when the dams of the TVA and Alabama Power release water, now and in the days ahead.',
    facts: { 'Best For': 'More advanced angler', Coverage: 'TVA and Alabama Power lakes' },
  },
  howToUse: [
    { view: 'releaseWarning' },
    { subtitle: 'Panel' },
    'Pick a supported lake or river and its dams appear on the Home tab: inflow from the dams upstream, and outflow to the next one downstream, as far as there are schedules.',
    'Each colored bar is a block of time. It tells how many generators run.',
    { subtitle: 'Legend' },
    { legend: MapType.GenerationReleases },
    'With the colors you can find the busy hours of a week without reading a number.',
    { subtitle: 'Timeline' },
    'Slide through time to see how the schedule has changed and what comes next. All dams move together.',
    { subtitle: 'Notices' },
    'Special notices and alerts come with the schedules and stand next to them. When a utility sends nothing, you read this, with its name:',
    { note: 'No generation releases being sent from Alabama Power at this time.', kind: 'warning' },
  ],
  more: [
    { title: 'Benefits' },
    'Moving water is one of the strongest signs that fish will be active, and a dam schedule tells you about it in advance.',
    {
      bullets: [
        '**Plan around the current:** Be there when the water rises, the current picks up and baitfish start to move.',
        '**Fish the feeding hours:** Bass and other predators feed harder when the generators start.',
        '**Stay safe:** Know when the current can surge, and keep your boat and yourself out of its way.',
      ],
    },
    { title: "How It's Made" },
    'The live data and the forecasts are those that the two utilities publish.',
    'We turn them into one timeline that is easy to read and keeps itself up to date.',
  ],
};
