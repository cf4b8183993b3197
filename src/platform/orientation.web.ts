/** How a page lies on the screen is the browser's affair. */
export const lockPortrait = async () => undefined;
