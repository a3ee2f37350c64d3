import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { positionLock } from "@com/modules/controls/heroes/heroTexts.ts";
import { canAddPartner } from "@com/modules/controls/pickers/heroFilters.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { noteChange } from "@engine";
import type { HeroTeamPosRequest } from "@generated/proto/com/data/vo/hero.ts";
import { FormationSelectPopupUI } from "@generated/ui/formation/FormationSelectPopupUI.ts";
import { CardCell } from "../cells/CardCell.ts";
import { slotsOf } from "../teams.ts";
import { FormationBuddyPopup } from "./FormationBuddyPopup.ts";

/** The battle positions of the current team. Two taps swap two of them, as soon as the server agrees. */
export class FormationSelectPopup extends popup("FormationSelectPopup", FormationSelectPopupUI, {
  module: "Formation",
}) {
  /** The position that was tapped first, from 0; -1 = none. */
  #picked = -1;
  readonly #positions = this.Positions.of(CardCell, {
    render: (card, index) => this.#draw(card, index),
    tap: (_, index) => this.onSelectHero(index),
  });

  onShow(): void {
    this.Name.text = DataManager.userValue.nickname;
    this.onTap(this.BtnBuddy, () => FormationBuddyPopup.Show());
    this.listen(this.Partners, "picked", () => FormationBuddyPopup.Show());
    this.watch(GlobalModel.instance, ["getTeamInfoSuccess", "getAssistUpdateSuccess"], this.commitData);
    this.watch(GlobalModel.instance, "ForMationEvent", () => (this.BuddyRed.visible = canAddPartner()));
    this.listen(this.model, "heroTeamPosSuccessEvent", this.#swapped);
    this.watch(GlobalModel.instance, "outdated", () => GlobalModel.instance.doGetAssistUpdate());
  }

  override commitData(): void {
    const pids = slotsOf(DataManager.getCurHeroTeam()?.teamInfo.teamPosHerosPid);
    this.#positions.array = pids.map((pid) => DataManager.getHeroByPid(pid));
  }

  onSelectHero(index: number): void {
    const lock = positionLock(index + 1);
    const picked = this.#positions.array[this.#picked]?.heroValue;
    if (lock) LabelAlert.Show(lock);
    else if (!picked) this.#picked = this.#positions.array[index] ? index : -1;
    else if (index !== this.#picked) {
      this.model.doHeroTeamPos(picked.pid, index + 1, DataManager.heroTeamData?.curTeam ?? 1);
      this.#picked = -1;
      // A double tap doesn't begin the next exchange.
      noteChange(this.Positions);
    }
    this.#positions.refresh();
  }

  #draw(card: CardCell, index: number): void {
    const lock = positionLock(index + 1);
    card.commitData();
    card.Lock.visible = lock !== "" && !card.Data;
    card.Hint.text = card.Data ? "" : lock || text("formation_huanwei");
    card.Hint.color = lock ? ColorHelper.RedString : ColorHelper.WhiteString;
    card.Mark.visible = this.#picked >= 0 && !lock;
    card.Mark.alpha = index === this.#picked ? 1 : 0.35;
    card.Card.y = index === this.#picked ? -8 : 0;
  }

  /** The two cards slide to their new places. */
  #swapped({ pid, pos }: HeroTeamPosRequest): void {
    const from = this.#positions.array.findIndex((it) => it?.heroValue?.pid === pid);
    this.commitData();
    const [a, b] = [this.#positions.getCell(from), this.#positions.getCell(pos - 1)];
    if (!a || !b) return;
    a.Card.pos(b.x - a.x, b.y - a.y);
    b.Card.pos(a.x - b.x, a.y - b.y);
    for (const { Card } of [a, b]) this.tween(Card, { x: 0, y: 0 }, 100);
  }
}
