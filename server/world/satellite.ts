import { effect, frontsAround, type Place } from '../conditions/weather';

const day = 86_400_000;
/** A satellite returns over the same place after so many days. */
const revisit = 5;
/** It passes in the late morning of the country's middle. */
const passHour = 17;

/** How much of the sky clouds cover when the satellite passes on a day (yyyy-MM-dd), from 0 to 1 and more. */
export function cloudsOver(place: Place, date: string) {
  const time = Date.parse(date) / 3_600_000 + passHour;
  return effect(frontsAround(place, time), time, -2, 17, 10);
}

/** The days with imagery of a place, newest first: up to an instant, for some days back, under few enough clouds. */
export function passes(place: Place, until: number, days: number, mostClouds: number) {
  // Neighbouring strips of the country are seen on different days.
  const strip = Math.round(place.longitude / 2);
  // The pictures take some hours to arrive.
  const last = Math.floor((until - (passHour + 4) * 3_600_000) / day);
  return Array.from({ length: days }, (_, back) => last - back)
    .filter((number) => (number + strip * 2) % revisit === 0)
    .map((number) => new Date(number * day).toISOString().slice(0, 10))
    .filter((date) => cloudsOver(place, date) <= mostClouds);
}
