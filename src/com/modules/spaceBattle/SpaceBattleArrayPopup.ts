import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LINEUP_PLACES } from "@com/data/stores/heroes.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import { HeroSelectPopup } from "@com/modules/controls/pickers/HeroSelectPopup.ts";
import { HeroFilter } from "@com/modules/controls/pickers/heroFilters.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { HeroUpRequest, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { SpaceBattleArrayPopupUI } from "@generated/ui/spaceBattle/SpaceBattleArrayPopupUI.ts";
import { SpaceBattleArraySlot } from "./SpaceBattleArraySlot.ts";

const SWAP_MS = 100;

const currentTeam = () => DataManager.getCurHeroTeam()?.teamInfo;
const heroOf = (pid = 0): HeroValue | null => (pid > 0 && DataManager.getHeroByPid(pid)?.heroValue) || null;

/** The current team by battle position: two taps swap heroes. Nothing changes before the server has agreed. */
export class SpaceBattleArrayPopup extends popup("SpaceBattleArrayPopup", SpaceBattleArrayPopupUI, {
  module: "Formation",
}) {
  readonly #slots = Array.from({ length: LINEUP_PLACES }, (_, i) =>
    this.Positions.addChild(new SpaceBattleArraySlot(i + 1)),
  );
  /** Whose hero would be replaced. */
  #picked: SpaceBattleArraySlot | null = null;
  /** Whether the next tap on another position swaps. */
  #isWaiting = false;

  override initialize(): void {
    for (const slot of this.#slots) this.onTap(slot, () => this.#press(slot));
    this.onTap(this.Replace, this.#replace);
    this.watch(this.model, "heroTeamPosSuccessEvent", this.commitData);
    this.listen(this.model, "heroUpSuccessEvent", () => {
      this.commitData();
      this.#showAttributes(this.#picked?.hero ?? null);
    });
  }

  /** A hero who has moved slides over from the position before. */
  override commitData(): void {
    const pids = readNumbers(currentTeam()?.teamPosHerosPid);
    const before = new Map(this.#slots.map((it) => [it.hero?.pid, it]));
    for (const [i, slot] of this.#slots.entries()) {
      slot.draw(heroOf(pids[i]));
      const from = slot.hero && before.get(slot.hero.pid);
      if (!from || from === slot) continue;
      slot.pos(from.home.x, from.home.y);
      this.tween(slot, slot.home, SWAP_MS);
    }
  }

  #press(slot: SpaceBattleArraySlot): void {
    const waiting = this.#isWaiting ? this.#picked : null;
    if (slot.lockText) {
      LabelAlert.Show(slot.lockText);
    } else if (!waiting) {
      this.#pick(slot.hero && slot, true);
      this.#showAttributes(slot.hero);
    } else if (waiting === slot) {
      this.#pick(slot, false);
    } else {
      const team = currentTeam();
      if (team && waiting.hero) this.model.doHeroTeamPos(waiting.hero.pid, slot.position, team.team);
      this.#pick(null, false);
    }
  }

  #pick(slot: SpaceBattleArraySlot | null, isWaiting: boolean): void {
    this.#picked = slot;
    this.#isWaiting = isWaiting;
    for (const it of this.#slots) it.mark(isWaiting ? slot : null);
  }

  #showAttributes(hero: HeroValue | null): void {
    this.AttributeFrame.visible = hero !== null;
    if (!hero) return;
    const labels = [this.AddHp, this.AddPAtk, this.AddMAtk, this.AddPDef, this.AddMDef, this.AddSpeed];
    for (const [i, value] of sixValues(hero).entries()) labels[i]!.text = StringHelper.formatNumber7(value);
  }

  /** Without a pick it replaces the hero of the team's first slot. */
  #replace(): void {
    const pids = readNumbers(currentTeam()?.upHerosPid);
    const replaced = this.#picked ? this.#picked.hero : heroOf(pids[0]);
    const index = pids.indexOf(replaced?.pid ?? -1);
    if (!replaced || index < 0) return;
    HeroSelectPopup.Show({
      filters: [HeroFilter.PartnerPerson, HeroFilter.TeamKindButReplaced],
      replaced,
      button: text("formation_upherolabel"),
      onSelect: ({ heroValue }) => {
        this.#pick(this.#picked, false);
        if (heroValue) this.#swapIn(index, replaced.pid, heroValue.pid);
      },
    });
  }

  /** The newcomer takes over all that the replaced hero wears, once the server has agreed. */
  #swapIn(index: number, replacedPid: number, pid: number): void {
    const { model } = this;
    // Not this popup's listener: it may close before the reply.
    const stop = model.subscribe("heroUpSuccessEvent", (request: HeroUpRequest) => {
      stop();
      if (request.pid === pid && request.pos === index + 1) model.oneStoneHlao(replacedPid, pid);
    });
    model.doHeroUp(index, pid);
  }
}
