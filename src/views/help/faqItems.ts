/*
 * Holds the help texts as plain data, one object for each question, with the answer split into
 * blocks that pages render. An entry doesn't say which topic it belongs to: pages pick entries by
 * id, some through getFAQItemsForCategory, and the headings between the groups are comments
 * without effect at runtime. A chosen entry goes through answerBlocks, which puts the question in
 * front as a title and marks notes as tips. The tip on old Water Clarity maps is imported, so that
 * its wording is kept in one place. The arrays are typed readonly because pages share them.
 */
import type { Block } from '@/views/shared/article/blocks';
import { clarityTip } from './clarityTip';

/** A question and its answer. */
export interface FAQItem {
  /**
   * The handle by which other code finds an entry; it isn't shown to the user. It must be unique,
   * since a filter by id keeps every match and would show a duplicate twice. Being a plain string,
   * it can be renamed without a type error, yet FAQView depends on two of them: without
   * 'streamflow-vs-water-inflows' its streamflow card is empty, and without
   * 'lake-product-layers-missing' that entry is no longer cut to its first paragraph. Change an id
   * together with the places that name it.
   */
  id: string;
  /**
   * Becomes a title block of its own, ahead of the answer, when answerBlocks builds the page. It
   * is therefore kept apart from `answer`, and an answer shouldn't repeat it. An entry whose
   * answer were empty would still show its question as a heading with nothing below.
   */
  question: string;
  /**
   * Shown from first to last, and the order carries meaning: a line that ends in a colon
   * introduces the bullets right after it. Blocks here are strings, bullets, a note or a view. A
   * note is written without a label, since answerBlocks adds "**TIP:** " to a copy and leaves the
   * shared object as it is. 'water-clarity-map-old', for example, has two strings and a note,
   * which makes four blocks with its question. The first block of 'lake-product-layers-missing'
   * must make sense alone, because FAQView drops the rest.
   */
  answer: readonly Block[];
}

