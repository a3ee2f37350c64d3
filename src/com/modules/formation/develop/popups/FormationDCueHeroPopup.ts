import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { developPages } from "../developPages.ts";
import { DevelopDialog } from "./DevelopDialog.ts";

/** Develops one hero outside the lineup: level, advance and stars. */
export class FormationDCueHeroPopup extends popup("FormationDCueHeroPopup", DevelopDialog, {
  module: "Formation",
}) {
  constructor() {
    super();
    this.Title.text = text("formation_yxpy");
    this.CloseLabel.text = text("common_clickblankclose");
  }

  onShow(hero: HeroInfo, tab = 0): void {
    this.offer([hero], 0, developPages.slice(0, 3), tab);
  }
}
