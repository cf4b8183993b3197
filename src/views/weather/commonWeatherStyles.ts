// The grid on which every weather chart stands, in points.

/** The days, atop the chart. */
export const WEATHER_DAY_LABEL_HEIGHT = 30;
/** Between the days and the plot. */
export const WEATHER_GRAPH_TOP_PADDING = 10;
/** The hours, below the chart. */
export const WEATHER_GRAPH_LABEL_HEIGHT = 20;
/** Most plots are so high. */
export const GRAPH_HEIGHT = 80;
/** What lies before now is pale. */
export const WEATHER_PAST_DATA_OPACITY = 0.3;
