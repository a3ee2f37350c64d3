export const anyOf = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)];

/** Whether something happens that does so this often in a hundred times. */
export const happens = (percent: number): boolean => Math.random() * 100 < percent;
