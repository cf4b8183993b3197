import { DateTime } from 'luxon';
import type { SectionOfLakeBounds } from '@/lakes/conditions';
import type { LakeRecord } from '@/lakes/Lake';
import type { LakeMaps, TidalAreaMap, WaterClarityMap } from '@/lakes/mapData';
import type { MajorSectionOfLake, SectionOfLake } from '@/lakes/vocabulary';
import { clarityRange } from './clarity';
import { madeLake, shapeOf } from './catalogue';
import type { WorldLake } from './lakes';
import { passes } from './satellite';
import type { Box } from './tile';
import { tidalRange } from './tides';
import { tilePaths } from './tileSets';

const hour = 3_600_000;
/** Forecasts are made every six hours and take one to compute. */
const betweenRuns = 6 * hour;

/** To about a metre. */
const edges = (box: Box) => {
  const [minLongitude, minLatitude, maxLongitude, maxLatitude] = box.map((edge) => Number(edge.toFixed(5))) as Box;
  return { minLongitude, minLatitude, maxLongitude, maxLatitude };
};

/** What the app keeps of a lake as it is sent. */
type PlainFacts = Omit<
  LakeRecord,
  'id' | 'name' | 'location' | 'lakeType' | 'fullPool' | 'bounds' | 'surfaceAcres' | 'polygonIds'
>;

/** What the catalogue and the conditions both tell of a lake. */
export function factsOf(lake: WorldLake) {
  const { state, county, averageDischarge, hasTurbidityMap, hasSectionOfLakeMap, tidalAreaKey } = lake;
  const plain: PlainFacts = {
    state,
    county,
    averageDischarge,
    hasTurbidityMap,
    hasSectionOfLakeMap,
    tidalAreaKey,
  };
  return {
    ...plain,
    longitude: lake.longitude,
    latitude: lake.latitude,
    lakeType: lake.lakeType,
    fullPoolFtAMSL: lake.fullPool,
    ...edges(shapeOf(lake).bounds),
  };
}

/** The start of the latest forecast that was ready at an instant, as yyyyMMddHH. */
export function latestRun(at: number) {
  const start = new Date(Math.floor((at - hour) / betweenRuns) * betweenRuns);
  return start.toISOString().slice(0, 13).replaceAll(/\D/g, '');
}

function tidalAreaMap(lake: WorldLake, at: number): Required<TidalAreaMap> | null {
  if (!lake.tidalAreaKey) return null;
  const run = latestRun(at);
  const cycle = `${run.slice(0, 8)}_${run.slice(8)}`;
  const frames = `h0${tidalRange.back}_f0${tidalRange.ahead}`;
  return {
    id: Number(run) * 100 + lake.id,
    cycle,
    tilePath: tilePaths.tides(lake, `${cycle}_${frames}`),
    minZoomLevel: 8,
    maxZoomLevel: 11,
  };
}

interface Maps extends Omit<LakeMaps, 'waterClarityMaps'> {
  sectionsOfLakeBounds: SectionOfLakeBounds[];
  lakeTurbidityMaps: Omit<WaterClarityMap, 'timestamp'>[];
}

/** The maps of a lake as they stood on a day: clarity of the last `days`, and the newest of everything else. */
export function mapsOf(lake: WorldLake, date: DateTime, days: number): Maps {
  const at = Math.min(DateTime.now().toMillis(), date.endOf('day').toMillis());
  const clearDays = lake.hasTurbidityMap ? passes(lake, at, days, 0.35) : [];
  return {
    sectionsOfLakeBounds: lake.hasSectionOfLakeMap
      ? madeLake(lake).sections.map(({ major, minor, bounds }) => ({
          majorSectionOfLake: major as MajorSectionOfLake,
          minorSectionOfLake: minor as SectionOfLake,
          bounds: edges(bounds),
        }))
      : [],
    sectionOfLakeMap: lake.hasSectionOfLakeMap ? { tilePath: tilePaths.sections(lake) } : null,
    lakePolygonMap: { tilePath: tilePaths.lakes },
    tidalAreaMap: tidalAreaMap(lake, at),
    lakeTurbidityMaps: clearDays.map((day) => {
      const { min, max } = clarityRange(lake, day);
      return { revision: 1, date: day, tilePath: tilePaths.clarity(lake, day), minTurbidity: min, maxTurbidity: max };
    }),
  };
}
