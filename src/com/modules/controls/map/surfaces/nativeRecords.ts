// The records that the native shells draw markers and their windows from.
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { LatLng } from "@com/utils/Mathf.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { MapHelper } from "../MapHelper.ts";
import { actionKey, kindOf, levelColor, markerStyle } from "../mapObjects.ts";
import { siegeCostText, siegeTimeLeft, siegeTimeText } from "../towns.ts";

const REWARD_SLOTS = [0, 1, 2, 3];

export function createRecord(info: EventValue, { lat, lng }: LatLng): object {
  const { name, level } = markerStyle(info);
  const look = { id: 0, name, color: ColorHelper.GetColorStr(level), border: `pohead_${level}`, headicon: null };
  return { ...look, key: info.id, lat: String(lat), lng: String(lng) };
}

/** What the Android shell shows in a marker's window. Only a town's refresh tells of a running siege. */
export function androidContent(info: EventValue, isRefresh = false): object {
  const kind = kindOf(info);
  const rewards = ResourceHelper.itemStrToValue(
    kind === "town" ? `${UseItemAlert.SILVER},0` : MapHelper.getWorldDrop(info.type),
  );
  const looks = (rewards ?? []).map((it) => ({ ...ResourceHelper.GetResFromUrl(it), num: it.num }));
  const action = actionKey(info, "common_maplueduo");
  const { id, type, latlng, pid, otherId, name, desc } = info;
  const content = {
    descLabel: text(kind === "event" ? "common_ccyyc" : "common_yyzy"),
    nameColor: levelColor(info.level),
    distanceNum: MapHelper.distanceText(info),
    distanceDesc: MapHelper.getReduceStr(MapHelper.distanceTo(info), type),
    rewListName: REWARD_SLOTS.map((i) =>
      looks[i] ? `${looks[i].name}x${kind === "town" ? "???" : looks[i].num}` : "",
    ),
    rewListColor: REWARD_SLOTS.map((i) => looks[i]?.quality ?? 1),
    ...(action && { btnFight: text(action), btnFight2: "" }),
  };
  const object = { id, type, latlng, level: HeroHelper.GetHeroQuity(info.level), pid, otherId, name, desc };
  if (kind !== "town") return { ...content, info: object };
  const isBesieged = isRefresh && siegeTimeLeft(info) > 0;
  return {
    ...content,
    distanceDesc: isBesieged ? siegeTimeText(info) : siegeCostText(info),
    btnFight: text(isBesieged ? "common_zdz" : "common_maplueduo"),
    btnFight2: text("common_jiaoyi"),
    bool: !isRefresh,
    info: { ...object, level: 1, desc: isBesieged ? "fight" : "" },
  };
}

/** A marker's window as the array that both shells read. */
export function windowData(info: EventValue): unknown[] {
  const { name, level } = markerStyle(info);
  const action = actionKey(info, "common_maplueduo");
  const rewards = (ResourceHelper.itemStrToValue(MapHelper.getWorldDrop(info.type)) ?? []).map((it) => {
    const look = ResourceHelper.GetResFromUrlNoPrefix(it);
    return [look.name, look.frame, look.icon, look.quality];
  });
  // Objects of the map carry neither a strength nor their health.
  const [strength, health] = ["", 1];
  const button = action ? text(action) : "";
  const { type, pid, desc, latlng, id } = info;
  const note = MapHelper.getReduceStr(MapHelper.distanceTo(info), type);
  return [name, level, type, pid, strength, desc, button, latlng, rewards, health, note, info.otherId, id];
}

/** The window data that an iOS marker is created with: strength and position are ready to be shown. */
export function iosContent(info: EventValue): unknown[] {
  const data = windowData(info);
  data[4] = ["", ColorHelper.GreenString];
  data[7] = MapHelper.distanceText(info);
  if (MapHelper.getWorldDrop(info.type) === "") data[8] = "";
  return data;
}
