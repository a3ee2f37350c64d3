import { bonusText, readBonuses } from "@com/component/helper/bonuses.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { EquipHelper } from "@com/component/helper/EquipHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { equipRow } from "@com/data/thingRows.ts";
import { advanceTutorialAt, isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { Stock } from "@com/global/formation/Stock.ts";
import { canRefine, canStrengthen, TOP_EQUIP_LEVEL } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { EquipMasterResponse, EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { FormationEquipMasterViewUI } from "@generated/ui/formation/develop/FormationEquipMasterViewUI.ts";
import { strengthenAll, strengthenFees } from "../gearActions.ts";
import { followHero } from "../heroChanges.ts";
import { wornEquips } from "../parts/EquipSlot.ts";

const STRENGTHEN = 0;
/** Shown where a level has no bonus. */
const NO_BONUS = "2,0|1,0|5,0";
const minorTypes = [1, 2, 3, 4, 5, 6] as const;

/** The two tabs; `step` is the level of all pieces that one level of the master takes. */
const masters = [
  {
    step: 10,
    read: (it: EquipMasterResponse) => ({ level: it.upLevel, now: it.curUpAttr, next: it.nextUpAttr }),
    active: "formation_hasstrengthmasterlabel",
    title: "formation_equipstrengthlevellabel",
    needs: "formation_allequipstrengthlevellabel",
    top: "formation_equipstrengthmaxlabel",
  },
  {
    step: 1,
    read: (it: EquipMasterResponse) => ({ level: it.refineLevel, now: it.curRefineAttr, next: it.nextRefineAttr }),
    active: "formation_hasrefinemasterlabel",
    title: "formation_equiprefinelevellabel",
    needs: "formation_allequiprefinelevellabel",
    top: "formation_equiprefinemaxlabel",
  },
] as const;

const feeId = (equip: EquipValue): number => equipRow(equip)?.strengthenfee_id ?? 0;
const lines = (bonuses: string | null): string[] => readBonuses(bonuses || NO_BONUS).map((it) => bonusText(it));

/** The bonuses that a hero gets for strengthening and for refining all six pieces. */
export class FormationEquipMasterView extends popup(
  "FormationEquipMasterView",
  FormationEquipMasterViewUI<EquipMasterResponse | null>,
  { module: "Formation", layer: "top" },
) {
  #heroPid = 0;

  constructor() {
    super();
    this.Next.Lines.color = ColorHelper.GreenString;
    this.SelectTab.selectedIndex = STRENGTHEN;
    this.SelectTab.selectHandler = () => this.commitData();
    for (const type of minorTypes) this.onTap(this[`Border${type}`], () => this.#train(type));
    this.onTap(this.BtnStrength, this.#strengthenAll);
    this.listen(GlobalModel.instance, "getEquipMasterSuccess", (reply) => (this.Data = reply));
    // Its training popup can also take a piece off.
    this.listen(this.model, "heroEquipSuccessEvent", this.#ask);
    this.listen(GlobalModel.instance, "recordsRenewed", this.#ask);
    followHero(this, this.model);
  }

  onShow(heroPid: number): void {
    this.#heroPid = heroPid;
    this.Data = null;
    this.#ask();
  }

  #ask(): void {
    GlobalModel.instance.doGetEquipMaster(this.#heroPid);
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.RefineOpenMaster);
  }

  override commitData(): void {
    const isStrengthen = this.SelectTab.selectedIndex === STRENGTHEN;
    const slots = wornEquips(this.#heroPid);
    const worn = slots.filter((it) => it !== null);
    const stock = new Stock();
    const target = ((this.Data?.upLevel ?? 0) + 1) * masters[STRENGTHEN].step;
    for (const type of minorTypes) {
      const equip = slots[type - 1];
      const slot = this[`Border${type}`];
      slot.show(equip);
      // Without its bar a slot moves to the middle of its column.
      slot.pivotX = isStrengthen ? 0 : -84;
      slot.Level.visible = isStrengthen;
      slot.Refine.visible = !isStrengthen;
      slot.Red.visible = !isStrengthen && equip !== null && canRefine(equip, stock);
      this[`Progress${type}`].visible = isStrengthen;
      this[`Progress${type}`].value = (equip?.level ?? 0) / target;
      this[`ProgressLabel${type}`].text = equip ? `${equip.level}/${target}` : "0/0";
    }
    const isComplete = worn.every((it) => it.level >= TOP_EQUIP_LEVEL);
    // A piece waits for the player's next level as the others rise, and costs nothing.
    const fees = strengthenFees(this.#heroPid);
    this.CostNum.show(UseItemAlert.SILVER, sumOf(fees));
    this.CostNum.note = fees.length > 0 ? "" : text("gear_capped");
    this.BtnStrength.visible = this.Jtou.visible = isStrengthen && !isComplete;
    this.Next.visible = !isStrengthen || !isComplete;
    this.RefineLabel.visible = !isStrengthen;
    this.Red.visible = this.TabRed0.visible = worn.some(canStrengthen);
    this.TabRed1.visible = worn.some((it) => canRefine(it, stock));
    if (!this.Data) return;
    this.#showLevels(this.Data);
    if (isStrengthen && isComplete && isTutorialAt(TutorialStep.StrengthenOpenMaster)) hooks.tutorial.hide();
    else advanceTutorialAt(TutorialStep.StrengthenOpenMaster);
  }

  #showLevels(reply: EquipMasterResponse): void {
    const { step, read, active, title, needs, top } = masters[this.SelectTab.selectedIndex];
    const { level, now, next } = read(reply);
    this.Title2.text = text(active, level);
    this.Current.show(text(title, level), text(needs, level * step), lines(now));
    if (next) this.Next.show(text(title, level + 1), text(needs, (level + 1) * step), lines(next));
    else this.Next.show(text(top), "", lines(next));
  }

  #train(minorType: number): void {
    const equip = wornEquips(this.#heroPid)[minorType - 1];
    const page = this.SelectTab.selectedIndex;
    if (!equip) return;
    if (page !== STRENGTHEN && !EquipHelper.getEquipRefineFee(equip, feeId(equip))) {
      LabelAlert.Show(text("formation_equiprefinelimitlabel"));
    } else {
      void openPopup("EquipTrainView", equip, page);
    }
  }

  #strengthenAll(): void {
    if (strengthenFees(this.#heroPid).length > 0) strengthenAll(this.model, this.#heroPid);
    else {
      void openPopup("BStrongerPopup", 1);
      hooks.tutorial.hide();
    }
  }
}
