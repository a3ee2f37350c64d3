import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { TOP_PLAYER_LEVEL } from "@com/data/UserValue.ts";
import { haloOpenLevel, isHaloOpen } from "@com/global/formation/halos.ts";
import { Stock } from "@com/global/formation/Stock.ts";
import { isTrainingOpen, Training, Wear } from "@com/global/formation/trainingRules.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { EquipFilter } from "@com/modules/controls/pickers/thingFilters.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { sumOf } from "@com/utils/lists.ts";
import { FrameAnimation, ViewPart } from "@engine";
import type { FormationModuleUI } from "@generated/ui/formation/FormationModuleUI.ts";
import { FormationHaloRender } from "../cells/FormationHaloRender.ts";
import { strengthenAll, strengthenFees, wearBestEquips, wearBestStones } from "../develop/gearActions.ts";
import type { FormationModel } from "../FormationModel.ts";
import { equipSlots, type FormationHaloData, haloSlots, stoneSlots } from "../gear.ts";
import { trainingLevel } from "../openings.ts";
import { leadByOne } from "./dots.ts";

/** The equipment, rune stones and halos of the selected hero, and the buttons that fill or strengthen all at once. */
export class GearPanel extends ViewPart<FormationModuleUI> {
  readonly #model: FormationModel;
  readonly #equipCells;
  readonly #stoneCells;
  readonly #halos;

  constructor(view: FormationModuleUI, model: FormationModel) {
    super(view);
    this.#model = model;
    this.#equipCells = [view.EquipImg1, view.EquipImg2, view.EquipImg3, view.EquipImg4, view.EquipImg5, view.EquipImg6];
    this.#stoneCells = [view.StoneImg1, view.StoneImg2, view.StoneImg3, view.StoneImg4, view.StoneImg5, view.StoneImg6];
    this.#halos = view.HaloList.of(FormationHaloRender, { tap: (position) => this.onSelectHalo(position) });
    for (const [i, cell] of this.#equipCells.entries()) this.onTap(cell, () => this.onClickEquip(i + 1));
    for (const [i, cell] of this.#stoneCells.entries()) this.onTap(cell, () => this.onClickStone(i + 1));
    this.onTap(view.EquipBtnOne, this.onEquipBtnOne);
    this.onTap(view.EquipBtnSting, this.onEquipBtnOnes);
    this.onTap(view.StoneBtnOne, this.onStoneBtnOne);
    this.listen(model, "heroEquipOneLevelSuccessEvent", this.oneQhAmin);
  }

  get #heroPid(): number {
    return this.#model.selectedHero?.heroValue?.pid ?? 0;
  }

  show(): void {
    const { view } = this;
    const stock = new Stock();
    const equips = equipSlots(this.#heroPid, stock);
    const stones = stoneSlots(this.#heroPid, stock);
    const names = text("formation_zbgezi").split(",");
    for (const [i, { worn, better, canTrain }] of equips.entries()) {
      this.#equipCells[i]?.show({
        worn: worn && {
          bid: ResourceType.EquipBid,
          id: worn.equipId,
          level: worn.level,
          refineLevel: worn.refineLevel,
        },
        placeholder: names[i] ?? "",
        canImprove: better !== null || canTrain,
      });
    }
    for (const [i, { worn, better, canTrain }] of stones.entries()) {
      this.#stoneCells[i]?.show({
        worn: worn && { bid: ResourceType.StoneBid, id: worn.stoneId, level: worn.level },
        placeholder: text("formation_fushigezi", i + 1),
        isLocked: !isTrainingOpen(Training.Stone),
        canImprove: better !== null || canTrain,
      });
    }
    this.#halos.array = haloSlots(this.#heroPid, stock);
    view.EquipAmin.visible = equips.some((it) => it.better);
    const fees = strengthenFees(this.#heroPid);
    view.EquipAminSting.visible = fees.some((fee) => fee <= DataManager.userValue.silver);
    view.StrengthenCost.show(fees.length > 0 ? UseItemAlert.SILVER : null, sumOf(fees));
    leadByOne([view.EquipAmin, view.EquipAminSting]);
    view.StoneAmin.visible = stones.some((it) => it.better);
    view.EquipBtnOne.unlit = !view.EquipAmin.visible;
    view.EquipBtnSting.unlit = fees.length === 0;
    view.StoneBtnOne.unlit = !view.StoneAmin.visible;
  }

