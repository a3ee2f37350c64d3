/*
 * Drives the space battle screens in a running game through taps and waits for what they show. One
 * game, entered once, serves all the tests, so each closes the popups it opened before the next
 * begins. The lineup test also compares the client's positions with the server's team.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { formation } from "@com/server/operations/index.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type * as teams from "@practice/areas/teams.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import { checkpoints, nextOf } from "./checkpoints.ts";

const positions = () => readNumbers(DataManager.getCurHeroTeam()!.teamInfo.teamPosHerosPid);

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.open("SpaceBattle");
});

test("the way leads to the neighbours in the next row", () => {
  // Each checkpoint's neighbours are joined by commas, and checkpoints by spaces: 1 leads to 2 and
  // 3, 17 and 18 both to 19. The trailing space stands for 19, which leads nowhere.
  const ways = "2,3 4,5 5,6 7 7,8 8 9,10 10,11 12 12,13 13 14,15 15,16 17 17,18 18 19 19 ";
  expect(checkpoints.map(nextOf).join(" ")).toBe(ways);
});

test("the bonuses and the last checkpoint open, and no other", async () => {
  await game.tap("Gain");
  await game.sees("BuffList/0/加成效果");
  await game.tap("SpaceBattleBuffPopup/BtnClose");
  for (const checkpoint of [1, 17, 18, 19]) await game.tap(`Checkpoint${checkpoint}`);
  await game.reads("MonsterName", "敌方名字");
  await game.tap("SpaceBattleDetailsPopup/BtnClose");
});

test("the lineup swaps and replaces heroes with the server, and minds locked positions", async () => {
  const [first, , , fourth] = positions();
  await game.player.change({ level: 35 });
  await game.until(() => DataManager.userValue.level === 35);
  await game.tap("Arraying");
  await game.tap("BoxAnim1");
  await game.sees("AttributeFrame");
  await game.tap("BoxAnim6");
  // The locked position sends nothing and leaves the first hero picked up, so the next tap
  // completes a swap of positions 1 and 4.
  expect(game.sent(formation.heroTeamPos)).toBe(0);
  await game.tap("BoxAnim4");
  await game.until(() => positions()[3] === first && positions()[0] === fourth);

  await game.settle();
  // After the swap this position holds `first`, so replacing its hero takes `first` out of the
  // lineup.
  await game.tap("BoxAnim4");
  await game.tap("Replace");
  await game.tap("PickList/0");
  await game.tap("BtnSelect");
  await game.until(() => !positions().includes(first!));
  const team = await game.player.area<typeof teams>("teams").currentTeam();
  expect(readNumbers(team.teamPosHerosPid)).toEqual(positions());
  // The newcomer takes over the gear.
  await game.answered();
  expect([first!, positions()[3]!].map((pid) => DataManager.getEquipListWithHeroPid(pid).length)).toEqual([0, 6]);
  await game.tap("SpaceBattleArrayPopup/BtnClose");
});

test.each([
  ["SpaceBattleBuffSelectPopup", "Select", "请先选择一项加成"],
  ["SpaceBattleRewardSelectPopup", "Confirm", "请先选择一份奖励"],
] as const)("%s forgets its choice when it closes", async (name, button, reminder) => {
  // The second round finds the reminder again only if closing dropped the choice of the first.
  for (let i = 0; i < 2; i++) {
    await game.open(name);
    await game.tap(`${name}/${button}`);
    await game.sees(reminder);
    // A reminder still on screen would fail the check below that none is shown.
    await game.gone(reminder);
    await game.tap("Select1");
    await game.tap(`${name}/${button}`);
    expect(game.shows(reminder)).toBe(false);
    await game.tap(`${name}/BtnClose`);
    await game.gone(name);
  }
});

test.each(["SurpriseShop", "Recovery", "Resurrection"] as const)("the event %s opens by name", async (event) => {
  await game.open(`SpaceBattle${event}Popup`);
  await game.tap(`SpaceBattle${event}Popup/BtnClose`);
  await game.gone(`SpaceBattle${event}Popup`);
});
