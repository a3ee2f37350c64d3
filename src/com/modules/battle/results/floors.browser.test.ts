// Floors whose fights the client has not followed to their end.
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { FIRST_FLOOR } from "@com/modules/controls/home/HomeModel.ts";
import type { HangupThreeView } from "@com/modules/hangupThree/HangupThreeView.ts";
import { battle } from "@com/server/operations/adventures.ts";
import type * as area from "@practice/areas/battle.ts";
import type * as campaign from "@practice/areas/campaign.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import { battleView } from "../replays.fixture.ts";

const server = game.player.area<typeof area>("battle");
const floorOf = () => game.player.area<typeof campaign>("campaign").floorOf();
const isWon = async () => (await server.outcomeOf(battleView().model.BattleKey)).isWin;
let home: HangupThreeView;

beforeAll(async () => {
  await game.enter({ record: { level: 30 } });
  home = await game.screen("HangupThree");
  await server.rig({ outcome: "win" });
});

async function challenge(): Promise<void> {
  await game.tap("BtnNewEvent");
  // A floor may open with a story or go straight to the field, so either ends the wait; a story is
  // skipped before waiting for the field itself.
  await game.until(() => game.shows("DialoguePopup") || battleView().field);
  if (game.shows("DialoguePopup")) await game.tap("DialoguePopup/Skip");
  await game.until(() => battleView().field);
}

/** As a lost connection does. */
const breakOff = (): void => void battleView().model.dispatchEvent("ExitBattleEvent");

async function recover(): Promise<void> {
  // What comes late after a skip may have the client claim the result once more.
  game.allowRefusal(battle.initReceive);
  // The model still holds the key of the battle that was broken off, and the offer is made for
  // that key.
  GlobalModel.instance.dispatchEvent("RecoverBattleReadyTips", battleView().model.BattleKey);
  await game.sees("恢复战斗");
  await game.tap("BtnConfirm");
  await game.fight();
}

/** The story that is told now, as its first words. */
async function story(): Promise<string | undefined> {
  await game.pass(1000);
  const told = game.shows("DialoguePopup") ? game.texts("DialoguePopup").join() : "";
  if (told) await game.tap("DialoguePopup/Skip");
  const rows = DataManager.getRows("JsonHangupDrop");
  // A text such as 1#10010#好！ is cut at #, and up to four characters of its third part are looked
  // for in the popup. Empty texts are passed over, so without a story the result is undefined.
  return rows.map((it) => it.desc_after).find((it) => it && told.includes(it.split("#")[2]!.slice(0, 4)));
}

/** The home screen leads on from the floor that was fought. */
const movesOn = (won: number) => game.until(() => home.model.floor === FIRST_FLOOR + won + 1, `for floor ${won + 1}`);

test.each([
  ["the current floor", []],
  ["any floor that it is asked about", ["floorAsked"]],
] as const)("home follows floors whose fights broke off, on a server that describes %s", async (_, taken) => {
  await game.take(taken);
  // Each pass wins two floors. With floorOf() at 3, the first win moves home to FIRST_FLOOR + 4;
  // that floor is then fought, broken off and recovered, its row gives the expected story, and
  // home ends on FIRST_FLOOR + 5. The flag decides whether the server has the second win before
  // the break, since the result screen works out the recovered floor differently in the two cases.
  for (const isCounted of [true, false]) {
    const floor = await floorOf();
    await challenge();
    await game.until(isWon);
    breakOff();
    await movesOn(floor);

    await challenge();
    if (isCounted) await game.until(isWon);
    breakOff();
    await recover();
    const row = DataManager.getJsonItem("JsonHangupDrop", FIRST_FLOOR + floor + 1)!;
    expect(await story()).toBe(row.desc_after || undefined);
    await movesOn(floor + 1);
  }
});

test("the story before a fight makes way for a battle that the player takes up again", async () => {
  await challenge();
  breakOff();
  const row = DataManager.getJsonItem("JsonHangupDrop", home.model.floor!)!;
  // Gives this floor an opening story if it has none, so that the popup awaited below is sure to
  // have a text.
  Object.assign(row, { desc_front: row.desc_front || "1#1#杀！" });
  await game.tap("BtnNewEvent");
  await game.sees("DialoguePopup");
  await recover();
});

test("a line that breaks while a battle is offered again leaves one offer, and none after the battle", async () => {
  await challenge();
  breakOff();
  GlobalModel.instance.dispatchEvent("RecoverBattleReadyTips", battleView().model.BattleKey);
  await game.sees("恢复战斗");
  await game.cut();
  // The server offers it once more.
  await game.pass(6000);
  await game.tap("BtnConfirm");
  await game.fight();
  await game.pass(1000);
  // Checked after the battle, when a second offer left over from before the cut would be showing.
  expect(game.shows("恢复战斗")).toBe(false);
});
