import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { openRequests } from "@com/server/OpenRequests.ts";
import { core } from "@com/server/operations/core.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import type { ServiceOptions } from "@com/server/SocketService.ts";
import type { Message } from "@com/server/wire/index.ts";
import type { CatchItemInfoResponse } from "@generated/proto/com/data/vo/catchItem.ts";
import type { DirectInfoResponse } from "@generated/proto/com/data/vo/direct.ts";
import type { EquipInfoResponse } from "@generated/proto/com/data/vo/equip.ts";
import type { FoodInfoResponse } from "@generated/proto/com/data/vo/food.ts";
import type { GenuineListResponse } from "@generated/proto/com/data/vo/halo.ts";
import type { HeroInfoResponse } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneListResponse } from "@generated/proto/com/data/vo/stone.ts";
import type { TemperamentFragmentInfoResponse } from "@generated/proto/com/data/vo/temperament.ts";
import { FormationRedAlert } from "../FormationRedAlert.ts";
import { area } from "./area.ts";

/** What the game starts with. */
const lists: readonly Operation<null, Message, false>[] = [
  ...[core.doGetHero, core.doGetTeam, core.doGetEquip, core.doGetDirect, core.doGetCatchItem, core.doGetFood],
  ...[core.doGetFragment, core.doGetHaloList, core.doStone, core.doGuideInfo, core.doGetPuList, core.doMission],
];

/** Those whose records the screens hold on to. */
const records: readonly object[] = [core.doGetHero, core.doGetEquip, core.doGetHaloList, core.doStone];

