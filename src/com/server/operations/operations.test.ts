/*
 * Fails if two table entries outside `transaction` share an address, except for one pair at 22-46.
 */
import { expect, test } from "vitest";
import * as tables from "./index.ts";

test("an address belongs to one entry", () => {
  const { transaction: _, ...current } = tables;
  const entries: { dest: number; cmd: number }[] = Object.values(current).flatMap((table) => Object.values(table));
  const addresses = entries.map(({ dest, cmd }) => `${dest}-${cmd}`);
  // Keeps each occurrence after the first, so a third 22-46 would fail too.
  const repeated = addresses.filter((address, index) => addresses.indexOf(address) < index);
  expect(repeated).toEqual(["22-46"]);
});
