import type { ToolPage } from '@/views/shared/article/FeatureInfo';

export const WeatherFeatureInfo: ToolPage = {
  route: 'AboutToolsWeather',
  summary: {
    isFramed: true,
    text: 'Current conditions, the last two days and a seven-day forecast for your lake.',
    facts: { 'Best For': 'Everyone', Coverage: 'All lakes' },
  },
  howToUse: [
    'The Weather tab shows past, present and forecast on one timeline. It updates by itself, and what has loaded stays with you when the signal is gone.',
    { subtitle: 'Navigating Through Time' },
    {
      bullets: [
        '**Slide:** Move any chart left or right, and all of them go to the same hour.',
        '**Return:** The button at the bottom right brings you back to the current time.',
      ],
    },
    'Each condition has a section of its own:',
    { subtitle: 'Feeding Windows' },
    'Bars mark the major and minor windows, over the paths of sun and moon that cause them. Plan to be on your best spot during a major one.',
    { subtitle: 'Temperature' },
    'Air temperature by the hour, with the high and low of each day. Bass slow down after a sudden drop and get going when it warms up.',
    { subtitle: 'Wind' },
    'Speed, gusts and direction. A steady breeze stirs up the food chain; strong gusts make boat control and long casts hard.',
    { subtitle: 'Pressure' },
    'Rising and falling stretches are marked with how much they change. Fish often feed up while the pressure falls ahead of a front, and get picky once it has risen.',
    { subtitle: 'Rain' },
    'The chance of rain and how much is expected. Light rain breaks up the surface and makes fish bolder. Heavy rain brings mud and current.',
    { subtitle: 'Cloud Cover' },
    'How much of the sky is covered. Under clouds bass roam and chase; under a bright sky they hold tight to cover and shade.',
    { subtitle: 'UV Index' },
    'How strong the sun is, with its daily peak. When it is high, fish move deeper or into the shade. Cover up as well.',
  ],
  more: [
    { title: 'Benefits' },
    'With every condition above the same hour, you see at once when they line up in your favor.',
    { title: "How It's Made" },
    'All values come from our weather provider, for the location of your lake.',
  ],
};
