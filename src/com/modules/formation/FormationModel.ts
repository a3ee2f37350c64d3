import { Model } from "@com/base/Model.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { learnLevelPrice } from "@com/global/formation/prices.ts";
import { Wear } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { formation } from "@com/server/operations/heroes.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import type { Message } from "@com/server/wire/index.ts";
import { EquipOneLevelupRequest, type EquipOneLevelupResponse } from "@generated/proto/com/data/vo/equip.ts";
import * as vo from "@generated/proto/com/data/vo/hero.ts";
import type { FormationEvents } from "./FormationEvents.ts";
import { type HeroIntimacyData, readIntimacyLevels } from "./intimacy.ts";
import { addTeam, moveHero, selectTeam, setUpHero } from "./teams.ts";

/** The `type` of an evolve request: one more star, or the hero's next form. */
export const Evolve = { Star: 1, Form: 2 } as const;

const trainingNames = ["formation_attacktrainlabel", "formation_hptrainlabel", "formation_deftrainlabel"] as const;

/**
 * Trains heroes and arranges teams. What the server accepts is applied to the player's data here: the slots of the
 * lineup hold the same records as the hero list, so a change of a hero shows in both.
 */
export class FormationModel extends Model<FormationEvents> {
  /** The slot that is selected on the lineup screen, from 0. */
  curSelectHeroIndex = 0;
  /** The hero that is selected in a develop popup. */
  selectHeroPid = 0;
  /** The tab and the slot that a jump asked for; 0 = none. */
  tabType = 0;
  heroType = 0;
  readonly #intimacies = new Map<number, HeroIntimacyData[]>();

