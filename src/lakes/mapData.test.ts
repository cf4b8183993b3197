/*
 * Checks which hours a tidal map covers, as told by its path and run, and how the list of base
 * maps becomes named URLs.
 */
import { baseApi } from '@/services/api';
import { getBaseMaps, getTidalAreaMapFrameRange, isTimestampInTidalAreaMapRange } from './mapData';

test.each([
  ['tides/a_h024_f048', -24, 48],
  ['tides/a_f048_h024', -24, 48],
  ['tides/a_x1_f048', 0, 48],
  ['tides', 0, 48],
])('the hours of the tidal map %s', (path, min, max) => {
  expect(getTidalAreaMapFrameRange(path)).toEqual({ min, max });
});

test('a tidal map covers both ends of its range', () => {
  // The run starts at 06:00 UTC and covers two hours back to four ahead, so 04:00 to 10:00 with
  // both ends included.
  const map = { id: 1, cycle: '20260304_06', tilePath: 'a_h002_f004', minZoomLevel: 1, maxZoomLevel: 2 };
  const at = (hour: number) => isTimestampInTidalAreaMapRange(map, Date.UTC(2026, 2, 4, hour));
  expect([3, 4, 10, 11].map(at)).toEqual([false, true, true, false]);
  expect(isTimestampInTidalAreaMapRange({ ...map, cycle: 'now' }, Date.UTC(2026, 2, 4, 6))).toBe(false);
});

test('of two base maps of one type the later counts, unknown types are skipped', async () => {
  // Types count from 1, so 2 is the second field, and 6 lies past the five known ones.
  const data = [2, 6, 2].map((baseMapType, index) => ({ baseMapType, tilePath: `${index}` }));
  vi.spyOn(baseApi, 'get').mockResolvedValue({ data });
  expect(await getBaseMaps()).toEqual({ lakePolygonsUrl: '2' });
});
