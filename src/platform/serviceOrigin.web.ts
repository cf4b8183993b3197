/** The local service serves the page too. Unit tests have no page. */
export const serviceOrigin = typeof location === 'undefined' ? '' : location.origin;