  override initialize(): void {
    this.#addHeroRequest(formation.heroUp, this.#heroUpCallback);
    this.#addHeroRequest(formation.heroLevelUp, this.#heroLevelUpCallback, {
      refused: () => this.dispatchEvent("heroLevelUpFailEvent"),
    });
    this.#addHeroRequest(formation.heroReliveUp, this.#heroReliveUpCallback, {
      refused: () => this.dispatchEvent("heroNoRlevel"),
    });
    this.#addHeroRequest(formation.heroEquip, this.#heroEquipCallback);
    this.#addHeroRequest(formation.heroChaWash, this.#heroChaWashCallback);
    this.#addHeroRequest(formation.heroGrownUp, this.#heroGrownUpCallback);
    this.#addHeroRequest(formation.heroIntimacyUp, this.#heroIntimacyUpCallback);
    this.#addHeroRequest(formation.heroEvolveUp, this.#heroEvolveCallback);
    this.addRequest(formation.heroTeamChange, this.#heroTeamChangeCallback);
    this.addRequest(formation.heroTeamUnlock, this.#heroTeamUnlockCallback);
    this.addRequest(formation.heroTeamPos, this.#heroTeamPosCallback);
    this.#addHeroRequest(formation.heroHalo, this.#heroHaloCallback);
    this.#addHeroRequest(formation.heroStoneFuShi, this.#heroStoneCallback);
    this.addRequest(formation.heroEquipOneLevel, this.#heroEquipOneLevelCallback, {
      refused: () => advanceTutorialAt(TutorialStep.StrengthenOnce),
    });
  }

  /** The reply need not name the hero again. It may change the lineup's red dots: a preview tells the price. */
  #addHeroRequest<Request extends { pid: number }, Reply extends Message & { pid: number }>(
    operation: Operation<Request, Reply, false>,
    accepted: (reply: NoInfer<Reply>, request: NoInfer<Request>) => void,
    options?: { refused: () => void },
  ): void {
    this.addRequest(
      operation,
      (reply, request) => {
        reply.pid = request.pid;
        accepted.call(this, reply, request);
        FormationRedAlert.instance.upHeroList();
      },
      options,
    );
  }

  /** The hero in the selected slot of the lineup screen. */
  get selectedHero(): vo.HeroInfo | null {
    return DataManager.upHeros[this.curSelectHeroIndex]?.heroInfo ?? null;
  }

  // Teams

  /** Puts a hero into a slot of the current team; `index` counts from 0. */
  doHeroUp(index: number, pid: number): void {
    this.request(formation.heroUp, new vo.HeroUpRequest({ pid, pos: index + 1 }));
  }
  #heroUpCallback(reply: vo.HeroUpResponse, request: vo.HeroUpRequest): void {
    const replaced = DataManager.upHeros[request.pos - 1]?.heroInfo;
    setUpHero(request.pos, reply.pid);
    // The server may have handed over the gear, which the reply doesn't tell.
    if (replaced) GlobalModel.instance.fetchGear();
    const team = DataManager.getCurHeroTeam();
    if (team) team.teamInfo.battleNum = reply.battleNum;
    hooks.notice(text("formation_upherosuccesslabel"));
    this.dispatchEvent("heroUpSuccessEvent", request);
  }

  doHeroTeamChange(team: number): void {
    this.request(formation.heroTeamChange, new vo.HeroTeamChangeRequest({ team }));
  }
  #heroTeamChangeCallback({ heroList }: vo.HeroTeamChangeResponse, { team }: vo.HeroTeamChangeRequest): void {
    for (const hero of heroList) DataManager.addHero(hero);
    selectTeam(team);
    FormationRedAlert.instance.upHeroList();
    this.dispatchEvent("heroTeamChangeSuccessEvent");
  }

  doHeroTeamUnlock(team: number): void {
    this.request(formation.heroTeamUnlock, new vo.HeroTeamUnlockRequest({ team }));
  }
  #heroTeamUnlockCallback({ teamInfo }: vo.HeroTeamUnlockResponse): void {
    if (teamInfo) addTeam(teamInfo);
    GlobalModel.instance.heroTeam();
    this.dispatchEvent("heroTeamUnlockSuccessEvent");
  }

  /** Moves a hero to a battle position, 1 to 6. The team changes only once the server has agreed. */
  doHeroTeamPos(pid: number, pos: number, team: number): void {
    this.request(formation.heroTeamPos, new vo.HeroTeamPosRequest({ pid, pos, team }));
  }
  #heroTeamPosCallback(_: unknown, request: vo.HeroTeamPosRequest): void {
    moveHero(request.pid, request.pos, request.team);
    this.dispatchEvent("heroTeamPosSuccessEvent", request);
  }

  // Development. `ischeck` 1 asks for a preview. That of the next level is asked for together with the level itself, so that
  // its price is there for the next tap.

  doHeroLevelUp(pid: number, num: number, ischeck = 0): void {
    this.request(formation.heroLevelUp, new vo.HeroLevelUpRequest({ pid, num, ischeck }));
    if (ischeck !== 1) this.doHeroLevelUp(pid, 1, 1);
  }
  #heroLevelUpCallback(reply: vo.HeroLevelUpResponse, request: vo.HeroLevelUpRequest): void {
    const { ischeck } = request;
    if (ischeck !== 1) {
      DataManager.setHeroStats(reply.pid, reply);
      changeHero(reply.pid, { level: reply.level });
      hooks.notice(text("formation_herolevelupsuccesslabel"));
    } else {
      learnLevelPrice(DataManager.getHeroByPid(reply.pid)?.heroValue?.level ?? 0, reply.oneCost);
    }
    this.dispatchEvent("heroLevelUpSuccessEvent", ischeck === 1, reply, request);
  }

  /** Trains attack (type 1), hp (2) or defence (3), or advances the hero (4) by using up `relivePids`. */
  doHeroReliveUp(pid: number, type: number, ischeck = 0, relivePids: readonly number[] = []): void {
    // The push that tells of the changed hero may arrive before the reply.
    const request = new vo.HeroReliveRequest({ pid, type, ischeck, relivePids: [...relivePids] });
    reliveLevels.set(request, DataManager.getHeroByPid(pid)?.heroValue?.reliveLevel ?? 0);
    this.request(formation.heroReliveUp, request);
    if (ischeck !== 1) this.doHeroReliveUp(pid, 0, 1);
  }
  #heroReliveUpCallback(reply: vo.HeroReliveResponse, request: vo.HeroReliveRequest): void {
    const isCheck = request.ischeck === 1;
    if (!isCheck) {
      DataManager.setHeroInfoWithEquip(reply);
      changeHero(reply.pid, { reliveLevel: reply.reliveLevel });
      const name = trainingNames[request.type - 1];
      if (name) hooks.notice(text(name) + text("formation_completelabel"));
    }
    const isUpRelive = !isCheck && reliveLevels.get(request) !== reply.reliveLevel;
    this.dispatchEvent("heroReliveUpSuccessEvent", isCheck, reply, isUpRelive, request);
  }

  /** Rolls a character when `isReplace` is left out; with it, takes (1) or drops (0) the rolled one. */
  doHeroChaWash(pid: number, isFix: number, ischeck: number, isReplace?: number): void {
    this.request(formation.heroChaWash, new vo.HeroChaWashRequest({ pid, isFix, ischeck, isReplace }));
  }
  #heroChaWashCallback(reply: vo.HeroChaWashResponse, request: vo.HeroChaWashRequest): void {
    if (request.ischeck !== 1) {
      DataManager.setHeroStats(reply.pid, reply);
      changeHero(reply.pid, { cha: reply.cha });
    }
    this.dispatchEvent("heroChaWashSuccessEvent", reply, request);
  }

  /** `grown`: the growth items for each of the six attributes, joined by ",". */
  doHeroGrownUp(pid: number, grown: string): void {
    this.request(formation.heroGrownUp, new vo.HeroGrownUpRequest({ pid, grown, ischeck: 0 }));
  }
  #heroGrownUpCallback(reply: vo.HeroGrownUpResponse): void {
    DataManager.setHeroStats(reply.pid, reply);
    changeHero(reply.pid, { quality: reply.quality, grownvalue: reply.grownvalue });
    this.dispatchEvent("heroGrownUpSuccessEvent");
  }

  /** Gives one food, or whatever food there is (`isOneUp`), or pays gold (`isBuy`). */
  doHeroIntimacyUp(pid: number, itemId = 0, isOneUp = 0, isBuy = 0): void {
    this.request(formation.heroIntimacyUp, new vo.HeroIntimacyRequest({ pid, itemId, isOneUp, isBuy }));
  }
  #heroIntimacyUpCallback(reply: vo.HeroIntimacyResponse): void {
    const { pid, intimacyLevel, intimacyExp } = reply;
    const hero = DataManager.getHeroByPid(pid);
    if (hero) {
      if (hero.intimacyLevel !== intimacyLevel) DataManager.setHeroStats(pid, reply);
      Object.assign(hero, { intimacyLevel, intimacyExp });
    }
    this.dispatchEvent("heroIntimacyUpSuccessEvent");
  }

  /** Uses up heroes, so it only previews unless `ischeck` is given as 0. */
  doHeroEvolve(pid: number, type = 1, relivePids = "", ischeck = 1): void {
    const request = new vo.HeroUpStarRequest({ pid, type, relivePids, ischeck });
    // The push that tells of the new form may arrive before the reply.
    formerIds.set(request, DataManager.getHeroByPid(pid)?.heroValue?.id ?? 0);
    this.request(formation.heroEvolveUp, request);
  }
  #heroEvolveCallback(reply: vo.HeroUpStarResponse, request: vo.HeroUpStarRequest): void {
    const { ischeck } = request;
    if (ischeck !== 1) {
      DataManager.setHeroStats(reply.pid, reply);
      const isForm = request.type === Evolve.Form;
      const former = DataManager.getJsonItem("JsonHero", formerIds.get(request) ?? 0);
      const form = isForm && former ? DataManager.getJsonItem("JsonHero", former.evolve_next) : former;
      // Stars only raise the quality: a form has one of its own, and growth may have raised it further.
      const present = DataManager.getHeroByPid(reply.pid)?.heroValue?.quality ?? 0;
      const quality = Math.max(HeroHelper.GetHeroQuity(reply.quality), form?.hero_quality ?? 0, present);
      changeHero(reply.pid, { qualifications: reply.quality, quality });
      if (isForm && form) changeHero(reply.pid, { id: form.id, basevalue: form.base_value_all });
      hooks.notice(text(isForm ? "formation_heroevolvedlabel" : "formation_heroevolvesuccesslabel"));
    }
    this.dispatchEvent("heroEvolveSuccessEvent", ischeck === 1, reply, request);
  }

  getHeroIntimacys(intimacyId: number, curLevel: number): HeroIntimacyData[] {
    const levels = this.#intimacyLevels(intimacyId);
    for (const it of levels) it.curLevel = curLevel;
    return levels;
  }
  getIntimacyExp(intimacyId: number, level: number): number {
    return this.#intimacyLevels(intimacyId).find((it) => it.level === level)?.maxExp ?? 0;
  }
  getMaxIntimacyLevel(intimacyId: number): number {
    return this.#intimacyLevels(intimacyId).at(-1)?.level ?? 0;
  }
  #intimacyLevels(intimacyId: number): HeroIntimacyData[] {
    const levels = this.#intimacies.get(intimacyId) ?? readIntimacyLevels(intimacyId);
    this.#intimacies.set(intimacyId, levels);
    return levels;
  }

  // What heroes wear. `type` is a `Wear`.

  /** With `isSubmit` 0 the server leaves out pieces that wearing would bind. */
  doHeroEquip(pid: number, type: number, equipPid = 0, minorType = 0, isSubmit = 1): void {
    this.request(formation.heroEquip, new vo.HeroEquipRequest({ pid, type, equipPid, minorType, isSubmit }));
  }
  #heroEquipCallback(reply: vo.HeroEquipResponse, { type }: vo.HeroEquipRequest): void {
    const { pid, equips, unequips } = reply;
    DataManager.setHeroInfoWithEquip(reply);
    // A reply that names no piece means "all" only when taking off; otherwise nothing has changed.
    const isStripped = type === Wear.Off && equips.length + unequips.length === 0;
    for (const equip of DataManager.Equips ?? []) {
      if (equips.includes(equip.pid)) Object.assign(equip, { heroPid: pid, isBind: 1 });
      if (unequips.includes(equip.pid) || (isStripped && equip.heroPid === pid)) equip.heroPid = 0;
    }
    this.dispatchEvent("heroEquipSuccessEvent");
  }

  /** Strengthens all that a hero wears as far as the silver goes. */
  doHeroEquipOneLevel(heroPid: number): void {
    this.request(formation.heroEquipOneLevel, new EquipOneLevelupRequest({ heroPid }));
  }
  #heroEquipOneLevelCallback({ hero, equips }: EquipOneLevelupResponse, { heroPid }: EquipOneLevelupRequest): void {
    if (hero) DataManager.setHeroInfoWithEquip(hero);
    for (const equip of equips) DataManager.setEquipInfo(equip);
    FormationRedAlert.instance.upHeroList();
    this.dispatchEvent("heroEquipOneLevelSuccessEvent");
    GlobalModel.instance.doGetEquipMaster(heroPid);
    advanceTutorialAt(TutorialStep.StrengthenOnce);
  }

  doHeroHalo(heroPid: number, type: number, haloPid: number, pos: number): void {
    this.request(formation.heroHalo, new vo.HeroGenuineRequest({ pid: heroPid, genuinePid: haloPid, pos, type }));
  }
  #heroHaloCallback(reply: vo.HeroGenuineResponse, { type, genuinePid, pos }: vo.HeroGenuineRequest): void {
    if (reply.hasSpeed()) DataManager.setHeroStats(reply.pid, reply);
    else DataManager.setHeroInfoWithEquip(reply);
    for (const halo of DataManager.HaloTeams ?? []) {
      if (halo.pid === genuinePid) halo.pos = type === Wear.On ? pos : 0;
      if (reply.equips.includes(halo.pid)) halo.heroPid = reply.pid;
      if (reply.unequips.includes(halo.pid)) Object.assign(halo, { heroPid: 0, pos: 0 });
    }
    if (type === Wear.On) this.dispatchEvent("heroHaloSuccessEvent");
    if (type === Wear.Off) this.dispatchEvent("heroHaloUnloadSuccessEvent");
  }

  doHeroStone(pid: number, stonePid: number, pos: number, type: number): void {
    this.request(formation.heroStoneFuShi, new vo.HeroStoneRequest({ pid, stonePid, minorType: pos, type }));
  }
  #heroStoneCallback(reply: vo.HeroStoneResponse, { pid, type }: vo.HeroStoneRequest): void {
    DataManager.bindingUnloadStone(pid, reply.equips);
    DataManager.bindingUnloadStone(0, reply.unequips);
    DataManager.setHeroInfoStone(reply);
    GlobalModel.instance.doHeroSuit(reply.pid);
    this.dispatchEvent("heroStoneFuShiSuccessEvent", type);
  }

  /** Hands all that a hero wears to another one, or with 0 to nobody, without asking the server. */
  oneStoneHlao(pid: number, newPid = 0): void {
    this.oneStoneHlaoEquip([pid], newPid);
  }
  oneStoneHlaoEquip(pids: readonly number[], newPid = 0): void {
    for (const things of [DataManager.Stone, DataManager.HaloTeams, DataManager.Equips]) {
      for (const it of things ?? []) if (it.heroPid > 0 && pids.includes(it.heroPid)) it.heroPid = newPid;
    }
  }
}

/** The hero's advance level at the time of each request. */
const reliveLevels = new WeakMap<vo.HeroReliveRequest, number>();

/** The hero's form at the time of each request. */
const formerIds = new WeakMap<vo.HeroUpStarRequest, number>();

function changeHero(pid: number, values: Partial<vo.HeroValue>): void {
  const hero = DataManager.getHeroByPid(pid)?.heroValue;
  if (hero) Object.assign(hero, values);
}
