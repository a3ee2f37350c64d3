import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { core } from "@com/server/operations/core.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { DirectUseRequest, type DirectUseResponse } from "@generated/proto/com/data/vo/direct.ts";
import {
  EquipLevelupRequest,
  type EquipLevelupResponse,
  EquipMasterRequest,
  type EquipMasterResponse,
  EquipRefineRequest,
  type EquipRefineResponse,
} from "@generated/proto/com/data/vo/equip.ts";
import {
  GenuineMasterRequest,
  type GenuineMasterResponse,
  GenuineReliveRequest,
  type GenuineReliveResponse,
  GenuineUpLevelRequest,
  type GenuineUpLevelResponse,
} from "@generated/proto/com/data/vo/halo.ts";
import {
  HeroAttributeRequest,
  type HeroAttributeResponse,
  StoneUpLevelRequest,
  type StoneUpLevelResponse,
  StoneWashReplaceRequest,
  type StoneWashReplaceResponse,
  StoneWashRequest,
  type StoneWashResponse,
} from "@generated/proto/com/data/vo/hero.ts";
import { PlayerBagNumRequest } from "@generated/proto/com/data/vo/player.ts";
import { ResolveEquipRequest, ResolveRequest, type ResolveResponse } from "@generated/proto/com/data/vo/resolve.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import { sign } from "../sign.ts";
import { area } from "./area.ts";

/** Kinds of bags, as their purchase names them, and where the size of each is held. */
const bagSizes = { 2: "HeroMaxNum", 3: "EquipMaxNum", 4: "HaloMaxNum", 5: "StoneMaxNum" } as const;

/** Kinds of things that can be broken down. */
export const ResolveType = { Heroes: 1, Stones: 2, Equips: 3 } as const;

