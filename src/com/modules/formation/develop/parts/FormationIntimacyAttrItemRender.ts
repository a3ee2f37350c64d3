import { attributeName } from "@com/component/helper/bonuses.ts";
import { FormationIntimacyAttrItemRenderUI } from "@generated/ui/formation/develop/FormationIntimacyAttrItemRenderUI.ts";
import type { HeroIntimacyData } from "../model.ts";

/** What one intimacy level gives; grey until the hero has reached it. */
export class FormationIntimacyAttrItemRender extends FormationIntimacyAttrItemRenderUI<HeroIntimacyData> {
  override commitData(): void {
    const { level, attrId, value, curLevel } = this.Data;
    this.Level.text = level;
    this.AttrName.text = attributeName(attrId);
    this.Num.text = `+${value}`;
    this.grey = curLevel < level;
    this.alpha = this.grey ? 0.8 : 1;
  }
}
