import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { core } from "@com/server/operations/core.ts";
import {
  CatchMonsterRequest,
  type CatchMonsterResponse,
  type EventValue,
  MapCatchFightRequest,
  MapEventRequest,
  type MapEventResponse,
  MapFightRequest,
  MapNearInfoNewRequest,
  type MapNearInfoNewResponse,
  MapUpdateThingsRequest,
} from "@generated/proto/com/data/vo/map.ts";
import {
  OtherTownInfoRequest,
  type OtherTownInfoResponse,
  townSiegeRequest,
} from "@generated/proto/com/data/vo/town.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import { sign } from "../sign.ts";
import { area } from "./area.ts";
import { BattleType } from "./battles.ts";

const mapBattles = [BattleType.Catch, BattleType.Map, BattleType.MapBoss, BattleType.MapNpc, BattleType.MapCatch];

type MapRequest = MapCatchFightRequest | MapFightRequest;

/** The player's actions on the world map. A map object is identified by its marker's id, `mapPid` in the messages. */
export const mapArea = area({
  /** The wild hero last attacked: after a won fight it can be caught. */
  worldKey: null as EventValue | null,
  /** Marker of the town that a siege was asked for; 0 = none. */
  siegeId: 0,
  /** A siege whose answer was lost: only its town tells whether it goes on, and when it ends. */
  lostSiege: null as townSiegeRequest | null,

  serveMap(): void {
    const refused = ({ mapPid }: MapRequest): void => this.failureMap(mapPid);
    this.addRequest(core.doMapNearInfo, this.mapNearInfoSingleCallback);
    this.addRequest(core.doUpdateMapThings, () => {}, { busy: false });
    this.addRequest(core.doCatchFightMonster, this.catchFightMonsterCallback, { refused });
    this.addRequest(core.doNpcFight, this.catchNpcFightCallback, { refused });
    this.addRequest(core.doBossFight, this.catchNpcFightCallback, { refused });
    this.addRequest(core.doCheckMapEvent, this.checkMapEventCallback);
    this.addRequest(core.doCatchMonster, this.catchMonsterCallback, {
      refused: (_, result) => this.dispatchEvent("CatchMonsterInfo", result ? 0 : null),
    });
    this.addRequest(core.doTownInfo, this.townInfoCallback, { refused: this.townInfoRefused });
    this.addRequest(core.doTwonSiege, this.twonSiegeCallback, { refused: this.siegeRefused });
  },

  /** Asks what lies on a level of the map, 1 to 5. */
  doMapNearInfo(level: number): void {
    this.request(core.doMapNearInfo, new MapNearInfoNewRequest({ reqtype: level }));
    if (this.lostSiege) this.doTownInfo(this.lostSiege.pid, this.lostSiege.type);
  },
  mapNearInfoSingleCallback(reply: MapNearInfoNewResponse, { reqtype: level }: MapNearInfoNewRequest): void {
    const present = new Set(reply.events.map((it) => it.id));
    const gone = [...(DataManager.MapMarkers.get(level)?.keys() ?? [])].filter((id) => !present.has(id));
    for (const id of gone) DataManager.removeMapMarker(id, level);
    if (gone.length > 0) this.dispatchEvent("RemoveMapNearInfo", gone);
    for (const info of reply.events) {
      const marker = DataManager.getMapMarkerByIdNoLevel(info.id) ?? { info, marker: null };
      marker.info = info;
      DataManager.addMapMarker(marker, level);
    }
    this.setSieges(reply.remainSiegeNum, reply.fightingNum);
    this.dispatchEvent("UpdateMapNearInfo");
  },

  /** Has the server refresh one map object: 1 a player, 2 a wild hero, 3 a boss. */
  doUpdateMapThings(reqtype: number, pid: number): void {
    this.request(core.doUpdateMapThings, new MapUpdateThingsRequest({ reqtype, pid }));
  },
  doUpdateMapSingleThings(reqtype: number, pid: number): void {
    this.doUpdateMapThings(reqtype, pid);
  },

  // `cpid` is the lineup, `mapPid` the marker's id, `pid` that of the thing itself.

  doCatchFightMonster(cpid: string, mapPid: number, pid: number): void {
    this.request(core.doCatchFightMonster, sign(new MapCatchFightRequest({ cpid, mapPid, pid })));
  },
  doNpcFight(cpid: string, mapPid: number, pid: number): void {
    this.request(core.doNpcFight, sign(new MapFightRequest({ cpid, mapPid, pid })));
  },
  doBossFight(cpid: string, mapPid: number, pid: number): void {
    this.request(core.doBossFight, sign(new MapFightRequest({ cpid, mapPid, pid })));
  },

  catchFightMonsterCallback(_: ActionResult, request: MapRequest): void {
    const { mapPid } = request;
    this.awaitBattle(mapBattles, request, (isWin) => {
      if (!isWin) {
        this.failureMap(mapPid);
        return;
      }
      const marker = DataManager.getMapMarkerByIdNoLevel(mapPid);
      if (!marker) return;
      marker.info.desc = "catch";
      this.dispatchEvent("UpdateMapWildInfo", mapPid);
    });
  },
  catchNpcFightCallback(_: ActionResult, request: MapRequest): void {
    const { mapPid } = request;
    this.awaitBattle(mapBattles, request, (isWin) => (isWin ? this.removeFromMap(mapPid) : this.failureMap(mapPid)));
  },

  /** Tries to catch a beaten hero with an item. */
  doCatchMonster(pid: number, itemId: number, mapPid = 0): void {
    this.request(core.doCatchMonster, sign(new CatchMonsterRequest({ pid, itemId, mapPid })));
  },
  catchMonsterCallback({ flag }: CatchMonsterResponse, { mapPid }: CatchMonsterRequest): void {
    this.dispatchEvent("CatchMonsterInfo", flag);
    if (flag === 1) this.removeFromMap(mapPid);
    else this.failureMap(mapPid, "catch");
  },

  doCheckMapEvent(mapPid: number, pid: number): void {
    this.request(core.doCheckMapEvent, sign(new MapEventRequest({ mapPid, pid })));
  },
  checkMapEventCallback({ values, type, name, desc }: MapEventResponse, { mapPid }: MapEventRequest): void {
    const isLoss = type === 2;
    for (const value of values) if (isLoss && value.id !== ResourceType.FoodID) value.num = -value.num;
    if (values.length > 0) hooks.rewards(values, name ?? "", desc ?? "");
    this.removeFromMap(mapPid);
  },

  /** Asks about another player's town. */
  doTownInfo(pid: number, type: number): void {
    this.request(core.doTownInfo, new OtherTownInfoRequest({ pid, type }));
  },
  townInfoCallback(reply: OtherTownInfoResponse, { pid, type }: OtherTownInfoRequest): void {
    DataManager.SetOtherTownInfo(pid, type, reply);
    if (this.lostSiege?.pid === pid && this.lostSiege.type === type) this.lostSiege = null;
    if (reply.siegeInfo) this.setSieges(reply.siegeInfo.remainSiegeNum, reply.siegeInfo.fightingNum);
    this.dispatchEvent("GetTownInfoEvent", pid, type);
  },
  townInfoRefused(_: OtherTownInfoRequest, result: ActionResult | null): void {
    if (result) this.lostSiege = null;
  },

  /** Besieges a town that was asked about before; `id` is its marker. */
  doTwonSiege(pid: number, type: number, cpid: string, id: number): void {
    const town = DataManager.GetOtherTownInfo(pid, type);
    if (!town) return;
    const { isPresent = 0, siegeTime = 0, damage = 0 } = town.siegeInfo ?? {};
    this.siegeId = id;
    this.request(core.doTwonSiege, new townSiegeRequest({ pid, type, cpid, isPresent, siegeTime, damage }));
  },
  twonSiegeCallback(_: ActionResult, { pid, type }: townSiegeRequest): void {
    this.siegeId = 0;
    const town = DataManager.GetOtherTownInfo(pid, type);
    if (!town) return;
    this.addSiege();
    const wasOnMap = hooks.worldMap.isShown();
    if (wasOnMap) hooks.worldMap.hide();
    const time = StringHelper.formatTime14(town.siegeInfo?.siegeTime ?? 0);
    const message = text("common_mapgcdesc", town.role?.nickname ?? "", time);
    hooks.alert(message, text("common_mapgcts"), () => this.onTwonSiege(pid, type, wasOnMap));
  },
  siegeRefused(siege: townSiegeRequest, result: ActionResult | null): void {
    this.failureMap(this.siegeId);
    this.siegeId = 0;
    if (!result) this.lostSiege = siege;
  },
  /** The player has read that the siege is in progress. */
  onTwonSiege(pid: number, type: number, wasOnMap: boolean): void {
    if (wasOnMap) hooks.worldMap.show();
    this.doTownInfo(pid, type);
  },

  /** How many sieges are left and in progress: every town and the map show the same numbers. */
  setSieges(remaining: number, fighting: number): void {
    DataManager.SetOtherTownAddNumIndex(remaining, fighting);
    DataManager.setMapBattleNum("remainSiegeNum", remaining);
    DataManager.setMapBattleNum("fightingNum", fighting);
  },
  addSiege(): void {
    const numberOf = (key: "remainSiegeNum" | "fightingNum"): number => DataManager.getMapBattleNum(key) ?? 0;
    this.setSieges(Math.max(0, numberOf("remainSiegeNum") - 1), numberOf("fightingNum") + 1);
  },

  /** Remembers the wild hero that is about to be fought. */
  isWorldKey(thing: EventValue | null): void {
    this.worldKey = thing;
  },
  getIsWorldKey(): EventValue | null {
    return this.worldKey;
  },

  removeFromMap(id: number): void {
    DataManager.removeMapMarkerById(id);
    this.dispatchEvent("RemoveMapNearInfo", [id]);
  },

  /** The attack or catch failed: it can be tried again. */
  failureMap(id: number, kind: "" | "catch" = ""): void {
    const info = DataManager.getMapMarkerByIdNoLevel(id)?.info;
    if (!info) return;
    info.desc = kind;
    this.dispatchEvent("BattleFailure", info.pid, info.type, id);
  },
});