/** Training of equipment, halos and rune stones, and what is done in the bag. */
export const trainingArea = area({
  /** The attributes of the hero last asked about. */
  heroAttribute: null as HeroAttributeResponse | null,
  /** The halo set bonuses of the hero last asked about. */
  masters: null as GenuineMasterResponse["masters"] | null,

  serveTraining(): void {
    hooks.requestHeroSuit = (heroPid) => this.doHeroSuit(heroPid);
    this.addRequest(core.doHeroSuit, this.heroSuitCallback);
    this.addRequest(core.doEquipStrength, this.equipStrengthCallback);
    this.addRequest(core.doEquipRefine, this.equipRefineCallback);
    this.addRequest(core.doGetEquipMaster, this.equipMasterCallback);
    this.addRequest(core.doGetHaloUpLevel, this.haloUpLevelCallback);
    this.addRequest(core.doGetHaloRelive, this.haloReliveCallback);
    this.addRequest(core.doGetHaloMaster, this.haloMasterCallback);
    this.addRequest(core.doStoneUpLevel, this.stoneUpLevelCallback);
    this.addRequest(core.doStoneWash, this.stoneWashCallback);
    this.addRequest(core.doStoneWashReplace, this.stoneWashReplaceCallback);
    this.addRequest(core.doGetUseDirect, this.useDirectCallback);
    this.addRequest(core.doResolve, this.resolveCallback);
    this.addRequest(core.doResolveEquip, this.resolveEquipCallback);
    this.addRequest(core.doPlayerBagNum, this.PlayerBagNumCallback);
  },

  /** Asks for a hero's attributes with the bonuses of its suits, after its rune stones have changed. */
  doHeroSuit(heroPid: number): void {
    this.request(core.doHeroSuit, new HeroAttributeRequest({ heroPid }));
  },
  heroSuitCallback(reply: HeroAttributeResponse): void {
    DataManager.setHeroInfoSuit(reply.hero);
    this.heroAttribute = reply;
    this.dispatchEvent("getHeroAttSuccess");
  },

  doEquipStrength(pid: number, num: number): void {
    this.request(core.doEquipStrength, new EquipLevelupRequest({ pid, num }));
  },
  equipStrengthCallback(reply: EquipLevelupResponse): void {
    this.equipTrained(reply);
    this.dispatchEvent("equipStrengthSuccess", reply);
    this.doGetEquipMaster(reply.equip?.heroPid ?? 0);
  },

  doEquipRefine(pid: number, refinePids: readonly number[]): void {
    this.request(core.doEquipRefine, new EquipRefineRequest({ pid, refinePids: [...refinePids] }));
  },
  equipRefineCallback(reply: EquipRefineResponse): void {
    this.equipTrained(reply);
    if (reply.values.length > 0) hooks.rewards(reply.values, text("common_zyfh"), text("common_hqzy"));
    this.dispatchEvent("equipRefineSuccess", reply);
    this.doGetEquipMaster(reply.equip?.heroPid ?? 0);
  },

  equipTrained({ equip, hero }: Pick<EquipLevelupResponse, "equip" | "hero">): void {
    if (equip) DataManager.setEquipInfo(equip);
    if (hero) DataManager.setHeroInfoWithEquip(hero);
  },

  /** Asks for the bonus of a hero's equipment set; free pieces have none. */
  doGetEquipMaster(heroPid: number): void {
    if (heroPid > 0) this.request(core.doGetEquipMaster, new EquipMasterRequest({ heroPid }));
  },
  equipMasterCallback(reply: EquipMasterResponse): void {
    this.dispatchEvent("getEquipMasterSuccess", reply);
  },

  /** Feeds halos to another one; `consPids` joined by ",". */
  doGetHaloUpLevel(pid: number, consPids: string): void {
    this.request(core.doGetHaloUpLevel, new GenuineUpLevelRequest({ pid, consPids }));
  },
  haloUpLevelCallback(reply: GenuineUpLevelResponse, { pid, consPids }: GenuineUpLevelRequest): void {
    const { level, exp, expMax, attribute } = reply;
    const halo = DataManager.getHaloByPid(pid);
    if (halo) Object.assign(halo, { level, exp, expMax, attribute });
    for (const fed of readNumbers(consPids)) DataManager.removeHalo({ pid: fed });
    DataManager.setHeroStats(halo?.heroPid ?? 0, reply);
    this.dispatchEvent("getHaloUpLevelSuccesEvent");
  },

  /** Raises a halo to its next kind. */
  doGetHaloRelive(pid: number): void {
    this.request(core.doGetHaloRelive, new GenuineReliveRequest({ pid }));
  },
  haloReliveCallback(reply: GenuineReliveResponse): void {
    DataManager.setHeroStats(reply.heroPid, reply);
    const halo = DataManager.getHaloByPid(reply.value?.pid ?? 0);
    if (halo && reply.value) {
      const { genuineId, level, exp, expMax } = reply.value;
      Object.assign(halo, { genuineId, level, exp, expMax });
    }
    this.dispatchEvent("getHaloReliveSuccesEvent");
  },

  doGetHaloMaster(heroPid: number): void {
    this.request(core.doGetHaloMaster, new GenuineMasterRequest({ heroPid }));
  },
  haloMasterCallback(reply: GenuineMasterResponse, { heroPid }: GenuineMasterRequest): void {
    this.masters = reply.masters;
    this.dispatchEvent("getHaloMasterSuccesEvent", reply, heroPid);
  },

  doStoneUpLevel(pid: number): void {
    this.request(core.doStoneUpLevel, new StoneUpLevelRequest({ pid }));
  },
  stoneUpLevelCallback(reply: StoneUpLevelResponse, { pid }: StoneUpLevelRequest): void {
    const { level, mainAttr } = reply;
    const stone = DataManager.getStoneByPid(pid);
    if (stone) Object.assign(stone, { level, mainAttr });
    DataManager.setHeroStats(stone?.heroPid ?? 0, reply);
    this.dispatchEvent("StoneBuyCard", 1, 0);
  },

  /** Draws new attributes for a stone, paid with silver and dust (type 0) or gold (1). */
  doStoneWash(pid: number, type: number, num: number): void {
    this.request(core.doStoneWash, new StoneWashRequest({ pid, type, num }));
  },
  stoneWashCallback({ curWashAttr }: StoneWashResponse, { pid }: StoneWashRequest): void {
    const stone = DataManager.getStoneByPid(pid);
    if (stone) stone.curWashAttr = curWashAttr;
    this.dispatchEvent("StoneBuyCard", 1, 0);
  },

  /** Takes (type 0) or drops (1) the attributes drawn last. */
  doStoneWashReplace(pid: number, type: number): void {
    this.request(core.doStoneWashReplace, new StoneWashReplaceRequest({ pid, type }));
  },
  stoneWashReplaceCallback(reply: StoneWashReplaceResponse, request: StoneWashReplaceRequest): void {
    const stone = DataManager.getStoneByPid(request.pid);
    if (stone) Object.assign(stone, { washAttr: reply.washAttr, curWashAttr: null });
    if (request.type === 0) DataManager.setHeroStats(stone?.heroPid ?? 0, reply);
    this.dispatchEvent("StoneBuyCard", 3, request.type);
  },

  /** Uses items of a stack; `minorId` is the reward chosen where there is a choice. */
  doGetUseDirect(pid: number, num: number, minorId?: number): void {
    this.request(core.doGetUseDirect, new DirectUseRequest({ pid, num, minorId }));
  },
  useDirectCallback({ values }: DirectUseResponse): void {
    this.dispatchEvent("getUseDirectSuccess", values);
  },

  /** Breaks heroes (type 1) or rune stones (2) down, or with view 0 only asks what that would bring. */
  doResolve(pids: string, type: number, view: number): void {
    this.request(core.doResolve, sign(new ResolveRequest({ pids, type, view })));
  },
  resolveCallback({ values }: ResolveResponse, { pids, type, view }: ResolveRequest): void {
    this.resolved(values, view, type, pids ?? "");
  },
  doResolveEquip(pids: string, view: number): void {
    this.request(core.doResolveEquip, sign(new ResolveEquipRequest({ pids, view })));
  },
  resolveEquipCallback({ values }: ResolveResponse, { pids, view }: ResolveEquipRequest): void {
    this.resolved(values, view, ResolveType.Equips, pids);
  },

  /** What was broken down is removed before the screens are notified. */
  resolved(values: ResolveResponse["values"], view: number, type: number, pids: string): void {
    if (view === 1) {
      if (type === ResolveType.Heroes) DataManager.aloneDeleteHero(readNumbers(pids));
      if (type === ResolveType.Stones) DataManager.aloneDeleteStone(readNumbers(pids));
      if (type === ResolveType.Equips) DataManager.aloneDeleteEquip(readNumbers(pids));
      this.dispatchEvent("belongingsChanged");
    }
    this.dispatchEvent("resolveEvent", values, view, type, pids);
  },

  /** Buys bag capacity for heroes (2), equipment (3), halos (4) or rune stones (5). */
  doPlayerBagNum(type: number): void {
    this.request(core.doPlayerBagNum, new PlayerBagNumRequest({ type }));
  },
  PlayerBagNumCallback(result: ActionResult, { type }: PlayerBagNumRequest): void {
    const size = bagSizes[type as keyof typeof bagSizes];
    if (size && result.hasOrders() && DataManager.getJsonItem("JsonCapacity", type)) {
      DataManager[size] = Number(result.orders);
    }
    this.dispatchEvent("BuyBagNumSuccessEvent");
  },
});
