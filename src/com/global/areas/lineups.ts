import { DataManager } from "@com/data/DataManager.ts";
import { HeroState } from "@com/data/stores/heroes.ts";
import { core } from "@com/server/operations/core.ts";
import { readNumbers } from "@com/utils/lists.ts";
import {
  type HeroPartnerInfoResponse,
  HeroPartnerUnlockRequest,
  HeroPartnerUpRequest,
  type HeroPartnerUpResponse,
  HeroTeamInfo,
  type HeroTeamInfoResponse,
} from "@generated/proto/com/data/vo/hero.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import { FormationRedAlert } from "../FormationRedAlert.ts";
import { area } from "./area.ts";

export const MOST_TEAMS = 8;

/** After these the lineup's red dots may be others. */
const lineupChanges = [
  ...(["playerLevelUp", "UpdatePushResources", "belongingsChanged"] as const),
  ...(["getTeamInfoSuccess", "getAssistTeamSuccess", "getAssistUpdateSuccess"] as const),
  ...(["equipStrengthSuccess", "equipRefineSuccess", "StoneBuyCard"] as const),
  ...(["getHeroAttSuccess", "getHaloUpLevelSuccesEvent", "getHaloReliveSuccesEvent"] as const),
];

/** The player's lineups and the partners who support them. */
export const lineupArea = area({
  serveLineups(): void {
    this.addRequest(core.doGetAssist, this.heroPartnerUpCallback);
    this.addRequest(core.doGetAssistUnlock, this.heroPartnerUnlockCallback);
    this.addRequest(core.doGetAssistUpdate, this.assistUpdateCallback);

    const dots = FormationRedAlert.instance;
    dots.changed = () => this.forMationRed();
    const judge = (): void => dots.upHeroList();
    // One push may change several amounts.
    this.listen(this, lineupChanges, () => this.after(0, judge));
  },

  doGetTeam(): void {
    this.request(core.doGetTeam);
  },
  getTeamCallback({ curTeam, maxTeam, teams }: HeroTeamInfoResponse): void {
    DataManager.heroTeamData = Object.assign(DataManager.heroTeamData ?? {}, { curTeam, maxTeam });
    const held = DataManager.HeroTeams;
    // One team more than the player has: it shows what can be unlocked next.
    const length = Math.max(held.length, Math.min(maxTeam + 1, MOST_TEAMS));
    DataManager.HeroTeams = Array.from({ length }, (_, i) => {
      const team = i + 1;
      const known = held[i]?.teamInfo ?? new HeroTeamInfo({ team, pid: 0 });
      const teamInfo = teams.find((it) => it.team === team) ?? known;
      return Object.assign(held[i] ?? {}, { teamInfo, selected: team === curTeam });
    });
    this.dispatchEvent("getTeamInfoSuccess");
  },

  /** A team was unlocked. */
  heroTeam(): void {
    this.dispatchEvent("HeroTeamGloSuccess");
  },

  /** Makes a hero the partner in a slot; slots count from 1. */
  doGetAssist(pid: number, pos: number): void {
    this.request(core.doGetAssist, new HeroPartnerUpRequest({ pid, pos }));
  },
  heroPartnerUpCallback(reply: HeroPartnerUpResponse, { pos }: HeroPartnerUpRequest): void {
    const partner = DataManager.getHeroByPid(reply.pid);
    if (partner) partner.state = reply.state;
    const team = DataManager.HeroTeams.find((it) => it.selected)?.teamInfo;
    if (team?.partnersPid) {
      const before = readNumbers(team.partnersPid)[pos - 1] ?? 0;
      const replaced = before === reply.pid ? null : DataManager.getHeroByPid(before);
      if (replaced) replaced.state = this.stateWithoutTeam(before);
      team.battleNum = reply.battleNum;
    }
    this.isUboThreeView()?.invalidNow();
    this.dispatchEvent("getAssistTeamSuccess");
  },

  /** A hero's state in the other teams after leaving the active one. */
  stateWithoutTeam(pid: number): number {
    const others = DataManager.HeroTeams.filter((it) => !it.selected).map((it) => it.teamInfo);
    if (others.some((it) => readNumbers(it.upHerosPid).includes(pid))) return HeroState.Lineup;
    return others.some((it) => readNumbers(it.partnersPid).includes(pid)) ? HeroState.Partner : HeroState.Free;
  },

  doGetAssistUnlock(pos: number): void {
    this.request(core.doGetAssistUnlock, new HeroPartnerUnlockRequest({ pos }));
  },
  heroPartnerUnlockCallback(_: ActionResult, { pos }: HeroPartnerUnlockRequest): void {
    DataManager.Assist ??= [];
    DataManager.Assist[pos - 1] = 1;
    this.isUboThreeView()?.invalidNow();
    this.dispatchEvent("getAssistUnlockSuccess");
  },

  doGetAssistUpdate(): void {
    this.request(core.doGetAssistUpdate);
  },
  assistUpdateCallback({ states }: HeroPartnerInfoResponse): void {
    DataManager.Assist = states;
    this.dispatchEvent("getAssistUpdateSuccess");
  },
});
