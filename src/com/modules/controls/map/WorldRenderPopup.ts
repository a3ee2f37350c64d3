import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { WorldRenderPopupUI } from "@generated/ui/controls/map/WorldRenderPopupUI.ts";
import { actFromList } from "./actions.ts";
import { MapHelper } from "./MapHelper.ts";
import { actionKey, kindOf, titleOf } from "./mapObjects.ts";
import { siegeCostText } from "./towns.ts";

/** One object of the world map, with its rewards and its action. */
export class WorldRenderPopup extends popup("WorldRenderPopup", WorldRenderPopupUI<EventValue>, { layer: "top" }) {
  constructor() {
    super();
    this.JlBox.isClick = false;
    this.onTap(this.BtnSelect, () => actFromList(this.Data, () => this.#acted()));
    this.listen(GlobalModel.instance, ["BattleFailure", "GetTownInfoEvent", "UpdateGeolocationPos"], this.commitData);
    this.listen(GlobalModel.instance, "RemoveMapNearInfo", (ids) => ids.includes(this.Data.id) && this.close());
  }

  onShow(info: EventValue): void {
    this.Data = info;
    // There is no scout button here.
    if (kindOf(info) === "town") GlobalModel.instance.doTownInfo(info.pid, info.type);
  }

  override commitData(): void {
    const info = this.Data;
    const { name, color } = titleOf(info);
    const action = actionKey(info, "common_jg");
    this.Emblem.show(info);
    this.Name.text = name;
    this.Name.color = color;
    this.Distance.text = MapHelper.distanceText(info);
    this.Note.text =
      kindOf(info) === "town" ? siegeCostText(info) : MapHelper.getReduceStr(MapHelper.distanceTo(info), info.type);
    this.JlBox.show(MapHelper.getWorldDrop(info.type));
    this.BtnSelect.visible = action !== null;
    this.BtnSelect.label = action ? text(action) : "";
  }

  /** It stays for another attempt at a boss. */
  #acted(): void {
    if (kindOf(this.Data) !== "boss") this.close();
    else if (this.isOpen) this.commitData();
  }
}
