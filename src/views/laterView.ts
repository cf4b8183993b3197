import { lazy } from 'react';

type Views = typeof import('./later');

/** A view that needn't be there when the first screen stands. Show it inside `Suspense`. */
export const laterView = <Name extends keyof Views>(name: Name) =>
  lazy<Views[Name]>(async () => ({ default: (await import('./later'))[name] }));
