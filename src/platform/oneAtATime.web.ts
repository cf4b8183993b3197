export const oneAtATime = <T>(name: string, work: () => Promise<T>): Promise<T> => navigator.locks.request(name, work);
