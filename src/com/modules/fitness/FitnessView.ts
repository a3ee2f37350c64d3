import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { nextTraining, TOP_TRAINING } from "@com/data/training.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import { FitnessModuleUI } from "@generated/ui/fitness/FitnessModuleUI.ts";
import { captions, FitnessCell } from "./FitnessCell.ts";
import type { FitnessModel } from "./FitnessModel.ts";

const CELL_WIDTH = 112;
const SLIDE_TIME = 500;

/** Moves the strip so that its levels stay centred where fewer than five are left, at the first and the last ones. */
const offsetAt = (level: number): number =>
  (level + 1 - (Math.max(1, level - 1) + Math.min(TOP_TRAINING, level + 3)) / 2) * CELL_WIDTH;

/** The training window. One tap trains level after level, until silver or stars run out or the window closes. */
export class FitnessView extends FitnessModuleUI {
  declare readonly model: FitnessModel;
  /** Five are seen; the sixth slides in. */
  readonly #cells = Array.from({ length: 6 }, (_, i) =>
    Object.assign(this.Strip.addChild(new FitnessCell()), { x: i * CELL_WIDTH, visible: false }),
  );
  readonly #totals = [
    [1, this.Life],
    [2, this.Attack],
    [6, this.PhysicalResistance],
    [7, this.MagicResistance],
  ] as const;
  /** From the request for a step to the end of its slide. */
  #isStepping = false;

  override initialize(): void {
    this.SilverIcon.show(ResourceHelper.itemStrToValueAtOnce(`${UseItemAlert.SILVER},1`));
    this.onTap(this.But, this.#train);
    this.watch(GlobalModel.instance, "outdated", () => this.model.doFitness());
    this.listen(this, "display", this.#opened);
    // A series goes on: each of its steps brings the state and draws it.
    this.listen(this.model, "fitnessUpSuccessEvent", () => this.#isStepping || this.#redraw());
    this.listen(GlobalModel.instance, "playerSilver", () => this.#isStepping || this.#redraw());
    // After the window was closed, the last step still changes the red dot.
    this.model.listen(this.model, "fitnessUpgradeUpSuccessEvent", () =>
      this.onStage ? this.#slide() : this.#redraw(),
    );
    this.listen(this.model, "fitnessUpgradeFailed", () => (this.#isStepping = false));
  }

  #opened(): void {
    this.model.clean();
    this.#isStepping = false;
    this.Strip.x = 0;
    advanceTutorialAt(TutorialStep.FitnessStart);
    advanceTutorialAt(TutorialStep.FitnessOpen);
  }

  #redraw(): void {
    const data = this.model.fitnessData;
    if (!data) return;
    const { level, star } = data;
    const base = Math.min(level, TOP_TRAINING);
    this.off(this.#slid);
    this.#isStepping = false;
    this.UserStar.text = String(star);
    this.UserStar.color = star > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
    this.TurnOff.text = text("fitness_dqgs", level);
    this.Strip.x = 0;
    for (const [i, cell] of this.#cells.entries()) cell.show(base - 1 + i, base + 1);
    this.isTween.centerX = offsetAt(base);
    this.#showTotals(false);
    const isTop = base === TOP_TRAINING;
    this.But.disabled = this.topText.visible = isTop;
    this.Costs.visible = !isTop;
    this.But.unlit = (nextTraining(level)?.star_cost ?? Infinity) > star;
    this.#showCosts(level, star);
  }

  #showTotals(trained: boolean): void {
    const data = this.model.fitnessData;
    const entries = (data?.allAttr ?? "").split("|").map(readNumbers);
    const [raised, gain] = readNumbers(nextTraining(data?.level)?.fate_supply ?? "");
    for (const [id, row] of this.#totals) {
      const now = sumOf(entries.map(([attribute, amount]) => (attribute === id ? amount : 0)));
      row.show({ name: text(captions[id]), now, next: id === raised ? now + gain : now }, trained);
    }
  }

  #showCosts(level: number, stars: number): void {
    const next = nextTraining(level);
    this.Silver.text = this.XuText.text = "";
    if (!next) return;
    const silver = Number(DataManager.userValue.silver);
    const color = (isShort: boolean) => (isShort ? ColorHelper.UIRed : ColorHelper.WhiteString);
    this.Silver.text = [next.coins_cost, silver].map((it) => StringHelper.formatNumber(it)).join("/");
    this.Silver.color = color(next.coins_cost > silver);
    this.XuText.text = `${next.star_cost}/${stars}`;
    this.XuText.color = color(next.star_cost > stars);
  }

  #train(): void {
    const data = this.model.fitnessData;
    const next = nextTraining(data?.level);
    if (!data) refuse("list_waiting");
    if (!data || !next || this.#isStepping) return;
    if (!UseItemAlert.CheckShow(UseItemAlert.SILVER, next.coins_cost)) LabelAlert.Show(text("fitness_jbbz"));
    else if (next.star_cost > data.star) LabelAlert.Show(text("fitness_tswb"));
    else {
      this.#isStepping = true;
      this.model.doFitnessUpgrade();
    }
    advanceTutorialAt(TutorialStep.FitnessTrain);
  }

  #slide(): void {
    // The step was asked for at an earlier visit, and the player has not asked for more.
    if (!this.#isStepping) {
      this.#redraw();
      return;
    }
    this.#showTotals(true);
    this.Emblem.scale = 1.25;
    this.tween(this.Emblem, { scale: 1 }, SLIDE_TIME, { ease: "backOut" });
    this.tween(this.isTween, { centerX: offsetAt(Math.min(this.model.fitnessData!.level, TOP_TRAINING)) }, SLIDE_TIME);
    this.tween(this.Strip, { x: -CELL_WIDTH }, SLIDE_TIME, { complete: () => this.after(5, this.#slid) });
  }

  #slid(): void {
    const goesOn = this.#isStepping;
    this.#redraw();
    if (goesOn) this.#train();
  }
}
