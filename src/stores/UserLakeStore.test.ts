import axios from 'axios';
import { StatusTypeCode, type UserLake } from '@/lakes/UserLake';
import type { CustomerIOService } from '@/services/CustomerIOService';
import { AccountStore } from './AccountStore';
import { UserLakeStore } from './UserLakeStore';

test('deleted lakes are hidden, and a lake may have no bounds', () => {
  const store = new UserLakeStore(axios.create(), new AccountStore({} as CustomerIOService));
  expect(store.userLakes).toEqual([]);

  const pond: UserLake = {
    userLakeId: 1_000_001,
    userId: 'device',
    name: 'Mill Pond',
    latitude: 34.5,
    longitude: -86.5,
    state: 'AL',
    county: 'unknown',
    surfaceAcres: 12,
    lakeType: 8,
    minLatitude: 34.4,
    maxLatitude: 34.6,
    minLongitude: -86.6,
    maxLongitude: -86.4,
    isNameManuallyEntered: true,
    isStateManuallyEntered: false,
    isCountyManuallyEntered: false,
    lakeQuestions: [],
    polygonComponents: [{ source: null, polygonId: 'a' }],
    status: StatusTypeCode.Active,
  };
  store.localUserLakes = [
    pond,
    { ...pond, userLakeId: 1_000_002, status: StatusTypeCode.Deleted },
    { ...pond, userLakeId: 1_000_003, minLatitude: 0 },
  ];

  expect(store.userLakes).toMatchObject([
    {
      id: 1_000_001,
      location: { longitude: -86.5, latitude: 34.5 },
      lakeType: 'Small Reservoir -No Smallmouth',
      bounds: { min: { longitude: -86.6, latitude: 34.4 }, max: { longitude: -86.4, latitude: 34.6 } },
      polygonIds: ['a'],
    },
    { id: 1_000_003, bounds: null },
  ]);
});
