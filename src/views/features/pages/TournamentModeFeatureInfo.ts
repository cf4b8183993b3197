import type { ToolPage } from '@/views/shared/article/FeatureInfo';

export const TournamentModeFeatureInfo: ToolPage = {
  route: 'AboutToolsTournamentMode',
  summary: {
    isFramed: true,
    text: 'Hides Best Areas, Proven Patterns and the Bait Tool during tournaments, and keeps a log for compliance.',
    facts: { 'Best For': 'Tournament anglers', Coverage: 'All lakes' },
  },
  more: [
    { subtitle: 'Mode' },
    'Some tournaments bar tools that tell you where or how to fish. With this mode you can keep the rest of the app on the water.',
    'While it is on, the three tools are covered on every screen, and nobody can look at them without switching it off.',
    { subtitle: 'History' },
    'The Tournament Mode screen lists under Tournament Mode History when the mode was switched on or off, and when the app was used without it. Show it to an official as your record.',
    { subtitle: 'Important' },
    'Everything else in Fennick rests on information that is open to the public.',
    'The mode guarantees nothing. Rules differ, so ask your tournament director which features you may use.',
  ],
};
