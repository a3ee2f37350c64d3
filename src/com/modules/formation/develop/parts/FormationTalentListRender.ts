import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import type { Talent } from "@com/modules/controls/heroes/heroTraits.ts";
import { FormationTalentListRenderUI } from "@generated/ui/formation/develop/FormationTalentListRenderUI.ts";

/** One talent with what unlocks it; green once the hero has it. */
export class FormationTalentListRender extends FormationTalentListRenderUI<Talent> {
  override commitData(): void {
    const { name, info, level, active } = this.Data;
    this.Name.text = name;
    this.Condition.text = `(${text("formation_unlockcondition", level)})`;
    this.Condition.color = active ? ColorHelper.GreenString : ColorHelper.RedString;
    this.Info.text = info;
    this.Info.color = active ? ColorHelper.GreenString : ColorHelper.GetColorStr(0);
  }
}
