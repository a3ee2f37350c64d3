import { ItemNameHelper } from "@com/component/helper/ItemNameHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { WorldRenderUI } from "@generated/ui/controls/map/WorldRenderUI.ts";
import { actFromList, openMarket } from "./actions.ts";
import { MapHelper } from "./MapHelper.ts";
import { actionKey, kindOf, titleOf } from "./mapObjects.ts";
import { scout, scoutingProgress, siegeCostText, siegeObstacle, siegeTimeText } from "./towns.ts";

type ButtonLook = [skin: string, labelColor: string];

const attack: ButtonLook = ["btn_red", "#ffe9c2"];
const buttonLooks: Partial<Record<TextKey, ButtonLook>> = {
  common_zb: ["btn_gold", "#5b2f0c"],
  common_checklabel: ["btn_green", "#f2ffe0"],
  common_zdz: ["btn_white", "#c2321f"],
};

/** One object of the world map as a row, with its actions. */
export class WorldRender extends WorldRenderUI<EventValue | null, { acted: [] }> {
  constructor() {
    super();
    this.onTap(this.BtnBattle, () => actFromList(this.Data!, () => this.#acted()));
    this.onTap(this.BtnTre, () => openMarket(this.Data!));
    this.onTap(this.BtnCkan, () => {
      scout(this.Data!);
      this.commitData();
    });
    this.listen(GlobalModel.instance, ["UpdateGeolocationPos", "BattleFailure"], this.commitData);
  }

  override commitData(): void {
    const info = this.Data;
    if (!info) return;
    const kind = kindOf(info);
    const { name, color } = titleOf(info);
    this.Emblem.show(info);
    this.Title.text = name;
    this.Title.color = color;
    this.Distance.text = MapHelper.distanceText(info);
    this.Desc.visible = kind !== "event";
    this.Hint.text = kind === "event" ? text("common_ccyyc") : "";
    this.Rewards.show(kind === "event" || kind === "town" ? null : MapHelper.getWorldDrop(info.type));
    this.RewDesc.text = "";
    this.Loot.visible = false;
    this.ConsumeDesc.text = MapHelper.getReduceStr(MapHelper.distanceTo(info), info.type);
    this.BtnTre.visible = false;
    this.BtnCkan.visible = false;
    this.#showAction(actionKey(info, "common_jg"));
    if (kind === "town") this.#showTown(info);
    this.#showScouting();
  }

  #showAction(key: TextKey | null): void {
    this.BtnBattle.visible = key !== null;
    this.BtnBattle.centerY = 0;
    if (!key) return;
    const [skin, color] = buttonLooks[key] ?? attack;
    this.BtnBattle.skin = GameConfig.getImagePath("Common", skin);
    this.BtnBattle.labelColors = `${color},${color}`;
    this.BtnBattle.label = text(key);
  }

  #showTown(town: EventValue): void {
    const obstacle = siegeObstacle(town);
    const isScouted = obstacle !== "unscouted";
    const silver = ResourceHelper.itemStrToValueAtOnce(`${UseItemAlert.SILVER},0`);
    if (obstacle === "running") {
      this.#showAction("common_zdz");
      this.Desc.visible = false;
      this.Hint.text = siegeTimeText(town);
    } else {
      const look = ItemNameHelper.GetNameColor(silver);
      this.Loot.visible = true;
      this.Loot.show(silver);
      this.RewDesc.text = `${look?.name ?? ""}x???`;
      this.RewDesc.color = look?.color ?? "";
    }
    this.ConsumeDesc.text = isScouted ? siegeCostText(town) : text("common_dianjichak");
    this.BtnBattle.visible = isScouted;
    this.BtnBattle.centerY = 27;
    this.BtnTre.visible = isScouted;
    this.BtnCkan.visible = !isScouted;
  }

  #showScouting(): void {
    const progress = this.Data && kindOf(this.Data) === "town" ? scoutingProgress(this.Data) : null;
    const isScouting = progress !== null;
    this.CkanPro.visible = isScouting;
    this.CkanDesc.visible = isScouting;
    this.ConsumeDesc.visible = !isScouting;
    this.CkanPro.value = progress ?? 0;
    if (isScouting) this.after(0, this.#showScouting);
  }

  #acted(): void {
    if (this.destroyed) return;
    this.commitData();
    this.dispatchEvent("acted");
  }
}
