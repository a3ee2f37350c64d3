/**
 * One class in several files: gives a class the members of its areas, getters included. The class is joined to them by
 * type with `interface X extends …`; see `DataManager.ts`.
 */
export function joinAreas(type: { prototype: object }, ...areas: object[]): void {
  for (const area of areas) Object.defineProperties(type.prototype, Object.getOwnPropertyDescriptors(area));
}
