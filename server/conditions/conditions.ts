/*
 * Answers requests for weather and water at a known lake, or for weather alone at coordinates. The
 * query is checked first, then the day or span is settled in a time zone, and the generators in
 * the weather and water modules produce the data for it. The situation of a request can replace
 * the weather with a calm or a storm, or leave the data out.
 */
import tzLookup from '@photostructure/tz-lookup';
import { Router } from 'express';
import { DateTime } from 'luxon';
import { z } from 'zod';
import { checked, Refusal } from '../refusals';
import { situationOf, type Situation } from '../situations';
import { characteristicsOf, generationSchedules, lakeLevels } from './water';
import { weatherSlices, type Act, type Place } from './weather';
import { factsOf, mapsOf } from '../world/lakeMaps';
import { worldLakes } from '../world/lakes';

/**
 * Query values arrive as text, hence the coercion. The defaults below apply when a parameter is
 * absent; one outside 1 to 90 is refused.
 */
const Days = z.coerce.number().int().min(1).max(90);
const OfLake = z.object({
  lakeLevelDaysLimit: Days.default(7),
  lakeTurbidityDaysLimit: Days.default(60),
  /** Days of weather up to and with the day itself. */
  daysOfHistory: Days.default(3),
  /** A past day, to look back at. */
  date: z.iso.date().optional(),
});
const OfPlace = z.object({
  latitude: z.coerce.number().min(-90).max(90),
  longitude: z.coerce.number().min(-180).max(180),
  date: z.iso.date().optional(),
});
const Span = z.object({ startDate: z.iso.datetime({ offset: true }), endDate: z.iso.datetime({ offset: true }) });

const longestSpan = { days: 31 };

function findLake(sent: unknown) {
  const id = checked(z.coerce.number().int(), sent);
  const lake = worldLakes.find((known) => known.id === id);
  if (!lake) throw new Refusal(404, 'There is no such lake.');
  return lake;
}

/**
 * Other situations don't touch the weather, so null leaves it to the fronts.
 */
const actOf = (situation: Situation): Act => (situation === 'calm' || situation === 'storm' ? situation : null);

/** The midnight with which the asked day begins at the place. */
const dayOf = (date: string | undefined, zone: string) =>
  (date ? DateTime.fromISO(date, { zone }) : DateTime.now().setZone(zone)).startOf('day');

/** Hourly weather until six days after a day, and as many days back as asked for, the day itself included. */
const weatherOf = (place: Place, day: DateTime, days: number, situation: Situation) =>
  situation === 'no-data'
    ? []
    : weatherSlices(place, day.minus({ days: days - 1 }), day.plus({ days: 7 }), actOf(situation));

/** The weather and the water that the app's advice rests on. */
export function conditionsRouter() {
  const router = Router();

  // Must be registered before `/Conditions/:id`, which would otherwise take "historic-weather" for
  // a lake's id when no id follows.
  router.get('/Conditions/historic-weather{/:id}', (request, response) => {
    const place: Place = request.params.id ? findLake(request.params.id) : checked(OfPlace, request.query);
    const { startDate, endDate } = checked(Span, request.query);
    // Keeps the offset that was sent, because the slices are dated in the zone of the start.
    const [start, end] = [startDate, endDate].map((text) => DateTime.fromISO(text, { setZone: true }));
    // Exactly 31 days still pass, and so does a span whose start and end are equal.
    if (!start || !end || end < start || end > start.plus(longestSpan)) {
      throw new Refusal(400, 'The dates must span at most 31 days.');
    }
    const situation = situationOf(request);
    // weatherSlices stops just before its end, so one extra millisecond includes the hour at which
    // the span ends: 6:00 to 7:00 gives two slices.
    response.json(situation === 'no-data' ? [] : weatherSlices(place, start, end.plus(1), actOf(situation)));
  });

  router.get('/Conditions', (request, response) => {
    // Taking the date out leaves the coordinates, which serve as the place.
    const { date, ...place } = checked(OfPlace, request.query);
    response.json({
      inflowGenerationSchedules: null,
      outflowGenerationSchedule: null,
      weather: weatherOf(place, dayOf(date, tzLookup(place.latitude, place.longitude)), 3, situationOf(request)),
    });
  });

  router.get('/Conditions/:id', (request, response) => {
    const lake = findLake(request.params.id);
    const { date, ...days } = checked(OfLake, request.query);
    const day = dayOf(date, lake.timeZone);
    const situation = situationOf(request);
    const hasData = situation !== 'no-data';
    // For a past day the readings run to its last hour; for today they stop now, so none come from
    // the future.
    const lastReading = DateTime.min(day.endOf('day'), DateTime.now());
    // Without data, spreading false adds nothing, so the fields for maps and generation are
    // absent, while levels and weather remain as empty lists. The name, facts and characteristics
    // of the lake are sent either way.
    response.json({
      lakeId: lake.id,
      lakeName: lake.name,
      ...factsOf(lake),
      ...characteristicsOf(lake),
      ...(hasData && mapsOf(lake, day, days.lakeTurbidityDaysLimit)),
      ...(hasData && generationSchedules(lake, day)),
      lakeLevels: hasData ? lakeLevels(lake, lastReading.minus({ days: days.lakeLevelDaysLimit }), lastReading) : [],
      weather: weatherOf(lake, day, days.daysOfHistory, situation),
    });
  });

  return router;
}
