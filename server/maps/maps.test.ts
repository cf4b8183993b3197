import { startService } from '../testService';

const service = await startService();
afterAll(service.stop);

test('the catalogue holds the lakes of the types that are asked for', async () => {
  const { body } = await service.call('GET /v1/Lakes?supportedMapLakeTypes=7&supportedMapLakeTypes=4');
  expect(body.length).toBeGreaterThan(4);
  for (const lake of body) {
    expect(lake).toMatchObject({ lakeType: 7, polygonIds: [expect.any(String)] });
    expect(lake.minLongitude).toBeLessThan(lake.longitude);
    expect(lake.maxLatitude).toBeGreaterThan(lake.latitude);
  }
});

test('a base map names a tile set for each type, and each has tiles', async () => {
  const { body } = await service.call('GET /v1.0/BaseMap');
  expect(body.map(({ baseMapType }: { baseMapType: number }) => baseMapType)).toEqual([1, 2, 3, 4, 5]);
  for (const { tilePath } of body)
    expect((await service.call(`GET /tiles/${tilePath}/10/240/412.pbf`)).status).toBe(200);
});

test('a forecast is found by its cycle, and before it the earlier ones', async () => {
  const { body } = await service.call('GET /v1.0/FlowForecastMaps?cycle=2026071012&recordCount=2');
  expect(body.map(({ cycle }: { cycle: string }) => cycle)).toEqual(['2026071012', '2026071006']);
  const [path] = body[0].tilePath.split('.pmtiles');
  expect((await service.call(`GET /tiles/v2/${path}/10/240/412.pbf`)).status).toBe(200);
});

test.each([
  ['a lake of the wild', 28.12, -81.62, { name: 'Lake Palmetta', county: 'Polk', state: 'Florida' }],
  ['dry land', 32.35, -95.3, { county: 'Smith', state: 'Texas' }],
  ['the sea', 27, -90, {}],
])('the place of %s', async (_, latitude, longitude, place) => {
  const { body } = await service.call(`GET /v1.0/UserLakes/lookup?latitude=${latitude}&longitude=${longitude}`);
  expect(body).toEqual(place);
});

test.each([
  ['/v1/Lakes?supportedMapLakeTypes=big', 400],
  ['/v1.0/FlowForecastMaps?cycle=yesterday', 400],
  ['/v1.0/satellite-tile/TileAvailability/dates?west=1', 400],
  ['/v1.0/UserLakes/lookup?latitude=north&longitude=0', 400],
  ['/tiles/lakes/3/8/0.pbf', 400],
  ['/tiles/lakes/3/x/0.pbf', 400],
  ['/tiles/constructor/3/1/1.pbf', 404],
  ['/tiles/clarity/36/2026-13-45/3/1/1.pbf', 404],
  ['/tiles/recent-satellite/soon/7/1/1.webp', 400],
  ['/tiles/none', 404],
  ['/fonts/constructor/0-255.pbf', 404],
  ['/styles/none.json', 404],
])('%s is refused in words', async (path, status) => {
  const answer = await service.call(`GET ${path}`);
  expect(answer).toEqual({ status, body: { message: expect.stringMatching(/\w/) } });
});
