import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { PlayerInfoPopupUI } from "@generated/ui/controls/map/PlayerInfoPopupUI.ts";
import { fightTroop, withTeam } from "./actions.ts";
import type { Placed } from "./MapHelper.ts";
import { markerPopup, objectByPid, type Placement, place, sexPicture, showDistance } from "./markerPopups.ts";

const LOOT = "9,99901,1|9,99921,1|13,4103,50|13,4103,50|17,202301,1|17,202302,1|17,202303,1|17,202304,1";

export interface MapPlayer extends Placed {
  /** 0 or less while the player is too far away to be known. */
  fashionId: number;
  nickname: string;
  level: number;
  vip: number;
  sex: number;
  family_name?: string | null;
  battleNum?: number | bigint | null;
}

/** Another player on the world map. */
export class PlayerInfoPopup extends popup("PlayerInfoPopup", PlayerInfoPopupUI<MapPlayer>, markerPopup) {
  constructor() {
    super();
    this.ani1.play();
    this.ItemRewardImg.show(LOOT);
    this.onTap(this.BtnFight, () => withTeam((lineup) => this.#fight(lineup)));
  }

  onShow(player: MapPlayer, placement: Placement): void {
    place(this, placement);
    this.Data = player;
  }

  override commitData(): void {
    const { fashionId, nickname, level, vip, sex, family_name, battleNum } = this.Data;
    const isKnown = fashionId > 0;
    const unknown = text("map_noknowlabel");
    this.Name.text = isKnown ? nickname : unknown;
    this.Name.color = isKnown ? "#ffe650" : ColorHelper.GrayString;
    this.Designation.text = text(isKnown ? "common_nodesignationlabel" : "map_noknowdesignationlabel");
    this.Level.text = `${text("common_levellabel2")}Lv.${isKnown ? level : "??"}`;
    this.Vip.text = `VIP${vip}`;
    this.Family.text = text("common_familylabel") + (isKnown ? family_name || text("common_nonelabel") : unknown);
    this.Ability.text = text("common_abilitylabel") + (isKnown ? (battleNum ?? 0) : "?????");
    this.SexImg.skin = isKnown ? sexPicture(sex) : "";
    if (isKnown) this.Role.onRender(fashionId);
    else this.Role.clear();
    this.HeadImg.visible = !isKnown;
    this.BtnFight.visible = isKnown;
    this.FarLabel.visible = !isKnown;
    showDistance(this.DistanceLabel, this.Data);
  }

  #fight(lineup: string): void {
    const { id } = this.Data;
    fightTroop(lineup, objectByPid(id, "player")?.id ?? 0, id);
    hooks.worldMap.hide();
  }
}
