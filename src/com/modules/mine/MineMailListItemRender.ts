import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { replayBattle } from "@com/modules/controls/ranks/replayBattle.ts";
import type { MailValue } from "@generated/proto/com/data/vo/mail.ts";
import { MineMailListItemRenderUI } from "@generated/ui/mine/MineMailListItemRenderUI.ts";

const WON = 1;

/** The report of one fight for a hole. */
export class MineMailListItemRender extends MineMailListItemRenderUI<MailValue> {
  constructor() {
    super();
    this.onTap(this.SeeReport, () => replayBattle(this.Data.info ?? ""));
  }

  override commitData(): void {
    const { ctitle, state, time, text } = this.Data;
    this.Seal.skin = GameConfig.getSpritePath("Ranks", state === WON ? "won" : "lost");
    this.Title.text = ctitle;
    this.Title.color = state === WON ? ColorHelper.GreenString : ColorHelper.RedString;
    this.Time.text = StringHelper.formatTime5(time);
    this.Content.text = text ?? "";
  }
}
