import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { GuideListRanderUI } from "@generated/ui/controls/tutorial/GuideListRanderUI.ts";

/** A guide of which the server has told nothing is not done. */
export const guideState = (id: number): number =>
  DataManager.guide?.values.find((it) => it.id === id)?.state ?? ClaimState.NotYet;

/** The tips of a chain's steps, one a line. */
function tipsFrom(first: number): string {
  const tips = new Map<number, string>();
  for (let id = first; id > 0 && !tips.has(id); ) {
    const step = DataManager.getJsonItem("JsonGuideNewSteps", id);
    tips.set(id, step?.tips ?? "");
    id = step?.nextstep ?? 0;
  }
  return [...tips.values()].filter((it) => it && it !== "无").join("\n");
}

/** One guide of the list: what it teaches, its reward, and a lock until its level. */
export class GuideListRander extends GuideListRanderUI<Row<"JsonGuideNews">> {
  constructor() {
    super();
    this.Suo.drawRect(0, 0, this.width, this.height, "#000000", 0.5);
  }

  override commitData(): void {
    const { id, oepn_level, mission_desc, plot_reward, modules_name, modules_icon } = this.Data;
    const state = guideState(id);
    const isLocked = DataManager.userValue.level < oepn_level && state !== ClaimState.Ready;
    this.GuideTitle.text = mission_desc;
    this.Name.text = modules_name;
    this.Icon.skin = modules_icon && GameConfig.getImagePath("City", modules_icon);
    this.Description.text = tipsFrom(id);
    this.GuiRd.refresh();
    this.GuiRd.scrollY = 0;
    this.Reward.show(plot_reward);
    this.Suo.visible = this.Guidelines.disabled = isLocked;
    this.OpenLevel.text = text("limitLevel_djkf", oepn_level);
    this.Receive.label = text(state === ClaimState.Claimed ? "guides_ylq" : "guides_lq");
    this.Receive.disabled = state !== ClaimState.Ready;
  }
}
