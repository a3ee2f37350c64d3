/** The names that more than one of these areas define. */
type Repeated<Areas> = Areas extends [infer First, ...infer Rest]
  ? (keyof First & KeysOf<Rest[number]>) | Repeated<Rest>
  : never;
type KeysOf<Area> = Area extends unknown ? keyof Area : never;

/**
 * One class in several files: gives a class the members of its areas, getters included. The class is joined to them by
 * type with `interface X extends …`; see `DataManager.ts`. Only for `GlobalModel` and `DataManager`: a screen is composed
 * of `ViewPart`s.
 *
 * No member may be defined twice. The compiler refuses two areas that share one; a clash with the class or its bases
 * throws at start.
 */
export function joinAreas<Areas extends object[]>(
  type: [Repeated<Areas>] extends [never] ? { prototype: object } : { definedTwice: Repeated<Areas> },
  ...areas: Areas
): void;
export function joinAreas(type: object, ...areas: object[]): void {
  const { prototype } = type as { prototype: object };
  for (const area of areas) {
    const repeated = Object.keys(area).find((name) => name in prototype);
    if (repeated) throw new Error(`The member "${repeated}" is defined twice.`);
    Object.defineProperties(prototype, Object.getOwnPropertyDescriptors(area));
  }
}
