import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Mark } from "@com/modules/controls/battle/marks.ts";
import { Logger } from "@com/utils/Logger.ts";
import { type Node, type PointerInfo, ViewPart } from "@engine";
import type { PushPlayerOperateResponse } from "@generated/proto/com/modules/battle/data/vo.ts";
import { idsIn, turnTid } from "../BattleConst.ts";
import type { BattleView } from "../BattleView.ts";
import type { Fighter } from "../playback/Fighter.ts";
import { skillCell } from "../playback/skillCell.ts";
import { getTarget, skillsOf, takesNoOrders } from "../playback/targets.ts";
import { type Skill, SkillSlot } from "./SkillSlot.ts";

/** Battles in which the server takes no choice. */
const watchedOnly: readonly number[] = [
  BattleType.MapBoss,
  BattleType.MapNpc,
  BattleType.MapCatch,
  BattleType.Boss,
  BattleType.OreHole,
  BattleType.Report,
  BattleType.UnionCopy,
];

const SLOTS = 6;
const BOX_OUT = 78;
const BOX_IN = -330;
/** Where the line stands that tells whose turn it is. */
const LINE = 1000;
const LINE_OVER_BOX = 850;
/** The fighters move up by so much, so that the box covers none of them. */
const ROOM = 118;

/** The player's turn: the skill box, the marks on the heroes, and the choice by a tap, a drag or auto play. */
export class SkillChoice extends ViewPart<BattleView> {
  readonly #slots: SkillSlot[];
  #fighters: readonly Fighter[] = [];
  #operation: PushPlayerOperateResponse | null = null;
  #caster: Fighter | null = null;
  #skill: Skill | null = null;
  #targets: Fighter[] = [];
  #isSent = false;
  #isBoxOut = false;

