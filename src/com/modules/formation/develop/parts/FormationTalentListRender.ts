import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { FormationTalentListRenderUI } from "@generated/ui/formation/develop/FormationTalentListRenderUI.ts";
import type { Talent } from "../talents.ts";

/** One talent with what unlocks it; green once the hero has it. */
export class FormationTalentListRender extends FormationTalentListRenderUI<Talent> {
  override commitData(): void {
    const { name, info, level, isReached } = this.Data;
    this.Name.text = name;
    this.Condition.text = `(${text("formation_unlockcondition", level)})`;
    this.Condition.color = isReached ? ColorHelper.GreenString : ColorHelper.RedString;
    this.Info.text = info;
    this.Info.color = isReached ? ColorHelper.GreenString : ColorHelper.GetColorStr(0);
  }
}
