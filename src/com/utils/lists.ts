/** The numbers of a list as tables and messages write it: "3,0,7". */
export const readNumbers = (list: string | null | undefined): number[] => (list ? list.split(",").map(Number) : []);

/** A random entry of a list that is not empty. */
export const anyOf = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)];

export const sumOf = (numbers: readonly number[]): number => numbers.reduce((sum, it) => sum + it, 0);
