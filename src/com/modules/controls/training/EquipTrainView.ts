import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { bonusText } from "@com/component/helper/bonuses.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { EquipHelper } from "@com/component/helper/EquipHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { equipEntry, equipRow } from "@com/data/thingRows.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { equipMarks } from "@com/global/formation/extras.ts";
import { isBetterThanWorn, Stock } from "@com/global/formation/Stock.ts";
import { canRefine, canStrengthen, nextLevelFee, TOP_EQUIP_LEVEL, Wear } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { writeGrade } from "@com/modules/controls/items/itemLook.ts";
import { EquipSelectPopup } from "@com/modules/controls/pickers/EquipSelectPopup.ts";
import { MultipleEquipPopup } from "@com/modules/controls/pickers/MultipleEquipPopup.ts";
import { EquipFilter } from "@com/modules/controls/pickers/thingFilters.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { EquipTrainViewUI } from "@generated/ui/controls/training/EquipTrainViewUI.ts";
import { markMain } from "./actions.ts";
import { nextStrengthening, refineBonus, refineMaterial, STRENGTHEN_STEP } from "./equipTraining.ts";

const REFINE_ITEM = `${ResourceType.DirectBid},${ResourceType.EquipRefineItemId}`;

/** Strengthens, refines, replaces or takes off one piece of equipment. */
export class EquipTrainView extends popup("EquipTrainView", EquipTrainViewUI<EquipValue>, {
  module: "Formation",
}) {
  /** Picked pieces that are special or trained, which are shown one by one before the others. */
  #special: EquipValue[] = [];
  readonly #picked = this.PickedList.of(GoodsItemRender, {
    setUp: (cell) => (cell.IsShow = false),
    render: (cell, index) => {
      cell.commitData();
      const piece = this.#special[index];
      writeGrade(cell.IfGod, piece);
      if (piece) cell.IfGod.text = equipMarks(piece).join("\n");
    },
  });
  #row!: Row<"JsonItemArm">;
  /** The material for refining, in the order of picking. */
  #pids: number[] = [];

  constructor() {
    super();
    this.onTap(this.BtnStrength, this.#strengthen);
    this.onTap(this.BtnRefine, this.#refine);
    this.onTap(this.EquipNum, this.#chooseMaterial);
    this.onTap(this.AddEquip, this.#addMaterial);
    this.onTap(this.BtnReplace, this.#replace);
    this.onTap(this.BtnRemove, () => this.#wear(Wear.Off, this.Data));
    this.onTap([this.Close, this.BtnClose], () => advanceTutorialAt(TutorialStep.StrengthenClose));
    this.listen(GlobalModel.instance, "equipStrengthSuccess", ({ equip }) => this.#trained(equip, this.#pids));
    this.listen(GlobalModel.instance, "equipRefineSuccess", ({ equip }) => this.#trained(equip, []));
    this.listen(GlobalModel.instance, "playerLevelUp", this.commitData);
    this.listen(GlobalModel.instance, "recordsRenewed", this.#renew);
    this.listen(GlobalModel.instance, ["UpdatePushResources", "belongingsChanged"], this.#showMarks);
  }

  /** `page` is what the player came for: 0 strengthening, 1 refining. */
  onShow(equip: EquipValue, page = 0): void {
    const row = equipRow(equip);
    if (!row) {
      this.close();
      return;
    }
    this.#row = row;
    this.#pids = [];
    markMain(this.BtnStrength, page === 0, "_big");
    markMain(this.BtnRefine, page === 1, "_big");
    this.Data = equip;
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.StrengthenOnce, TutorialStep.RefineOpenTraining);
  }

  override commitData(): void {
    this.#draw(false);
  }

  /** The bag has been replaced as a whole, and the reply to a training may have been lost. */
  #renew(): void {
    const equip = DataManager.getEquipByPid(this.Data.pid);
    if (!equip) {
      this.close();
      return;
    }
    this.Data = equip;
    this.#dropGone();
  }

  #trained(equip: EquipValue | null, pids: number[]): void {
    if (equip?.pid !== this.Data.pid) return;
    this.dataSource = DataManager.getEquipByPid(equip.pid) ?? equip;
    this.#pids = pids;
    this.Stage.celebrate(...this.#draw(true));
  }

  /** Items and pieces for the next refine level; null at the top. */
  get #refineFee(): [items: number, pieces: number] | null {
    return EquipHelper.getEquipRefineFee(this.Data, this.#row.strengthenfee_id);
  }

  /** Returns what a training has gained. */
  #draw(trained: boolean): string[] {
    const equip = this.Data;
    const { level, refineLevel } = equip;
    const [value, name] = EquipHelper.getEquipBaseAttrInfo(equip);
    const next = nextStrengthening(equip, this.#row.strengthenfee_id);
    const nextRefine = refineLevel + (this.#refineFee ? 1 : 0);
    this.#showPiece();
    this.BtnStrength.visible = level < TOP_EQUIP_LEVEL;
    this.BtnStrength.unlit = nextLevelFee(equip) === null;
    this.StrengthTop.visible = level >= TOP_EQUIP_LEVEL;
    this.CostFiveNum.show(UseItemAlert.SILVER, next.fee);
    this.CostFiveNum.note = next.levels > 0 ? "" : text("gear_capped");
    this.#showMaterial();
    this.RefineBonusRow.show({ name: text("equip_refinebonus", name), now: Math.max(0, refineBonus(equip)) }, trained);
    return [
      this.LevelRow.show({ name: text("equip_strengthlevel"), now: level, next: level + next.levels }, trained),
      this.RefineRow.show({ name: text("equip_refinelevel"), now: refineLevel, next: nextRefine }, trained),
      this.AttributeRow.show({ name, now: value, next: next.value }, trained),
    ];
  }

  #showPiece(): void {
    const equip = this.Data;
    const { heroPid, refineLevel, strength, strengthAttr } = equip;
    this.Stage.show(equipEntry(equip), refineLevel > 0 ? `+${refineLevel}` : "");
    const grade = strength ? DataManager.getJsonItem("JsonWorldEquip", strength) : null;
    this.Grade.text = grade && `${text("common_pingzhi")}:${grade.name}+${strengthAttr}%`;
    if (grade) this.Grade.color = grade.colour;
    this.Wearer.show(DataManager.getHeroByPid(heroPid)?.heroValue ?? null);
    for (const node of [this.Wearer, this.BtnReplace, this.BtnRemove]) node.visible = heroPid > 0;

    const suit = DataManager.getJsonItem("JsonEquipSuit", this.#row.suit);
    const worn = (heroPid > 0 ? DataManager.getEquipListWithHeroPid(heroPid) : []).filter(
      (it) => equipRow(it)?.suit === this.#row.suit,
    );
    this.Suit.show(suit?.name, worn.length, [
      text("handbook_equiptwo") + bonusText(suit?.ast_attr1 ?? ""),
      text("handbook_equipfour") + bonusText(suit?.ast_attr2 ?? ""),
      text("handbook_equipsix") + bonusText(suit?.ast_attr3 ?? ""),
    ]);
  }

  #showMaterial(): void {
    const fee = this.#refineFee;
    const [items, pieces] = fee ?? [0, 0];
    const { quality } = this.#row;
    const count = this.#pids.length;
    this.BtnRefine.visible = this.Materials.visible = fee !== null;
    this.JlDesc.visible = fee === null;
    this.RefinedItemNum.show(REFINE_ITEM, items);
    const picked = (DataManager.Equips ?? []).filter((it) => this.#pids.includes(it.pid));
    this.#special = picked.filter((it) => equipMarks(it).length > 0);
    const ordinary = this.#pids.filter((pid) => !this.#special.some((it) => it.pid === pid));
    this.#picked.array = [
      ...this.#special.map(equipEntry),
      ...(ResourceHelper.itemStrToValueS(HeroHelper.newEquip(ordinary)) ?? []),
    ];
    this.MaterialHint.visible = count === 0;
    this.MaterialHint.text = text("equip_xysmzb", ColorHelper.GetColourQualityName(quality), count, pieces);
    this.MaterialHint.color = this.MaterialHint.underlineColor = ColorHelper.GetColorStr(quality);
    this.AddEquip.label = text("common_yijiantianjia", count, pieces);
    this.#showMarks();
  }

  #showMarks(): void {
    const stock = new Stock();
    const best = stock.bestEquips[this.#row.minor_type - 1];
    const hasMaterial = this.#pids.length >= (this.#refineFee?.[1] ?? Infinity);
    this.BtnRefine.unlit = !hasMaterial;
    AnimHelper.planAndStopAnim("AminImg", Boolean(best && isBetterThanWorn(best, this.Data)), this);
    AnimHelper.planAndStopAnim("StrengthImgAmin", canStrengthen(this.Data), this);
    AnimHelper.planAndStopAnim("RefineImgAmin", hasMaterial && !this.RefinedItemNum.isShort, this);
    this.AddRed.visible = !hasMaterial && canRefine(this.Data, stock);
  }

  /** A picked piece may have been sold or put on since. */
  #dropGone(): void {
    const spare = refineMaterial(this.Data, this.#row.quality).map((it) => it.pid);
    this.#pick(this.#pids.filter((pid) => spare.includes(pid)).slice(0, this.#refineFee?.[1]));
  }

  #pick(pids: number[]): void {
    this.#pids = pids;
    this.#showMaterial();
  }

  #strengthen(): void {
    advanceTutorialAt(TutorialStep.StrengthenOnce);
    const fee = nextLevelFee(this.Data);
    if (fee === null) void openPopup("BStrongerPopup", 1);
    // The server gives as many levels as the silver pays for.
    else if (UseItemAlert.CheckShow(UseItemAlert.SILVER, fee)) {
      GlobalModel.instance.doEquipStrength(this.Data.pid, STRENGTHEN_STEP);
    }
  }

  #refine(): void {
    advanceTutorialAt(TutorialStep.RefinePress);
    if (this.#checkRefining()) GlobalModel.instance.doEquipRefine(this.Data.pid, this.#pids);
  }

  /** If the piece can't be refined, the player is told why. */
  #checkRefining(): boolean {
    const fee = this.#refineFee;
    if (!fee || !UseItemAlert.CheckShow(REFINE_ITEM, fee[0])) return false;
    this.#dropGone();
    if (this.#pids.length < fee[1]) LabelAlert.Show(text("formation_enouthequipequiplabel"));
    return this.#pids.length >= fee[1];
  }

  #chooseMaterial(): void {
    const { quality } = this.#row;
    if (refineMaterial(this.Data, quality).length === 0) {
      LabelAlert.Show(text("formation_nomoreequiprefinelabel"));
      return;
    }
    MultipleEquipPopup.Show({
      title: text("synthesis_zbxz"),
      quality,
      num: this.#refineFee?.[1] ?? 0,
      pids: this.#pids,
      refinedPid: this.Data.pid,
      onSelect: (pids) => this.#pick(pids),
    });
  }

  #addMaterial(): void {
    const pieces = this.#refineFee?.[1] ?? 0;
    const spare = new Stock().sparesFor(this.Data);
    this.#pick(spare.slice(0, pieces).map((it) => it.pid));
    if (spare.length >= pieces) return;
    const hasOthers = refineMaterial(this.Data, this.#row.quality).length > spare.length;
    LabelAlert.Show(text(hasOthers ? "picker_onlyequips" : "formation_enouthequipequiplabel"));
  }

  #replace(): void {
    EquipSelectPopup.Show({
      filters: [EquipFilter.Worn],
      minorType: this.#row.minor_type,
      title: text("formation_equipintitlelabel"),
      button: text("formation_equipinlabel"),
      onSelect: (equip) => this.#wear(Wear.On, equip),
    });
  }

  #wear(type: number, equip: EquipValue): void {
    this.model.doHeroEquip(this.Data.heroPid, type, equip.pid, this.#row.minor_type);
    this.close();
  }
}
