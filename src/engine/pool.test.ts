/*
 * Takes one node through the pool's whole cycle: handed out, given back reset and detached, taken
 * again, and destroyed when its key is cleared.
 */
import { expect, test } from "vitest";
import { Node } from "./node.ts";
import { pool } from "./pool.ts";

test("an object comes back as new, and never to two at once", () => {
  const create = () => new Node();
  const figure = pool.take("figure", create);
  expect(pool.take("figure", create)).not.toBe(figure);
  const parent = new Node();
  parent.addChild(figure);
  figure.rotation = 90;
  figure.anchorY = 0.5;
  figure.subscribe("click", () => {});
  pool.give("figure", figure);
  // The second return must change nothing: the shelf is a Set, so it holds the node once, and the
  // last take before the clear creates a new one.
  pool.give("figure", figure);
  expect(parent.numChildren).toBe(0);
  expect(pool.take("other", create)).not.toBe(figure);
  expect(pool.take("figure", create)).toBe(figure);
  expect([figure.rotation, figure.anchorY, figure.pivotY]).toEqual([0, null, 0]);
  expect(figure.hasEventListener("click")).toBe(false);
  expect(pool.take("figure", create)).not.toBe(figure);

  pool.give("figure", figure);
  pool.clear("figure");
  expect(figure.destroyed).toBe(true);
  expect(pool.take("figure", create)).not.toBe(figure);
});
