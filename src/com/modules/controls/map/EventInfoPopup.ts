import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { EventInfoPopupUI } from "@generated/ui/controls/map/EventInfoPopupUI.ts";
import type { Placed } from "./MapHelper.ts";
import { markerPopup, type Placement, place, showDistance } from "./markerPopups.ts";

export interface MapEvent extends Placed {
  /** 0 or less while it is too far away to be known. */
  eventId: number;
  level: number;
}

/** An event on the world map. */
export class EventInfoPopup extends popup("EventInfoPopup", EventInfoPopupUI<MapEvent>, markerPopup) {
  constructor() {
    super();
    this.ani1.play();
    this.onTap(this.BtnCheck, () => GlobalModel.instance.doCheckMapEvent(this.Data.id, this.Data.eventId));
    this.listen(GlobalModel.instance, "RemoveMapNearInfo", this.close);
  }

  onShow(event: MapEvent, placement: Placement): void {
    place(this, placement);
    this.Data = event;
  }

  override commitData(): void {
    const { eventId, level } = this.Data;
    const isKnown = eventId > 0;
    this.Name.text = text(isKnown ? "map_eventtitlelabel" : "map_noknoweventtitlelabel");
    this.Name.color = isKnown ? ColorHelper.GetColorStr(level) : ColorHelper.GrayString;
    this.Level.text = text("map_eventlevellabel") + (isKnown ? level : "??");
    this.Border.skin = GameConfig.getFrameImagePath(`item_frame_${isKnown ? level : 1}`);
    this.BtnCheck.visible = isKnown;
    this.FarLabel.visible = !isKnown;
    showDistance(this.DistanceLabel, this.Data);
  }
}
