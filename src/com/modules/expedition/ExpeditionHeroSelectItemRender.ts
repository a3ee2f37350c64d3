import { text } from "@com/component/helper/StringHelper.ts";
import { HeroSelectItemRender } from "@com/modules/controls/pickers/HeroSelectItemRender.ts";

/** A hero to send on a task; one who is away is grey and says so. */
export class ExpeditionHeroSelectItemRender extends HeroSelectItemRender {
  override commitData(): void {
    super.commitData();
    this.Card.mark = this.Data.locked ? text("expedition_expeditioning") : "";
  }
}
