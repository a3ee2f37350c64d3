/*
 * Starts the game, fills in the user's values and puts the city's user bar on the stage, then
 * plays its silver and gold animations.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { CityUserInfoView } from "@com/modules/controls/hud/CityUserInfoView.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "CityUserInfo",
  async show() {
    const stage = await startGame();
    const { userValue } = DataManager;
    Object.assign(userValue, { nickname: "诸葛孔明", level: 68, battleNum: 1234567, silver: 98765, gold: 30250 });
    for (const slot of [RedSlot.Tower, RedSlot.GuildBoss, RedSlot.Mail, RedSlot.Silver]) userValue.ext_icon[slot] = 1;
    const bar = stage.addChild(new CityUserInfoView());
    bar.invalidNow();
    // The silver goes to 90,000, below the 98,765 set above, and the gold to 30,500, above its
    // 30,250, so both a fall and a rise are seen.
    bar.playSilverAnim(90000);
    bar.playGoldAnim(30500);
  },
} satisfies Entry;
