import type { ValueOf } from '@/types';

/** The mark is the ring above (U+02DA), not the degree sign. */
export const Temperature = { Fahrenheit: '˚F', Celsius: '˚C' } as const;
export type Temperature = ValueOf<typeof Temperature>;

export const Speed = { MilesPerHour: 'mph', Knots: 'kts' } as const;
export type Speed = ValueOf<typeof Speed>;

export const Distance = { Feet: 'ft', Meters: 'm' } as const;
export type Distance = ValueOf<typeof Distance>;

export const Pressure = { InchesMercury: 'inHG', Millibars: 'mb' } as const;
export type Pressure = ValueOf<typeof Pressure>;
