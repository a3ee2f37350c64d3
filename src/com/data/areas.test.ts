/*
 * Exercises the runtime check of `joinAreas`, which throws on a repeated name.
 */
import { expect, test } from "vitest";
import { joinAreas } from "./areas.ts";

test("an area can't replace a member of another area, of its class or of a base", () => {
  class Base {
    request(): void {}
  }
  class Whole extends Base {}
  // @ts-expect-error two areas define `count`
  expect(() => joinAreas(Whole, { count: 1 }, { name: "" }, { count: 2 })).toThrow('"count" is defined twice');
  // `request` is inherited from `Base`; it clashes because `in` searches the prototype chain.
  expect(() => joinAreas(Whole, { request() {} })).toThrow('"request" is defined twice');
});
