import { resultOf } from "@com/base/Model.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { core } from "@com/server/operations/core.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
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

/** Milliseconds after which missing lists are asked for again. */
const LIST_PAUSE = 60_000;

/** What the game starts with. */
const lists: readonly Operation<null, Message, false>[] = [
  ...[core.doGetHero, core.doGetTeam, core.doGetEquip, core.doGetDirect, core.doGetCatchItem, core.doGetFood],
  ...[core.doGetFragment, core.doGetHaloList, core.doStone, core.doGuideInfo, core.doGetPuList, core.doMission],
];

/** Game entry: requests twelve lists, which the home screen waits for. */
export const entryArea = area({
  /** The lists that are still pending; null outside game entry. */
  awaitedLists: null as Set<object> | null,
  /** The lists that the server doesn't give: the game goes on without them. */
  missingLists: new Set<Operation<null, Message, false>>(),

  serveEntry(): void {
    this.addList(core.doGetHero, this.getHeroCallback);
    this.addList(core.doGetTeam, this.getTeamCallback);
    this.addList(core.doGetEquip, this.getEquipCallback);
    this.addList(core.doGetDirect, this.getDirectCallback);
    this.addList(core.doGetCatchItem, this.getCatchItemCallback);
    this.addList(core.doGetFood, this.getFoodCallback);
    this.addList(core.doGetFragment, this.getFragmentCallback);
    this.addList(core.doGetHaloList, this.getHaloListCallback);
    this.addList(core.doStone, this.stoneCallback);
    this.addList(core.doGuideInfo, this.guideInfoCallback);
    this.addList(core.doGetPuList, this.getPuListCallback);
    this.addList(core.doMission, this.missionCallback, true);
    this.every(LIST_PAUSE, this.askForMissing);
    FormationRedAlert.instance.changed = () => this.forMationRed();
  },

  /**
   * Registers one of the lists. Entry continues even if the request is refused or never answered; the list then keeps its
   * value. Most have no busy indicator, since game entry shows its own.
   */
  addList<Reply extends Message>(
    operation: Operation<null, Reply, false>,
    accepted: (reply: Reply) => void,
    busy = false,
  ): void {
    const answered = (reply: Reply): void => {
      this.missingLists.delete(operation);
      try {
        if (!ActionResultCheck.Check(resultOf(reply))) return;
        accepted.call(this, reply);
        if (!this.awaitedLists) this.dispatchEvent("belongingsChanged");
      } finally {
        this.CheckStatus(operation);
      }
    };
    this.addService(operation, answered, { busy, failed: (_, again) => this.listLost(operation, again) });
  },

  /** Requests all lists that the game starts with. */
  DoInitializeData(): void {
    this.awaitedLists = new Set(lists.filter((it) => !this.missingLists.has(it)));
    this.doGetHero();
    this.doGetTeam();
    this.doGetEquip();
    this.doGetDirect();
    this.doGetCatchItem();
    this.doGetFood();
    this.doGetFragment();
    this.doGetHaloList();
    this.doStone();
    this.doGuideInfo();
    this.doGetPuList();
    this.doMission();
    hooks.location.startGeoLocation();
  },

  /** Requests the home screen's further data, each time it is shown. */
  DoInitializeAfterData(): void {
    this.doGetChatRecordFamily(DataManager.userValue.family_id);
    this.doGetChatRecord(1);
    this.doGetShop();
    this.doGetUpgradeGift();
    this.doGetIncreaseGift();
    const activities = ModuleManager.getModelByName("PuList");
    activities?.doGain();
    activities?.doRecommendNumber();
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

  /**
   * Asks again for a lost or unreadable list. One that is lost twice in a row keeps nobody out of the game: it is asked for
   * from time to time. But if none has come, the entry has failed.
   */
  listLost(list: Operation<null, Message, false>, again: boolean): void {
    // A reconnection fetches them all afterwards.
    if (!connectionState.takesRequests) return;
    const { awaitedLists, missingLists } = this;
    if (!SocketConnection.instance.isConnected) {
      connectionState.lost();
    } else if (!again) {
      this.request(list);
    } else if (awaitedLists && lists.every((it) => awaitedLists.has(it) || missingLists.has(it))) {
      connectionState.entryFailed();
    } else {
      missingLists.add(list);
      this.CheckStatus(list);
    }
  },

  askForMissing(): void {
    for (const list of this.missingLists) this.request(list);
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
    if (this.awaitedLists) {
      // Game entry sets up the lineup later.
      DataManager.Heros = heroList;
    } else {
      DataManager.renewHeroes(heroList);
      this.refreshLineup();
    }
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
