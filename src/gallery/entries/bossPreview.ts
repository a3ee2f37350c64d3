import { GlobalModel } from "@com/global/GlobalModel.ts";
import { MonsterPopup } from "@com/modules/controls/battle/MonsterPopup.ts";
import { timer } from "@engine";
import { HangupFloorInfoResponse, HangupHeroValue } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "MonsterPopup",
  async show() {
    const stage = await startGame();
    const heros = [new HangupHeroValue({ id: 10001 }), new HangupHeroValue({ id: 10235, captain: 1 })];
    const curFloorValue = new HangupFloorInfoResponse({ isboss: 1, heros });
    GlobalModel.instance.isUboThreeModel = () => ({ curFloorValue }) as never;
    MonsterPopup.Show();
    timer.loop(5000, stage, () => MonsterPopup.Show());
  },
} satisfies Entry;
