import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { CatchDescItemRenderUI } from "@generated/ui/controls/map/CatchDescItemRenderUI.ts";

const PLAYER = 1;
export const resultColors = { caught: "#b2ff50", failed: "#ff7950" };

/** One line of the talk with a wild hero. Its data is `speaker#line`: the player stands right, the hero left. */
export class CatchDescItemRender extends CatchDescItemRenderUI<string> {
  override commitData(): void {
    const [speaker, line] = this.Data.split("#");
    const { nickname, fashionId } = DataManager.userValue;
    const isPlayer = Number(speaker) === PLAYER;
    const hero = isPlayer ? null : DataManager.getJsonItem("JsonHero", speaker);
    const model = isPlayer ? fashionId : hero?.model_id;
    this.GuideBody.skin = model ? GameConfig.getBackgroundImagePath(String(model)) : "";
    this.GuideBody.x = isPlayer ? this.width - this.GuideBody.width - 4 : 4;
    this.Words.x = isPlayer ? 28 : 184;
    this.GuideName.text = isPlayer ? nickname : (hero?.name ?? "");
    this.GuideDesc.text = line;
  }

  showResult(isCaught: boolean): void {
    this.Zhao.text = text(isCaught ? "招降成功" : "招降失败");
    this.Zhao.color = isCaught ? resultColors.caught : resultColors.failed;
  }
}
