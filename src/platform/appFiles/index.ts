/** Phones have the app's files from the start. */
export const keepAppFiles = async (): Promise<void> => undefined;
