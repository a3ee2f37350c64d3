import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ChannelItemRenderUI } from "@generated/ui/login/ChannelItemRenderUI.ts";
import { type ChannelData, ServerFlag } from "./ServerListModel.ts";

/** One server of the picker. */
export class ChannelItemRender extends ChannelItemRenderUI<ChannelData> {
  override commitData(): void {
    const { name, flag, userLevel } = this.Data;
    const isNew = flag === ServerFlag.New;
    this.label.text = name;
    this.Flag.text = text(isNew ? "login_newserverlabel" : "login_hotserverlabel");
    this.Flag.color = isNew ? ColorHelper.GreenString : ColorHelper.RedString;
    this.UserLevel.text = userLevel > 0 ? `(${text("common_levellabel", userLevel)})` : "";
  }
}
