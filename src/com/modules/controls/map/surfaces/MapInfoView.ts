import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { MapHelper } from "../MapHelper.ts";
import { actionKey, kindOf, titleOf } from "../mapObjects.ts";
import { siegeCost, siegeObstacle, siegeTimeText } from "../towns.ts";
import { box, button, picture } from "./elements.ts";
import type { MapHost } from "./MapSurface.ts";

const REWARD_SLOTS = 4;

function rewardSlot(reward: ResourceValue): HTMLElement {
  const { name, frame, icon, quality } = ResourceHelper.GetResFromUrl(reward);
  const label = box("", `${name}x${StringHelper.formatNumber(reward.num)}`);
  label.style.color = ColorHelper.GetColorStr(quality);
  return box("map-reward", ...(icon ? [box("map-pictures", picture(frame), picture(icon))] : []), label);
}

/** The window of one object on the web map: its name, distance and rewards, and its buttons. */
export class MapInfoView {
  readonly element: HTMLElement;
  /** The key of the object that it was last filled with. */
  key = 0;
  readonly #name = box("map-name");
  readonly #distance = box("map-distance");
  readonly #caption = box("map-caption");
  readonly #description = box("map-description");
  readonly #rewards = box("map-rewards");
  readonly #note = box("map-note");
  readonly #action: HTMLButtonElement;
  readonly #market: HTMLButtonElement;

  constructor(host: Pick<MapHost, "onAction" | "onMarket">) {
    this.#action = button("map-button map-action", () => host.onAction(this.key));
    this.#market = button("map-button map-market", () => host.onMarket(this.key), text("common_jiaoyi"));
    this.element = box(
      "map-window map-info",
      box("map-line", this.#name, this.#distance),
      this.#caption,
      this.#description,
      this.#rewards,
      box("map-line", this.#note, this.#market, this.#action),
    );
  }

  commitData(info: EventValue): void {
    const kind = kindOf(info);
    const rewards = ResourceHelper.itemStrToValue(MapHelper.getWorldDrop(info.type)) ?? [];
    // A countdown redraws the window every second; its pictures need not load again.
    if (info.id !== this.key) this.#rewards.replaceChildren(...rewards.slice(0, REWARD_SLOTS).map(rewardSlot));
    this.key = info.id;
    const { name, color } = titleOf(info);
    this.#name.textContent = name;
    this.#name.style.color = color;
    this.#distance.textContent = MapHelper.distanceText(info);
    this.#caption.textContent = kind === "event" || kind === "town" ? "" : text("common_yyzy");
    this.#description.textContent = kind === "event" ? text("common_ccyyc") : "";
    this.#note.textContent = rewards.length > 0 ? MapHelper.getReduceStr(MapHelper.distanceTo(info), info.type) : "";
    this.#market.hidden = kind !== "town";
    this.#showAction(actionKey(info, "common_maplueduo"));
    if (kind === "town") this.#showSiege(info);
  }

  #showSiege(town: EventValue): void {
    const siege = DataManager.GetOtherTownInfo(town.pid, town.type)?.siegeInfo;
    if (!siege) return;
    const obstacle = siegeObstacle(town);
    this.#caption.textContent = text("common_mapgcsh", siegeCost(town));
    if (obstacle === "running") {
      this.#showAction("common_zdz");
      this.#description.textContent = siegeTimeText(town);
    } else if (obstacle) {
      this.#showAction(null);
      this.#description.textContent = text(obstacle === "noneLeft" ? "common_mapjrljsx" : "common_mapydzdgcs");
    }
  }

  #showAction(key: TextKey | null): void {
    this.#action.hidden = key === null;
    this.#action.textContent = key && text(key);
    this.#action.classList.toggle("map-fighting", key === "common_zdz");
  }
}