  constructor(view: BattleView) {
    super(view);
    this.#slots = Array.from({ length: SLOTS }, (_, i) => {
      const slot = view.SkillSlots.addChild(new SkillSlot()).pos(i * 98, 0);
      slot.name = `SkillIcon${i}`;
      this.listen(slot, "mousedown", (touch) => this.#pick(slot.Data!, touch));
      return slot;
    });
    this.listen(view as Node, "mousemove", this.#dragTo);
    this.listen(view as Node, "mouseup", this.#endDrag);
  }

  /** Whether nothing happens until the player has chosen. A turn with nothing to choose is not waited for. */
  get waitsForPlayer(): boolean {
    return this.#isBoxOut && !this.view.controls.isAuto && this.#isChoiceTaken && this.#usableSkills().length > 0;
  }

  /** The first skill in the box and a hero that it may be aimed at, while the player has the choice. */
  get suggestion(): { skill: Node; target: Node } | null {
    const [target] = this.#targets;
    return this.waitsForPlayer && target ? { skill: this.#slots[0]!, target: target.unit } : null;
  }

  get #isChoiceTaken(): boolean {
    return !watchedOnly.includes(this.view.model.battleType);
  }

  /** A new battle: a release over a hero aims at it. */
  bind(fighters: readonly Fighter[]): void {
    this.#fighters = fighters;
    this.view.SkillBox.visible = false;
    for (const fighter of fighters) {
      const unit: Node = fighter.unit;
      unit.name = `Hero${fighter.direction}_${fighter.hero.upPos}`;
      unit.listen(unit, "mouseup", () => this.#commit(fighter));
      unit.listen(unit, "mouseover", () => this.#hover(fighter, true));
      unit.listen(unit, "mouseout", () => this.#hover(fighter, false));
    }
  }

  /** Whether a turn is on offer. It no longer is once a choice was sent. */
  offers(turn: PushPlayerOperateResponse | null): boolean {
    return turn === this.#operation && !this.#isSent;
  }

  /** Offers the model's turn, or tells whose it is. */
  operateNextPlayer(): void {
    const { model } = this.view;
    this.operatePlayerOver();
    this.#operation = model.turn;
    if (!model.turn) return;
    const { serverId, operCharacterId, pos } = model.turn;
    if (model.isOwnTurn(model.turn)) this.#playerOperate(turnTid(model.turn), pos);
    else if (model.isPlayerTeam(serverId, operCharacterId))
      this.#tell("battle_roundteamlabel2", "battle_roundteamlabel");
    else this.#tell("battle_roundotherlabel2", "battle_roundotherlabel");
  }

  operatePlayerOver(): void {
    this.#tweeSkillBox(false);
    this.#endDrag();
    this.#markTargets([]);
    this.#caster?.unit.setBgStatus(Mark.None);
    this.#operation = this.#caster = this.#skill = null;
    this.#isSent = false;
  }

  /** Takes the strongest skill that the caster can pay for and aim, and sends it at its first target. */
  curHeroAutoSkill(): void {
    if (this.#isSent) return;
    const usable = this.#usableSkills();
    const skill = usable.findLast((it) => it.comsume_rage > 0) ?? usable[0];
    if (!skill) return;
    this.#select(skill);
    this.#commit(this.#targets[0]!);
  }

  #tell(banner: TextKey, line: TextKey, y = LINE): void {
    this.view.battleTipsEffect(text(banner));
    Object.assign(this.view.ActionTips, { text: text(line), y });
  }

  #playerOperate(tid: string, pos: number): void {
    const caster = this.#fighters.find((it) => it.tid === tid);
    if (!caster) {
      CustomAlert.Show(text("battle_playeroperateerror1", tid, pos));
      return;
    }
    this.#caster = caster;
    if (this.view.controls.isAuto || takesNoOrders(caster)) {
      this.curHeroAutoSkill();
      return;
    }
    const skills = skillsOf(caster);
    caster.unit.setBgStatus(Mark.Caster);
    for (const [i, slot] of this.#slots.entries()) slot.show(skills[i] ?? null, caster.attr.rage);
    if (skills[0]) this.#select(skills[0]);
    this.#tweeSkillBox(true);
    this.#tell("battle_roundminelabel2", "battle_roundminelabel", LINE_OVER_BOX);
  }

  #usableSkills(): Skill[] {
    const skills = this.#caster ? skillsOf(this.#caster) : [];
    return skills.filter((it) => this.#canPay(it) && this.#targetsOf(it).length > 0);
  }

  #canPay(skill: Skill): boolean {
    return this.#caster !== null && this.#caster.attr.rage >= skill.comsume_rage;
  }

  #targetsOf(skill: Skill): Fighter[] {
    const cell = skillCell(idsIn(skill.skill_cell_group)[0] ?? "");
    return cell ? getTarget(cell.select, this.#caster!, this.#fighters, this.view.controls.isAuto) : [];
  }

  /** False if the caster lacks the rage; the earlier selection then stays. */
  #select(skill: Skill): boolean {
    const { view } = this;
    if (!this.#canPay(skill)) {
      LabelAlert.Show(text("battle_ragenotenoughlabel"));
      return false;
    }
    this.#skill = skill;
    this.#markTargets(this.#targetsOf(skill));
    if (view.controls.isAuto) return true;
    for (const slot of this.#slots) slot.SkillSelect.visible = slot.Data === skill;
    view.SkillFrame.skin = GameConfig.getFrameImagePath(`item_frame_${skill.quality}`);
    view.SkillIcon.skin = view.SkillDragImg.skin = GameConfig.getSkillImagePath(skill.skill_icon);
    view.SkillName.text = skill.name;
    view.SkillDesc.text = skill.info;
    return true;
  }

  #markTargets(targets: Fighter[]): void {
    for (const it of this.#targets) it.unit.setBgStatus(it === this.#caster ? Mark.Caster : Mark.None);
    this.#targets = targets;
    if (!this.view.controls.isAuto) for (const it of targets) it.unit.setBgStatus(Mark.Target);
  }

  #commit(target: Fighter): void {
    if (!this.#isChoiceTaken || this.#isSent) return;
    const caster = this.#caster;
    const skill = this.#skill;
    if (!caster || !skill || !this.#targets.includes(target)) {
      LabelAlert.Show(text("battle_playeroperateerror2"));
      return;
    }
    if (!this.#canPay(skill)) {
      LabelAlert.Show(text("battle_playeroperateerror3"));
      return;
    }
    Logger.log(`施放技能ID ==> ${skill.id}`);
    this.#isSent = true;
    this.#tweeSkillBox(false);
    if (isTutorialAt(TutorialStep.MapBattleCastSkill)) hooks.tutorial.pause();
    this.view.model.doPlayerOperateBattle(caster.tid, target.tid, skill.id);
  }

  // Dragging a skill onto a hero

  #pick(skill: Skill, touch: PointerInfo): void {
    if (!this.#caster || this.#isSent || !this.#select(skill)) return;
    this.view.SkillDragImg.visible = true;
    this.#dragTo(touch);
  }

  #dragTo({ stageX, stageY }: PointerInfo): void {
    const { x, y } = this.view.globalToLocal(stageX, stageY);
    this.view.SkillDragImg.pos(x, y);
  }

  #endDrag(): void {
    this.view.SkillDragImg.visible = false;
  }

  #hover(fighter: Fighter, isOver: boolean): void {
    fighter.unit.SelectBg.scale = isOver && this.#targets.includes(fighter) ? 1.25 : 1;
  }

  #tweeSkillBox(isOut: boolean): void {
    const { SkillBox, ActionTips, BattleScene, Background, Overlay } = this.view;
    if (!isOut) ActionTips.text = "";
    if (this.#isBoxOut === isOut) return;
    this.#isBoxOut = isOut;
    SkillBox.visible = true;
    // The ground stays where it is.
    const up = isOut ? ROOM : 0;
    this.tween(BattleScene, { y: -up }, 200);
    for (const ground of [Background, Overlay]) this.tween(ground, { y: up - 25 }, 200);
    this.tween(SkillBox, { bottom: isOut ? BOX_OUT : BOX_IN }, 200, {
      complete: () => (SkillBox.visible = this.#isBoxOut),
    });
  }
}