/** Every help entry. A page shows its entries in this order. */
export const faqItems: readonly FAQItem[] = [
  // General
  {
    id: 'supported-fish-species',
    question: 'Which fish species does Fennick support?',
    answer: [
      'Three tools give advice for largemouth, smallmouth and spotted bass:',
      { bullets: ['Best Areas', 'Proven Patterns', 'Bait Tool'] },
      'The others show weather and water, which help you with any fish.',
    ],
  },
  {
    id: 'change-water-temperature-season',
    question: 'Where do I change the season or the water temperature?',
    answer: [
      'Each season stands for a range of water temperatures. Take a reading on the lake and pick the season that it fits.',
      'For Best Areas and Proven Patterns:',
      { bullets: ['On the Map tab, tap the button at the top right that names the season.'] },
      'For the Bait Tool:',
      { bullets: ['On the Baits tab, tap Your Conditions.', 'What you pick there also changes the map.'] },
    ],
  },
  {
    id: 'lake-product-layers-missing',
    question: 'Why are some map layers missing on my lake?',
    answer: [
      "Best Areas, Proven Patterns, Water Clarity and Tides need data that doesn't exist for every lake. We add lakes often.",
      'Sign in, open the list of layers on the Map tab and tap a faded layer to vote for it. Lakes with many votes come first.',
    ],
  },

  // Lakes
  {
    id: 'lake-tools-availability',
    question: 'Do all lakes have the same tools?',
    answer: [
      'Which tools you get depends on the lake. Search for yours and pick it: the Home tab then shows every tool that works there.',
    ],
  },
  {
    id: 'cant-find-lake',
    question: "Why can't I find my lake?",
    answer: [
      'Fennick covers fresh water, above all lakes and reservoirs. Most rivers and salt water are left out.',
      'If yours should be there, try this:',
      {
        bullets: [
          'Look under the neighboring state. A lake on a state line is listed under only one of the two.',
          'Add it yourself. Tap Add your lake at the end of the lake list, find the water on the map and answer a few questions.',
        ],
      },
    ],
  },
  {
    id: 'delete-added-lake',
    question: 'How do I delete or rename a lake that I added?',
    answer: [
      'In the lake list, swipe the lake to the left and tap Delete.',
      "Its name can't be changed later. To rename the lake, delete it and add it again.",
    ],
  },
  {
    id: 'added-lake-visibility',
    question: 'Can other anglers see a lake that I added?',
    answer: ['No, only you can. If you are signed in, you have it on all your devices.'],
  },

  // Water Clarity
  {
    id: 'water-clarity-data-source',
    question: 'Where does the Water Clarity map come from?',
    answer: ['From satellite images. The color of the water gives away how far down you can see.'],
  },
  {
    id: 'water-clarity-map-old',
    question: 'Why is the Water Clarity map old?',
    answer: [
      "A new map needs a clear view of the lake. Clouds often block it, and now and then an image doesn't make it from the satellite to the ground.",
      'We are working on more frequent maps.',
      clarityTip,
    ],
  },

  // The app and the account
  { id: 'app-version', question: 'Which version of the app do I have?', answer: [{ view: 'version' }] },
  {
    id: 'future-features',
    question: 'Which features are coming next?',
    answer: ['We build what anglers ask for most. [Drop us a note] and tell us what would help you on the water.'],
  },
  {
    id: 'delete-account',
    question: 'How do I delete my account?',
    answer: [
      'In Settings, open Manage Account and tap Delete at the end of the page.',
      'Your lakes and favorites on this device go with it.',
    ],
  },

  // Water Inflows and Streamflow
  {
    id: 'water-inflows-what-is',
    question: 'What is the Water Inflows map?',
    answer: [
      'It puts a dot on every place where a creek or river runs into the lake. The bigger and pinker the dot, the more water it brings in an average year.',
    ],
  },
  {
    id: 'water-inflows-data-source',
    question: 'Where does the Water Inflows data come from?',
    answer: ['From the National Hydrography Dataset of the U.S. Geological Survey, which lists even small creeks.'],
  },
  {
    id: 'water-inflows-coverage',
    question: 'Which streams does Water Inflows show?',
    answer: ['All that reach the lake. Zoom in for the smallest.'],
  },
  {
    id: 'water-inflows-historical',
    question: "Does Water Inflows show today's flow?",
    answer: ['No, it shows a yearly average. Streamflow shows today.'],
  },
  {
    id: 'streamflow-what-is',
    question: 'What is the Streamflow map?',
    answer: [
      'It colors the streams around your lake by how much water they carry, from two days ago to six days ahead. Tap one to compare its flow with the average for the month.',
    ],
  },
  {
    id: 'streamflow-data-source',
    question: 'Where does the Streamflow data come from?',
    answer: ["From NOAA's National Water Model, which forecasts how much water the rain will send down each stream."],
  },
  {
    id: 'streamflow-coverage',
    question: 'Which streams does Streamflow show?',
    answer: ['Mostly the larger ones. There is no forecast for many small creeks.'],
  },
  { id: 'streamflow-forecast', question: 'How far ahead does Streamflow look?', answer: ['Six days.'] },
  {
    id: 'streamflow-vs-water-inflows',
    question: 'Why do Streamflow and Water Inflows show different streams?',
    answer: [
      'Streamflow can only color streams that have a forecast, and those are mainly the larger ones. Water Inflows needs no forecast, so it marks small creeks too.',
      'Use Streamflow after rain, to see which creeks are running. Use Water Inflows in a dry spell, to find creek mouths that you would drive past.',
    ],
  },

  // Tides
  {
    id: 'tide-graph-smoothness',
    question: "Why isn't the tide graph a smooth curve?",
    answer: [
      'It forecasts the real water level, and that follows more than the moon. You may see:',
      {
        bullets: [
          'bumps and flat stretches, where wind holds the water back',
          'highs and lows that come earlier or later than in a tide table',
        ],
      },
      'The National Ocean Service makes the forecast. It takes into account:',
      {
        bullets: [
          'the pull of the moon and the sun',
          'the wind',
          'the air pressure',
          'the water that rivers bring down',
          'the shape of the bottom',
          'how warm and how salty the water is',
        ],
      },
    ],
  },

  // Proven Patterns
  {
    id: 'tournament-patterns-source',
    question: 'Where do the Proven Patterns come from?',
    answer: [
      'From top finishes in professional bass tournaments: which bait was thrown, at what kind of cover and in which part of the lake.',
      "They needn't come from your lake. You see those from lakes of the same type that fit your season and weather.",
    ],
  },
  {
    id: 'tournament-patterns-future',
    question: 'Can I see patterns for a later day?',
    answer: ['Yes, for up to six days ahead. Tap the right arrow on the timeline at the bottom of the map.'],
  },
  {
    id: 'tournament-patterns-timeline',
    question: 'Which hours do Sunrise, Morning, Afternoon and Sunset cover?',
    answer: [
      {
        bullets: [
          'Sunrise: the first 90 minutes of light',
          'Morning: from then until midday',
          'Afternoon: from midday until 90 minutes before dark',
          'Sunset: the last 90 minutes of light',
        ],
      },
    ],
  },
  {
    id: 'tournament-patterns-weather-season',
    question: 'How do I change the weather or the season for the patterns?',
    answer: [
      'The weather follows the forecast for the day and time that you pick on the timeline.',
      'The season is your call, since you know the water temperature. Tap its button above the map.',
    ],
  },
  {
    id: 'tournament-patterns-effectiveness',
    question: 'What does the effectiveness of a pattern mean?',
    answer: [
      'It is a score from 0 to 10 for how well the bait suits your type of lake, the season, the water clarity, the sky and the wind.',
    ],
  },

  // Generation Releases
  {
    id: 'generation-releases-inflow-outflow',
    question: 'Why does my lake show only inflow or only outflow?',
    answer: [
      'Inflow is what the dams above your lake release, outflow is what leaves through its own dam. You see only the dams that publish a schedule.',
    ],
  },
  {
    id: 'generation-releases-update-frequency',
    question: 'How often are the release schedules updated?',
    answer: [
      'Whenever the TVA or Alabama Power changes them. Pull down on the Home tab before you launch to load the latest.',
    ],
  },
  {
    id: 'generation-releases-schedule-changes',
    question: 'Why did the schedule change all of a sudden?',
    answer: [
      'Dams follow the rain and the demand for power, and both can change within the hour. Below a dam, be ready for rising water at any time, whatever the schedule says.',
    ],
  },
  {
    id: 'generation-releases-generator-flow',
    question: 'Does the number of generators tell how strong the flow is?',
    answer: [
      "Only roughly. Generators differ from dam to dam and don't always run at full power. For the flow itself, look at Outflow History.",
    ],
  },

  // Best Areas
  {
    id: 'best-areas-what-is',
    question: 'What is the Best Areas map?',
    answer: ['It shows in blue which parts of your lake to fish first.'],
  },
  {
    id: 'best-areas-how-to-use',
    question: 'How do I use Best Areas?',
    answer: [
      'Tap a blue area, or the blue button below it, to see the patterns that belong there. Start with the one at the top of the list.',
    ],
  },
  {
    id: 'best-areas-pattern-options',
    question: 'Which pattern options can I set?',
    answer: [
      "Tell the map what it can't know:",
      {
        bullets: [
          'the season, by your water temperature',
          'whether you want to fish shallow or offshore',
          'whether the wind reaches the area',
          'whether there is vegetation in the water',
          'your species, and whether the lake is high or low',
        ],
      },
    ],
  },
  {
    id: 'best-areas-pattern-cards',
    question: 'What do the pattern cards tell me?',
    answer: [
      'They are grouped by water clarity. If yours has none, take the closest.',
      'On each card you find:',
      {
        bullets: [
          'the bait and its color',
          'the structure to look for',
          'the cover to cast at',
          'a score for the whole pattern',
        ],
      },
      'Tap a card for the retrieve and for the rod, reel and line.',
    ],
  },
  {
    id: 'best-areas-timeline',
    question: 'What does the timeline on Best Areas change?',
    answer: [
      'The day and the time of day. Tap Afternoon while it is still morning, and you know where to go after lunch.',
    ],
  },
  {
    id: 'best-areas-coverage',
    question: 'Which lakes have Best Areas?',
    answer: ['More than 600 of the most popular ones. Everywhere else, the Bait Tool has advice for you.'],
  },
  {
    id: 'best-areas-benefits',
    question: 'When does Best Areas help most?',
    answer: ["On a lake that you don't know. You spend the morning fishing instead of looking for a place to start."],
  },
  {
    id: 'best-areas-data-source',
    question: 'Where do the blue areas come from?',
    answer: [
      'From the Proven Patterns. Fennick counts how many of them belong in each section of your lake, and the section with the most turns blue.',
    ],
  },
  {
    id: 'best-areas-species-support',
    question: 'Which species can I choose for Best Areas?',
    answer: [
      'Those of the three that live in your type of lake:',
      { bullets: ['largemouth bass', 'smallmouth bass', 'spotted bass'] },
    ],
  },
  {
    id: 'best-areas-effectiveness',
    question: 'How reliable are the best areas?',
    answer: [
      "They put the odds on your side. They can't know which dock or brush pile holds fish today, so keep moving within the area until you find out.",
    ],
  },

  // Wave Impacts
  {
    id: 'wave-impacts-what-is',
    question: 'What is the Wave Impacts map?',
    answer: ['It shows where the wind raises waves, which banks they hit and where the water stays calm.'],
  },
  {
    id: 'wave-impacts-layers',
    question: 'What can I switch on and off on the Wave Impacts map?',
    answer: [
      'There are two boxes to tick above the timeline:',
      {
        bullets: [
          'Waves & Banks: waves on the open water, and colored dots along the banks that they hit',
          'Calm: water that lies out of the wind',
        ],
      },
    ],
  },
  {
    id: 'wave-impacts-legend',
    question: 'What do the wave colors mean?',
    answer: ['They tell how hard the waves hit:', { bullets: ['brown: lightly', 'orange: harder', 'red: hardest'] }],
  },
  {
    id: 'wave-impacts-timeline',
    question: 'Can I see the waves for later today?',
    answer: [
      'Yes, and for the coming days. Slide the timeline at the bottom of the map. Its bars show how strong the wind is, its arrows which way it blows.',
    ],
  },
  {
    id: 'wave-impacts-fishing-benefits',
    question: 'How does wind help me catch bass?',
    answer: [
      'It wakes up the lake:',
      {
        bullets: [
          'Plankton drifts with the wind, and baitfish follow it.',
          'Waves stir oxygen into the water, which counts most in summer.',
          'Under a broken surface, bass notice you and your line less.',
        ],
      },
    ],
  },
  {
    id: 'wave-impacts-waves-benefits',
    question: 'How do I fish open water with waves?',
    answer: [
      'Bass chase baitfish there and may be spread out:',
      {
        bullets: [
          'Look for diving birds and for baitfish at the surface.',
          'Drift with the wind and keep casting.',
          'Tie on something heavy enough to feel in the chop.',
          'Stay off the red areas in a small boat.',
        ],
      },
    ],
  },
  {
    id: 'wave-impacts-banks-benefits',
    question: 'How do I fish a wind-blown bank?',
    answer: [
      'Waves pile up food against the shore, and big bass patrol it:',
      {
        bullets: [
          'Cast along the bank, not straight at it.',
          'Work the edge where muddy water meets clear water.',
          'Slow down at rocks, grass and drop-offs.',
          'Come back after some hours of steady wind, when more baitfish have gathered.',
        ],
      },
    ],
  },
  {
    id: 'wave-impacts-calm-benefits',
    question: 'When is calm water the better choice?',
    answer: [
      'Look for the calm areas on the map when:',
      {
        bullets: [
          'you fish topwater or light baits that waves would drown',
          'the lake is still cold, since calm shallows warm up first',
          'you want to see cover or bass below the surface',
          'the wind makes it hard to hold the boat',
        ],
      },
    ],
  },
  {
    id: 'wave-impacts-data-source',
    question: 'How does Fennick work out the waves?',
    answer: [
      'From the speed and direction of the wind, and from how much open water it crosses before it reaches a spot.',
    ],
  },
  {
    id: 'wave-impacts-water-boundaries',
    question: "Why don't the waves end at the shore?",
    answer: [
      "The shoreline on the map comes from a survey and doesn't rise or fall with the lake. When the water is very high or low, colors can lie on dry land or stop short of the bank.",
    ],
  },

  // Bait Tool
  {
    id: 'bait-tool-what-is',
    question: 'What is the Bait Tool?',
    answer: ['A list of baits for your lake, with the best one on top. You find it on the Baits tab.'],
  },
  {
    id: 'bait-tool-how-to-use',
    question: 'How do I use the Bait Tool?',
    answer: [
      'Tap Your Conditions and set your species and season. Then pick the clarity of the water in front of you, and tap a bait to see how to fish it.',
    ],
  },
  {
    id: 'bait-tool-water-clarity',
    question: 'Why does the Bait Tool ask for the water clarity?',
    answer: [
      'In clear water, bass hunt by sight, so a bait has to look real. In dirty water, they hear and feel it first.',
    ],
  },
  {
    id: 'bait-tool-weather',
    question: 'Do I have to enter the weather for the Bait Tool?',
    answer: ['No. It takes the sky and the wind from the forecast for your lake.'],
  },
  {
    id: 'bait-tool-timeline',
    question: 'Can I see the baits for tomorrow morning?',
    answer: [
      'Yes. Tap the right arrow at the bottom of the Baits tab, then Morning. That way your rods are rigged before you launch.',
    ],
  },
  {
    id: 'bait-tool-benefits',
    question: 'When does the Bait Tool help most?',
    answer: ['When your favorite bait stops working. Go down the list to the first one that you have in your box.'],
  },
  {
    id: 'bait-tool-how-it-works',
    question: 'How does the Bait Tool rank baits?',
    answer: [
      'It first works out which structure and cover bass use in your conditions. Then it scores every bait that fits those places.',
    ],
  },
  {
    id: 'bait-tool-species-support',
    question: 'Which species does the Bait Tool cover?',
    answer: [
      'Three, depending on the lake:',
      {
        bullets: [
          'Largemouth bass: everywhere',
          'Smallmouth bass: in most reservoirs, natural lakes and northern rivers',
          'Spotted bass: in most reservoirs',
        ],
      },
    ],
  },

  // Lake Level
  {
    id: 'lake-level-what-is',
    question: 'What does the Lake Level graph show?',
    answer: ['How far the water has risen or fallen over the past week.'],
  },
  {
    id: 'lake-level-how-to-use',
    question: 'How do I open the Lake Level graph?',
    answer: [
      'Tap Lake Level at the top of the Home tab. On the Map tab, the same icon stands at the left.',
      'To see only the last 24 hours, tap Day.',
    ],
  },
  {
    id: 'lake-level-information-display',
    question: 'What do the numbers above the Lake Level graph mean?',
    answer: [
      'From top to bottom:',
      {
        bullets: [
          'how many feet the lake is above (+) or below (-) full pool',
          'its height above sea level, followed by that of full pool',
          'when this was measured',
        ],
      },
    ],
  },
  {
    id: 'lake-level-interaction',
    question: 'How do I look up an earlier lake level?',
    answer: ['Press on the graph and slide your finger to the time that you want.'],
  },
  {
    id: 'lake-level-trends',
    question: 'How can I tell whether the lake is rising?',
    answer: [
      'By the triangle below the graph. Green and pointing up means rising, red and pointing down means falling.',
    ],
  },
  {
    id: 'lake-level-benefits',
    question: 'What does a changing lake level mean for bass?',
    answer: [
      'When the water rises, they move shallower, often into bushes that were dry the day before.',
      'When it falls, they pull back. Try the first drop-off outside the cover.',
    ],
  },
  {
    id: 'lake-level-data-source',
    question: 'Where do the lake levels come from?',
    answer: ['From the gauges of several government agencies, read once an hour.'],
  },
  {
    id: 'lake-level-coverage',
    question: 'Which lakes have a Lake Level graph?',
    answer: ['More than 500. On any other lake, the Home tab leaves it out.'],
  },

  // Outflow History
  {
    id: 'outflow-history-what-is',
    question: 'What is Outflow History?',
    answer: ['A graph of how much water has left your lake in the past week, hour by hour.'],
  },
  {
    id: 'outflow-history-how-to-use',
    question: 'How do I use Outflow History?',
    answer: [
      'Open it from the Home tab and look for peaks. Many dams release water at the same hours each day.',
      'Then be at your spot when the next release is due.',
    ],
  },
  {
    id: 'outflow-history-information-display',
    question: 'What do the numbers above the Outflow History graph mean?',
    answer: [
      'There are two:',
      { bullets: ['the flow, in cubic feet per second (CFS)', 'the day and time of that reading'] },
    ],
  },
  {
    id: 'outflow-history-interaction',
    question: 'How do I find out when a release began?',
    answer: ['Tap Day, hold a finger on the graph and move it to where the line starts to climb.'],
  },
  {
    id: 'outflow-history-benefits',
    question: 'Why does outflow matter for bass?',
    answer: [
      'Current carries food past them, so they feed more while it runs. They wait in the slack water behind points, humps and bridge pilings.',
      'A rise in outflow after rain is a good time to go.',
    ],
  },
  {
    id: 'outflow-history-data-source',
    question: 'Who measures the outflow?',
    answer: ['Public agencies, mostly those that run the dams.'],
  },
  {
    id: 'outflow-history-coverage',
    question: 'Which lakes have Outflow History?',
    answer: ['More than 300. It stands beside the lake level on the Home tab.'],
  },

  // Weather
  {
    id: 'weather-what-is',
    question: 'What does the Weather tab show?',
    answer: ['Nine days of weather at your lake: the past two, today and the next six.'],
  },
  {
    id: 'weather-how-to-use',
    question: 'How do I plan a trip with the Weather tab?',
    answer: [
      'Slide a feeding window under the line in the middle. The charts below then show the wind, the rain and the clouds for the same time.',
    ],
  },
  {
    id: 'weather-navigation',
    question: 'How do I move through time on the Weather tab?',
    answer: [
      'All charts move together:',
      {
        bullets: ['Slide any of them to the left or right.', 'Tap the button at the bottom right to come back to now.'],
      },
    ],
  },
  {
    id: 'weather-sections',
    question: 'What do I learn from each weather chart?',
    answer: [
      'From top to bottom:',
      {
        bullets: [
          'Feeding Windows: when to have a line in the water',
          'Temperature: whether a warm spell is pulling bass to the shallows',
          'Wind: which banks get waves, and whether you can hold the boat',
          'Pressure: whether a front is coming or has passed',
          'Rain: how likely it is, and how much will fall',
          'Cloud Cover: whether bass roam or sit tight in the shade',
          'UV Index: when to cover up',
        ],
      },
    ],
  },
  {
    id: 'weather-feeding-windows',
    question: 'What are feeding windows?',
    answer: [
      'Times when the moon makes fish more active. A minor window lasts an hour, around moonrise and moonset. A major window lasts two hours, halfway between them.',
      'One that falls on sunrise or sunset is worth getting up for.',
    ],
  },
  {
    id: 'weather-benefits',
    question: 'Which weather makes bass bite?',
    answer: [
      'Watch for change. Bass often feed hard while the pressure drops ahead of a front, and slow down under the blue sky behind it.',
    ],
  },
  {
    id: 'weather-data-source',
    question: 'Where does the weather data come from?',
    answer: ['From The Weather Company, for the very spot where your lake lies.'],
  },
  {
    id: 'weather-coverage',
    question: 'Is there weather for every lake, even without a signal?',
    answer: ['Yes. Open your lake once before you leave home, and its forecast stays on your device.'],
  },

  // Back Cast
  {
    id: 'back-cast-what-is',
    question: 'What is Back Cast?',
    answer: [
      'It takes the whole app back to a past day, with the weather, the maps and the advice of that day.',
      'Tap Back Cast in Settings and pick any day of the last two years.',
      'A blue bar at the top reminds you that you are in the past. Tap its cross to return to today.',
    ],
  },
  {
    id: 'back-cast-when-useful',
    question: 'What is Back Cast good for?',
    answer: [
      'For learning from your best days. Look up the wind, the pressure and the lake level of one, then watch the forecast for another like it.',
    ],
  },
  {
    id: 'back-cast-no-data',
    question: 'Why is some data missing for a past day?',
    answer: [
      'Not every map reaches back that far:',
      {
        bullets: [
          'Water Clarity and Recent Satellite need an image from the 30 days before.',
          'Tides are kept for only a few days.',
        ],
      },
      "If the whole day doesn't load, try again where you have a signal.",
    ],
  },

  // Tournament Mode
  {
    id: 'tournament-mode-what-is',
    question: 'What is Tournament Mode?',
    answer: [
      'Some tournaments ban apps that give fishing advice. In this mode, Fennick gives none and keeps a log of it.',
      'Turn it on in Settings before you take off.',
    ],
  },
  {
    id: 'tournament-mode-blocks',
    question: 'What does Tournament Mode hide?',
    answer: [
      'The three tools that tell you where and how to fish:',
      { bullets: ['Best Areas', 'Proven Patterns', 'Bait Tool'] },
      'Weather, water levels and the other maps stay, since they rest on public information.',
    ],
  },
  {
    id: 'tournament-mode-history',
    question: 'What does the Tournament Mode history record?',
    answer: [
      'When you turned the mode on or off, and when you opened or left the app while it was off.',
      'To show an official the day of a tournament, tap Filter and pick the date.',
    ],
  },
  {
    id: 'tournament-mode-compliance',
    question: 'Does Tournament Mode keep me within the rules?',
    answer: [
      "We can't promise that. Rules differ, and some ban more than this mode hides.",
      'Ask your tournament director first.',
    ],
  },

  // Recent Satellite
  {
    id: 'recent-satellite-what-is',
    question: 'What is the Recent Satellite map?',
    answer: [
      'The latest satellite image of your lake, usually a few days old.',
      "Ordinary satellite maps can be years old. Here you see this week's water.",
    ],
  },
  {
    id: 'recent-satellite-update-frequency',
    question: 'How often is there a new satellite image?',
    answer: [
      'Every few days. It can take longer when:',
      {
        bullets: [
          'the satellite passes beside your lake',
          'the image is still being processed',
          'it was lost on the way to the ground',
        ],
      },
      'Each camera on the 30-Day History stands for a day with an image.',
    ],
  },
  {
    id: 'recent-satellite-blurry',
    question: 'Why does Recent Satellite look blurry?',
    answer: [
      'It shows the newest image, not the sharpest. You can make out mud, weeds and the color of the water, but hardly a single dock.',
      'To study the shoreline, choose the Satellite Only basemap. It is sharper, but often older.',
    ],
  },
  {
    id: 'recent-satellite-white-images',
    question: 'Why is the satellite image white?',
    answer: [
      'Those are clouds or, in winter, ice and snow.',
      'Go back through the 30-Day History until you find a clear day.',
    ],
  },
  {
    id: 'recent-satellite-diagonal-lines',
    question: 'Why do diagonal lines run across the satellite image?',
    answer: [
      'The satellite takes the ground in slanting strips. The lines are the seams between them.',
      'One strip can be brighter than the next, so compare colors only within the same strip.',
    ],
  },
  {
    id: 'recent-satellite-uses',
    question: 'What should I look for on a satellite image?',
    answer: [
      'Zoom in on the creeks and bays. You may find:',
      {
        bullets: [
          'mud that spreads after rain',
          'the line where it meets clear water',
          'grass beds and floating mats',
          'green water from algae',
          'bars and flats that low water has laid bare',
        ],
      },
    ],
  },
  {
    id: 'recent-satellite-data-source',
    question: 'Where do the satellite images come from?',
    answer: [
      'From Planet, which photographs the earth with a fleet of small satellites.',
      'We show them untouched, so brightness can change from one day to the next.',
    ],
  },
  {
    id: 'recent-satellite-timeline',
    question: 'How do I see older satellite images?',
    answer: [
      'Drag the slider at the bottom of the map to the left.',
      'Compare the days before and after a storm to find the creeks that stayed clear.',
    ],
  },
];
