/*
 * Advances runs tick by tick without a screen, to check where pillars, ceiling and floor end them.
 */
import { expect, test } from "vitest";
import { Flight } from "./Flight.ts";

/** Every gap reaches from 100 to 250. */
const start = () => new Flight(780, () => 0);

test.each([
  [99, true],
  [100, false],
  [198, false],
  [201, true],
])("a bird held at %i hits the first pillars: %s", (height, hits) => {
  // 1900 ticks make 634 moves: the first pillars are passed at the 550th, and the second are still
  // out of reach.
  const flight = start();
  for (let tick = 0; tick < 1900; tick++) {
    // The bird falls at every second tick, before the pillars move.
    flight.y = tick % 2 ? height : height - 2;
    flight.tick();
  }
  expect([flight.isOver, flight.score]).toEqual([hits, hits ? 0 : 1]);
});

// Six ticks include three falls, which a tap turns into rises: 32 - 3 * 10 = 2.
test.each([
  [31, 0, true],
  [32, 2, false],
  [730, 730, true],
])("a tap at %i leaves the bird at %i, and ends the run: %s", (from, to, ends) => {
  const flight = start();
  flight.y = from;
  flight.lift();
  for (let tick = 0; tick < 6; tick++) flight.tick();
  expect([flight.y, flight.isOver]).toEqual([to, ends]);
});
