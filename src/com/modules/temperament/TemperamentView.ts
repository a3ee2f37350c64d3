import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { DropForwardAlert } from "@com/modules/controls/sources/DropForwardAlert.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { noteChange, setPrice } from "@engine";
import { TemperamentModuleUI } from "@generated/ui/temperament/TemperamentModuleUI.ts";
import {
  canPayUnlock,
  fragmentOf,
  fragmentsFor,
  goldPrice,
  marksTactic,
  ownedFragments,
  strengthenObstacle,
  type Tactic,
  tacticRow,
  unlockObstacle,
} from "./rules.ts";
import { TemperamentAttributeListRender } from "./TemperamentAttributeListRender.ts";
import type { TemperamentModel } from "./TemperamentModel.ts";
import { TemperamentStrengthenItemRender } from "./TemperamentStrengthenItemRender.ts";

/** Shows one tactic at a time, to unlock it, to put it to use, or to raise the level that all share. */
export class TemperamentView extends TemperamentModuleUI {
  declare readonly model: TemperamentModel;
  readonly #steps = this.AttributeList.of(TemperamentAttributeListRender);
  readonly #fragments = this.StrengthenList.of(TemperamentStrengthenItemRender);
  #position = 0;

  get #shown() {
    return tacticRow(this.model.temperamentValue[this.#position]?.id);
  }

  /** The position of the tactic in use; the first while there is none. */
  get #inUse(): number {
    const inUse = this.model.temperamentValue.findIndex((it) => it.isOn === 1);
    return Math.max(0, inUse);
  }

  override initialize(): void {
    const { model } = this;
    const withShown = (act: (tactic: Tactic) => void) => () => {
      if (this.#shown) act(this.#shown);
    };
    this.Stage.place = "council";
    this.TabList.selectedIndex = 0;
    this.onTap(this.TabList, () => this.#show(this.#inUse));
    this.onTap(this.LeftMoveLittle, () => this.#show(this.#position - 1));
    this.onTap(this.RightMoveLittle, () => this.#show(this.#position + 1));
    this.onTap(this.Help, () => ExplainPopup.Show("temperament_info"));
    this.onTap(
      this.Select,
      withShown((it) => model.doGetSelectTemperament(it.id)),
    );
    this.onTap(
      this.Unlock,
      withShown((it) => this.#unlock(it)),
    );
    this.onTap(
      this.AllStrengthen,
      withShown((it) => this.#strengthen(it)),
    );
    // Each visit begins with the tactic in use.
    this.listen(this, "display", () => (this.Page.visible = false));
    this.watch(GlobalModel.instance, "outdated", () => model.doGetTemperament());
    setPrice(this.AllStrengthen, this.Price, () => this.OrNotDiamondStrengthening.selected);
    this.onTap(this.OrNotDiamondStrengthening, this.#showFragments);
    this.listen(GlobalModel.instance, "belongingsChanged", this.#showFragments);
    this.listen(model, "getTemperament", this.#arrived);
    const changes = ["getStrengthtemperament", "getSelecttemperament", "getUnlocktemperament"] as const;
    this.listen(model, changes, () => {
      this.#show(this.#position);
      this.Stage.celebrate();
    });
    // Each level has another price.
    this.listen(model, "getStrengthtemperament", () => {
      if (this.OrNotDiamondStrengthening.selected) noteChange(this.AllStrengthen);
    });
    this.listen(this, "removed", () => GlobalModel.instance.clearOneWayJump());
  }

  #arrived(): void {
    GlobalModel.instance.followWayBack();
    this.#show(this.Page.visible ? this.#position : this.#inUse);
  }

  #show(position: number): void {
    const {
      temperamentValue: values,
      temperamentLevel: level,
      temperamentExp: exp,
      temperamentMaxExp: maxExp,
    } = this.model;
    const value = values[position];
    const tactic = tacticRow(value?.id);
    if (!tactic) return;
    this.#position = position;
    this.Page.visible = true;
    const isUnlocked = value.state === 1;
    this.LeftMoveLittle.visible = position > 0;
    this.RightMoveLittle.visible = position < values.length - 1;
    this.Selected.visible = isUnlocked && value.isOn === 1;
    this.Select.visible = isUnlocked && value.isOn !== 1;
    this.StrengthenFrame.visible = isUnlocked;
    this.UnlockFrame.visible = !isUnlocked;

    const fragment = fragmentOf(tactic.fragment_id);
    this.Stage.show(fragment);
    this.Stage.Name.text = this.TemperamentName.text = tactic.name;
    this.TemperamentName.color = this.Stage.Name.color;
    if (!isUnlocked) this.Stage.Name.color = "#ffffff";
    // This tactic leads to no level beyond its limit.
    const steps = tactic.formation_att.split("|").slice(0, Math.max(tactic.open_lv, level));
    const rows = level >= tactic.open_lv ? [...steps, null] : steps;
    const [before] = this.#steps.array;
    this.#steps.array = rows.map((step) => ({ step, reached: level }));
    const isSame = before?.step === rows[0] && before?.reached === level;
    if (!isSame) this.AttributeList.scrollTo(Math.max(0, level - 1));
    this.LV.text = `LV:${level}`;
    this.Exp.value = maxExp > 0 ? exp / maxExp : 1;
    this.ExpValue.text = `${exp}/${maxExp}`;
    this.Fragment.Data = fragment;
    this.#showFragments();
  }

  #showFragments(): void {
    const tactic = this.#shown;
    if (!tactic) return;
    this.#fragments.array = [...ownedFragments()];
    this.Nothing.visible = ownedFragments().length === 0;
    this.Price.show(UseItemAlert.GOLD, goldPrice(this.model));
    this.ProgressValue.text = `${fragmentsFor(tactic)}/${tactic.fragment_nums}`;
    this.ProgressValue.color = canPayUnlock(tactic) ? "#3CFD00" : "#CB1708";

    const marked = this.model.temperamentValue.map((it) => marksTactic(this.model, it));
    this.AllStrengthen.unlit = this.#obstacleTo(tactic) !== null;
    this.Unlock.unlit = unlockObstacle(this.model, tactic) !== null;
    this.StrengthenRed.visible = this.UnlockRed.visible = marked[this.#position]!;
    this.LeftRed.visible = marked.slice(0, this.#position).includes(true);
    this.RightRed.visible = marked.slice(this.#position + 1).includes(true);
  }

  #obstacleTo(tactic: Tactic): string | null {
    return strengthenObstacle(this.model, tactic, this.OrNotDiamondStrengthening.selected);
  }

  #strengthen(tactic: Tactic): void {
    const withGold = this.OrNotDiamondStrengthening.selected;
    const obstacle = this.#obstacleTo(tactic);
    if (obstacle) LabelAlert.Show(obstacle);
    else if (!withGold || UseItemAlert.CheckShow(UseItemAlert.GOLD, goldPrice(this.model))) {
      this.model.doGetStrengthTemperament(withGold ? 1 : 0);
    }
  }

  #unlock(tactic: Tactic): void {
    const obstacle = unlockObstacle(this.model, tactic);
    if (!canPayUnlock(tactic)) DropForwardAlert.Show(fragmentOf(tactic.fragment_id));
    else if (obstacle) LabelAlert.Show(obstacle);
    else this.model.doGetUnlockTemperament(tactic.id);
  }
}
