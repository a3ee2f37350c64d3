export const anyOf = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)];

/** True with the given probability in percent. */
export const happens = (percent: number): boolean => Math.random() * 100 < percent;
