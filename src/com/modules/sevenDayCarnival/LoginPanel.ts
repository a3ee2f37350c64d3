import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { CheckInListRenderUI } from "@generated/ui/sevenDayCarnival/CheckInListRenderUI.ts";
import { LoginPanelUI } from "@generated/ui/sevenDayCarnival/LoginPanelUI.ts";
import { Section, type SevenDayModel } from "./SevenDayModel.ts";

/** By `ClaimState`. */
const headers = ["sevenDayCa_dlwwc", "sevenDayCa_dlwc", "sevenDayCa_dlywc"] as const;

/** The kinds whose table doesn't call the description `info`. */
const descriptionFields: Record<number, string> = {
  [ResourceType.ResourceBid]: "desc",
  [ResourceType.TacticsBid]: "fargment_dec",
};

/** The featured reward of a day: a single thing with its description, or several as pictures. */
class CheckInListRender extends CheckInListRenderUI<Row<"JsonSevenCarnival">> {
  override commitData(): void {
    const { day, id6 } = this.Data;
    const [thing, ...others] = ResourceHelper.itemStrToValue(id6) ?? [];
    const row = thing && others.length === 0 ? ResourceHelper.row(thing.bid, thing.id) : null;
    this.Single.visible = row !== null;
    this.Several.visible = row === null;
    if (thing && row) {
      this.boximg.show(id6);
      this.title.text = text("sevenDayCa_djtjlt", day, row.name);
      this.htext.text = row[descriptionFields[thing.bid] ?? "info"] as string | undefined;
      this.num.text = text("sevenDayCa_sl", thing.num);
    } else {
      this.day.text = text("sevenDayCa_djtjl", day);
      this.hItem.show(id6);
    }
  }
}

/** The day's login gift, above the featured rewards of all days. */
export class LoginPanel extends LoginPanelUI {
  declare readonly model: SevenDayModel;
  readonly #featured = this.jlList.of(CheckInListRender);

  override commitData(): void {
    const [gift] = this.model.entriesOf(Section.Login);
    this.#featured.array = this.model.schedule.filter((it) => it.id6);
    this.HeiBox.visible = Boolean(gift);
    if (!gift) return;
    this.dayText.text = text(headers[gift.state] ?? headers[0]);
    this.hItem.show(DataManager.getJsonItem("JsonSevenCarnivalLogingift", gift.id)?.up_rewards);
    this.buy.notYet = this.buy.ready = text("sevenDayCa_lq");
    this.buy.state = gift.state;
    this.onTap(this.buy.Button, () => this.model.doAccSevenCarnivalGet(Section.Login, gift.id));
  }
}
