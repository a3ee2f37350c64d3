import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { Node } from "@engine";
import { TargetPopupUI } from "@generated/ui/controls/progress/TargetPopupUI.ts";
import { goalIdsOf, rankOf, writeRank } from "./ranks.ts";

/** Milliseconds in which each of the four goals slides in. */
const goalSlides = [900, 1100, 1350, 1650];
const smoothly = { ease: "quadOut" } as const;

/** The ceremony of an officer's rank, which ends with what the next one takes. */
export class TargetPopup extends popup("TargetPopup", TargetPopupUI, { effect: false }) {
  readonly #goals = [this.Target1, this.Target2, this.Target3, this.Target4];

  constructor() {
    super();
    this.zOrder = 99;
    this.onTap(this.Frame, this.#fadeOut);
    this.listen(this, "removed", this.#confirmRecommendation);
  }

  onShow(officerLevel: number): void {
    const rank = rankOf(officerLevel);
    if (!rank) {
      this.close();
      return;
    }
    const next = rankOf(officerLevel + 1);
    this.Tips1.text = rank.target_info;
    writeRank(this.Tips3, rank);
    writeRank(this.CurrentPositionName, rank);
    writeRank(this.PositionName, next);
    // The lowest quality's white can't be read on paper, and the others need an outline there.
    if (rank.quality === 1) this.CurrentPositionName.color = "#000000";
    this.CurrentPositionName.stroke = rank.quality === 1 ? 0 : 3;
    this.TargetFrame.visible = next !== null;
    for (const [i, id] of goalIdsOf(rank).entries()) {
      this.#goals[i].text = DataManager.getJsonItem("JsonTargetTask", id)?.task_info;
    }
    this.#play(officerLevel > 1);
  }

  #play(isPromotion: boolean): void {
    this.stopTimers();
    for (const node of [this.Tips1, this.TipsBox, this.CurrentPositionBox, this.TargetFrame]) node.alpha = 0;
    this.Frame.locked = true;
    this.CloseTips.visible = false;
    this.tween(Object.assign(this.BoxPanel, { height: 1 }), { height: 1136 }, 1000, { ease: "strongOut" });
    let time = 1000;
    /** Plans a step so many milliseconds after the one before. */
    const then = (pause: number, step: () => void): void => {
      time += pause;
      this.after(time, step);
    };
    if (this.Tips1.text) {
      then(1000, () => this.#swell(this.Tips1, 2000));
      time += isPromotion ? 3400 : 3100;
    } else {
      time += isPromotion ? 600 : 700;
    }
    if (isPromotion) {
      then(0, () => this.#swell(this.TipsBox, 2250));
      time += 3250;
    }
    then(0, () => this.tween(Object.assign(this.CurrentPositionBox, { y: 390 }), { alpha: 1, y: 250 }, 500, smoothly));
    then(500, () => this.#showGoals());
    then(1300, () => {
      this.CloseTips.visible = true;
      this.Frame.locked = false;
    });
  }

  /** Fades in while growing, and begins to fade out after `ms`. */
  #swell(node: Node, ms: number): void {
    this.tween(node, { alpha: 1, scale: 1.2 }, 2000);
    this.tween(node, { alpha: 0, scale: 1 }, 1000, { ease: "strongIn", delay: ms });
  }

  #showGoals(): void {
    this.tween(this.TargetFrame, { alpha: 1 }, 800, smoothly);
    for (const [i, goal] of this.#goals.entries()) {
      this.tween(Object.assign(goal, { alpha: 0, centerX: 150 }), { alpha: 1, centerX: 0 }, goalSlides[i], smoothly);
    }
  }

  #fadeOut(): void {
    this.Frame.locked = true;
    this.tween(this as Node, { alpha: 0 }, 1000, { ...smoothly, complete: () => this.close() });
  }

  /** The first ceremony of a new character also tells that their recommender was accepted. */
  #confirmRecommendation(): void {
    if (!DataManager.playName) return;
    if (DataManager.ifRecommendNumber === 1) LabelAlert.Show(text("target_recommend"));
    DataManager.ifRecommendNumber = 0;
    DataManager.playName = "";
  }
}