  /** Flashes the worn pieces after they were strengthened together. */
  oneQhAmin(): void {
    for (const [i, { worn }] of equipSlots(this.#heroPid, new Stock()).entries()) {
      const frame = this.#equipCells[i]?.Frame;
      if (!worn || !frame) continue;
      const flash = frame.addChild(new FrameAnimation());
      Object.assign(flash, { anchorX: 0.5, anchorY: 0.5, touch: "none" });
      flash.pos(frame.width / 2, frame.height / 2);
      for (const end of ["complete", "undisplay"] as const) flash.subscribe(end, () => flash.destroyLater());
      void flash.load(GameConfig.getAnimationPath("equip_tx")).then(() => flash.destroyed || flash.play(0, false));
    }
  }

  // Slots count from 1.

  onClickEquip(slot: number): void {
    const pid = this.#heroPid;
    if (!this.#hasHero()) return;
    const worn = equipSlots(pid, new Stock())[slot - 1]?.worn;
    if (worn) void openPopup("EquipTrainView", worn);
    else {
      void openPopup("EquipSelectPopup", {
        filters: [EquipFilter.Worn],
        minorType: slot,
        title: text("formation_equipintitlelabel"),
        button: text("formation_equipinlabel"),
        onSelect: (equip) => this.#model.doHeroEquip(pid, Wear.On, equip.pid, slot),
      });
    }
  }

  onClickStone(slot: number): void {
    const pid = this.#heroPid;
    if (!this.#areStonesOpen("formation_djbz") || !this.#hasHero()) return;
    const worn = stoneSlots(pid, new Stock())[slot - 1]?.worn;
    if (worn) void openPopup("StoneTrainView", worn);
    else {
      void openPopup("StoneSelectPopup", {
        minorType: slot,
        onSelect: (stone) => this.#model.doHeroStone(pid, stone.pid, slot, Wear.On),
      });
    }
  }

  onSelectHalo({ pos, data, heroPid }: FormationHaloData): void {
    const openLevel = haloOpenLevel(pos);
    if (openLevel === null) return;
    if (!isHaloOpen(pos)) LabelAlert.Show(text("formation_halolimit", openLevel));
    else if (heroPid === 0) LabelAlert.Show(text("formation_halonodata"));
    else if (data) void openPopup("HaloDevelopPopup", data);
    else {
      void openPopup("HaloSelectPopup", {
        pos,
        heroPid,
        onSelect: (halo) => this.#model.doHeroHalo(heroPid, Wear.On, halo.pid, pos),
      });
    }
  }

  onEquipBtnOne(): void {
    if (!this.#hasHero()) return;
    if (this.view.EquipBtnOne.unlit) hooks.tutorial.hide();
    advanceTutorialAt(TutorialStep.EquipAllPress);
    wearBestEquips(this.#model, this.#heroPid);
  }

  onEquipBtnOnes(): void {
    const pid = this.#heroPid;
    if (!this.#hasHero()) return;
    if (strengthenFees(pid).length > 0) strengthenAll(this.#model, pid);
    else if (DataManager.getEquipListWithHeroPid(pid).length === 0) refuse(text("formation_myzbqh"));
    else refuse(text(DataManager.userValue.level < TOP_PLAYER_LEVEL ? "formation_djbzwfqh" : "formation_zbyqhdz"));
  }

  onStoneBtnOne(): void {
    if (this.#areStonesOpen("formation_djbzwfyqqh") && this.#hasHero()) wearBestStones(this.#model, this.#heroPid);
  }

  #hasHero(): boolean {
    if (this.#heroPid === 0) refuse(text("formation_pleaseupherolabel"));
    return this.#heroPid > 0;
  }

  #areStonesOpen(refusal: "formation_djbz" | "formation_djbzwfyqqh"): boolean {
    const isOpen = isTrainingOpen(Training.Stone);
    if (!isOpen) LabelAlert.Show(text(refusal, trainingLevel(Training.Stone)));
    return isOpen;
  }
}

/** A tutorial that waits for the refused action would leave the player stuck. */
function refuse(reason: string): void {
  hooks.tutorial.hide();
  LabelAlert.Show(reason);
}