/** Game entry: requests twelve lists, which the home screen waits for. */
export const entryArea = area({
  /** The lists that are still pending; null outside game entry. */
  awaitedLists: null as Set<object> | null,
  /** The lists that the server has refused to tell. */
  refusedLists: new Set<Operation<null, Message, false>>(),

  serveEntry(): void {
    this.addList(core.doGetHero, this.getHeroCallback, { kind: "entry" });
    this.addList(core.doGetTeam, this.getTeamCallback, { kind: "entry" });
    this.addList(core.doGetEquip, this.getEquipCallback);
    this.addList(core.doGetDirect, this.getDirectCallback);
    this.addList(core.doGetCatchItem, this.getCatchItemCallback);
    this.addList(core.doGetFood, this.getFoodCallback);
    this.addList(core.doGetFragment, this.getFragmentCallback);
    this.addList(core.doGetHaloList, this.getHaloListCallback);
    this.addList(core.doStone, this.stoneCallback);
    this.addList(core.doGuideInfo, this.guideInfoCallback);
    this.addList(core.doGetPuList, this.getPuListCallback);
    this.addList(core.doMission, this.missionCallback, { busy: true });
    // No screen asks for them, so whichever the player opens or closes has them asked for again.
    this.listen(ModuleManager.windows, "changed", () =>
      openRequests.retry(() => {
        for (const list of this.refusedLists) this.request(list);
      }),
    );
  },

  /**
   * Registers one of the lists. Entry continues even if the request is refused; the list then keeps its value. Most have
   * no busy indicator, since game entry shows its own. If the heroes or the lineup are never told, nobody enters.
   */
  addList<Reply extends Message>(
    operation: Operation<null, Reply, false>,
    accepted: (reply: Reply) => void,
    { kind = "list", busy = false }: Pick<ServiceOptions<null>, "kind" | "busy"> = {},
  ): void {
    const told = (reply: Reply): void => {
      this.refusedLists.delete(operation);
      try {
        accepted.call(this, reply);
        if (this.awaitedLists) return;
        this.dispatchEvent("belongingsChanged");
        // Mostly several come at once.
        if (records.includes(operation)) this.after(0, this.tellRenewal);
      } finally {
        this.CheckStatus(operation);
      }
    };
    // One that is lost twice in a row keeps nobody out of the game. A reconnection asks for them all.
    const refused = (_: null, result: unknown, missed: number): void => {
      if (result) this.refusedLists.add(operation);
      if (missed !== 1 && connectionState.takesRequests) this.CheckStatus(operation);
    };
    this.addRequest(operation, told, { kind, busy, refused });
  },

  tellRenewal(): void {
    this.dispatchEvent("recordsRenewed");
  },

  /** Requests all lists that the game starts with. It doesn't wait for one that goes out later. */
  DoInitializeData(): void {
    this.awaitedLists = new Set(lists);
    for (const list of lists) if (!this.request(list)) this.awaitedLists?.delete(list);
    hooks.location.startGeoLocation();
  },

  /** Requests the home screen's further data, each time it is shown. */
  DoInitializeAfterData(): void {
    this.doGetChatRecordFamily(DataManager.userValue.family_id);
    this.doGetChatRecord(1);
    this.doGetShop();
    this.doGetUpgradeGift();
    this.doGetIncreaseGift();
    this.doGetAssistUpdate();
    const activities = ModuleManager.getModelByName("PuList");
    activities?.doGain();
    activities?.doRecommendNumber();
    activities?.doCornucopia();
    this.refreshLineup();
  },

  refreshLineup(): void {
    DataManager.initUpHeros();
    FormationRedAlert.instance.upHeroList();
  },

  /** Marks a list as done; after the last one the game starts. */
  CheckStatus(list: object): void {
    if (!this.awaitedLists?.delete(list) || this.awaitedLists.size > 0) return;
    this.awaitedLists = null;
    this.dispatchEvent("EnterGameRequestCompleteEvent");
    const { userValue } = DataManager;
    if (userValue.battleKey) this.dispatchEvent("RecoverBattleReadyTips", userValue.battleKey);
    userValue.battleKey = null;
  },

  /** Asks again for the heroes and all that belongs to them, which no push keeps up to date. */
  fetchHeroes(): void {
    this.doGetHero();
    this.doGetTeam();
    this.fetchGear();
  },

  /** Asks again for all that heroes wear. */
  fetchGear(): void {
    this.doGetEquip();
    this.doGetHaloList();
    this.doStone();
  },

  doGetHero(): void {
    this.request(core.doGetHero);
  },
  getHeroCallback({ heroList, maxNum }: HeroInfoResponse): void {
    DataManager.HeroMaxNum = maxNum;
    DataManager.renewHeroes(heroList);
    // Game entry sets up the lineup later.
    if (!this.awaitedLists) this.refreshLineup();
  },

  doGetEquip(): void {
    this.request(core.doGetEquip);
  },
  getEquipCallback({ equips, maxNum }: EquipInfoResponse): void {
    DataManager.Equips = equips;
    DataManager.EquipMaxNum = maxNum;
  },

  doGetDirect(): void {
    this.request(core.doGetDirect);
  },
  getDirectCallback({ directs }: DirectInfoResponse): void {
    DataManager.Directs = directs;
    this.dispatchEvent("getDirectSuccess");
  },

  doGetCatchItem(): void {
    this.request(core.doGetCatchItem);
  },
  getCatchItemCallback({ items }: CatchItemInfoResponse): void {
    DataManager.CatchItems = items;
  },

  doGetFood(): void {
    this.request(core.doGetFood);
  },
  getFoodCallback({ items }: FoodInfoResponse): void {
    DataManager.FoodItems = items;
  },

  doGetFragment(): void {
    this.request(core.doGetFragment);
  },
  getFragmentCallback({ values }: TemperamentFragmentInfoResponse): void {
    DataManager.FragmentItems = values;
  },

  doGetHaloList(): void {
    this.request(core.doGetHaloList);
  },
  getHaloListCallback({ values, maxNum }: GenuineListResponse): void {
    DataManager.HaloTeams = values;
    DataManager.HaloMaxNum = maxNum;
  },

  doStone(): void {
    this.request(core.doStone);
  },
  stoneCallback({ values, maxNum }: StoneListResponse): void {
    DataManager.Stone = values;
    DataManager.StoneMaxNum = maxNum;
  },
});
