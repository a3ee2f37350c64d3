/** The numbers of a list as tables and messages write it: "3,0,7". */
export const readNumbers = (list: string | null | undefined): number[] => (list ? list.split(",").map(Number) : []);

/** A random entry of a list that is not empty. */
export const anyOf = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)];

export const sumOf = (numbers: readonly number[]): number => numbers.reduce((sum, it) => sum + it, 0);

/** The same fields with texts in place of numbers, since shells and web servers may give either. */
export const asTexts = <Fields extends object>(fields: Fields): Fields =>
  Object.fromEntries(
    Object.entries(fields).map(([name, it]) => [name, typeof it === "number" ? String(it) : it]),
  ) as Fields;
