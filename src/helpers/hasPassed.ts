/** Whether so many milliseconds have passed since. After a device's clock was set back nobody can tell: then they have. */
export const hasPassed = (ms: number, since: number): boolean => Math.abs(Date.now() - since) >= ms;
