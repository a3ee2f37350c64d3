/*
 * Takes one character through several stages of the game and at each lets DotFollower go after the
 * red dots, expecting no lies from it. The stages build on each other, as the game is entered only
 * once, so their order matters. What was pressed at all of them is gathered for the last test.
 */
import { DataManager } from "@com/data/DataManager.ts";
import type * as post from "@practice/areas/mail.ts";
import { DotFollower } from "@test/DotFollower.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// What is lit can be done. A veteran does the same in a file of his own, since a page holds one client.

beforeAll(() => game.enter({ record: { level: 12 } }));

/** One character, as he grows. */
const players: Record<string, () => Promise<unknown>> = {
  "a new player": () => game.player.area<typeof post>("mail").deliver("甲", "9,99901,500"),
  // Takes all the gold and all but 900 of the silver: of 10,000 silver, 9,100 go.
  async "a poor one"() {
    const { gold, silver } = DataManager.userValue;
    await game.player.take(`9,99902,${gold}|9,99901,${silver - 900}`);
    await game.player.change({ level: 35 });
  },
  "a rich one": () => game.player.give("9,99901,9000000|9,99902,50000|9,99903,400000"),
  async "a member of a guild"() {
    await game.tap("军团");
    await game.tap("申请加入");
    await game.later({ minutes: 1 });
    // Applying is not yet belonging: he counts as a member once the guild's id is above 0.
    await game.until(() => DataManager.userValue.family_id > 0);
  },
};

/**
 * Filled by the tests of the players and read by the last test, which therefore fails when run
 * alone.
 */
const pressed: string[] = [];

test.for(Object.keys(players))("%s is promised nothing in vain by red dots", async (name) => {
  await players[name]!();
  const follower = new DotFollower(game);
  const lies = await follower.follow();
  // Gathered before the checks, so that a lie at one stage does not hide its presses from the last
  // test.
  pressed.push(...follower.pressed);
  expect(lies).toEqual([]);
  // Without this, a follower that found no dot to press would pass, having met no lies.
  expect(follower.pressed.length).toBeGreaterThan(20);
});

test("on the way heroes were fielded and mails read", () => {
  expect(pressed.filter((it) => /BtnSelect \(上阵\)$/.test(it))).not.toEqual([]);
  expect(pressed.filter((it) => /MailList.*\(领取\)$/.test(it))).not.toEqual([]);
});
