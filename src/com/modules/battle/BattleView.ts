import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { Tween } from "@engine";
import type { BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleModuleUI } from "@generated/ui/battle/BattleModuleUI.ts";
import { actorTid, BattleMode, Direction } from "./BattleConst.ts";
import type { BattleModel } from "./BattleModel.ts";
import { ArmyFighter } from "./playback/ArmyFighter.ts";
import { Effects } from "./playback/Effects.ts";
import { Depth, Field } from "./playback/Field.ts";
import type { Fighter } from "./playback/Fighter.ts";
import { Pace } from "./playback/Pace.ts";
import { Playback } from "./playback/Playback.ts";
import type { Screen } from "./playback/Scene.ts";
import { SoloFighter } from "./playback/SoloFighter.ts";
import { above } from "./playback/Updates.ts";
import { openResultScreen } from "./results/index.ts";
import { ActionOrder } from "./view/ActionOrder.ts";
import { BattleInkNewView } from "./view/BattleInkNewView.ts";
import { LAST_HERO_WITH_CUT_IN } from "./view/BattleInkView.ts";
import { createUserInfo } from "./view/header.ts";
import { PlaybackControls } from "./view/PlaybackControls.ts";
import { SkillChoice } from "./view/SkillChoice.ts";
import { Statistics } from "./view/Statistics.ts";
import { TeamHp } from "./view/TeamHp.ts";
import { TimeLine } from "./view/TimeLine.ts";

/** Milliseconds from the fighters' entrance to the first course, at every speed. */
const ENTRANCE_TIME = 1300;
/** Where a word over a fighter is clear of the band that shows the skill. */
const BELOW_CUT_IN = 336;

/** Duels are always fought on the same ground. */
const duels: readonly number[] = [
  BattleType.RankNormal,
  BattleType.RankMatch,
  BattleType.Tower,
  BattleType.Arena,
  BattleType.Handbook,
  BattleType.MapRole,
  BattleType.Compare,
];

/** The battle screen. It lives for the whole run; each battle gets a field and a playback of its own. */
export class BattleView extends BattleModuleUI {
  declare readonly model: BattleModel;
  readonly controls = new PlaybackControls(this);
  readonly choice = new SkillChoice(this);
  readonly statistics = new Statistics(this);
  readonly #order = new ActionOrder(this);
  readonly #timeLine = new TimeLine(this);
  readonly #teamHp = new TeamHp(this);
  /** Who acts now. */
  #actor: Fighter | null = null;
  /** Null while a battle's files load, and between battles. */
  field: Field | null = null;
  playback: Playback | null = null;

  constructor() {
    super();
    this.Overlay.zOrder = Depth.Overlay;
  }

  /** Shows the model's battle, once its files are there. */
  override commitData(): void {
    this.#show(() => this.#load());
  }

  #load(): void {
    const { model } = this;
    const ground = duels.includes(model.battleType) ? "battle5" : BattleHelper.getBattleBackground(model.BattleKey);
    this.Background.skin = GameConfig.getBackgroundImagePath(ground, "jpg");
    this.BattleKey.text = GameConfig.isDebugger ? model.BattleKey : "";
    createUserInfo(this, "Atk", model.ownerUsers[0]);
    createUserInfo(this, "Def", model.enemyUsers[0]);
    this.loadView.load(model, this.Background.skin, () => this.#show(() => this.startBattle()));
  }

  /** A battle with a step that can't be shown is left, because nothing else would lead on. */
  #show(step: () => void): void {
    try {
      step();
    } catch (error) {
      console.error(`Battle ${this.model.BattleKey} can't be shown:`, error);
      this.model.dispatchEvent("BattleErrorEvent");
    }
  }

  startBattle(): void {
    const { choice } = this;
    const pace = new Pace(this.model);
    const effects = new Effects(this, pace);
    this.controls.reset();
    const field = new Field([...this.#createFighters(Direction.Owner), ...this.#createFighters(Direction.Enemy)]);
    this.field = field;
    const scene = { field, effects, pace, screen: this.#screenFor(field, effects) };
    this.playback = new Playback(this.model, scene, choice, () => this.#showOpenFinishView());
    this.#showPlayedRound(field);
    choice.bind(field.fighters);
    this.statistics.showViewPanel(field.fighters);
    // An army has a bar of its own.
    this.#teamHp.show(this.model.battleMode === BattleMode.Army ? null : field);
    field.startEnter();
    this.#showVersus();
    this.after(ENTRANCE_TIME, this.battleStart);
  }

  battleStart(): void {
    this.controls.showSkip();
    this.playback?.battleStart();
  }

  /** Skips to the result. With `isLevel`, as for a story, the player need not have reached the level for it. */
  skipDialogue(isLevel = false): void {
    if (this.playback?.isStarted && (isLevel || this.controls.maySkip())) this.playback.skip();
  }

  /** A banner that fades in above the field and floats away. Its times hold at every speed. */
  battleTipsEffect(tip: string): void {
    const { BattleTips } = this;
    Tween.clearAll(BattleTips);
    this.Tips.text = tip;
    Object.assign(BattleTips, { y: 262, alpha: 0, scaleX: 1.5 });
    this.tween(BattleTips, { alpha: 1, scaleX: 1 }, 200, { delay: 250, ease: "quadOut" });
    this.tween(BattleTips, { alpha: 0, y: 190 }, 200, { delay: 950 });
  }

  /** The battle was left. */
  clear(): void {
    this.playback?.stop();
    this.#rest();
    this.choice.bind([]);
    this.statistics.showViewPanel([]);
    this.#order.clear();
    this.#timeLine.clear();
    this.#teamHp.show(null);
    this.field?.destroy();
    this.field = this.playback = null;
    this.RoundLabel.text = "";
  }

  #createFighters(direction: Direction): Fighter[] {
    const { sides, battleMode, battleVisual, isBoss } = this.model;
    const side = sides[direction];
    if (battleMode === BattleMode.Army) return ArmyFighter.field(this.BattleScene, side, direction, battleVisual);
    const isGiant = isBoss && direction === Direction.Enemy;
    const isOnly = side.heros.length === 1;
    return side.heros.map((hero, i) => {
      // Guards of a boss have their own size: between the rows is no room for giants.
      return new SoloFighter(this.BattleScene, hero, direction, isGiant && i === 0, isOnly);
    });
  }

  #screenFor(field: Field, effects: Effects): Screen {
    return {
      announceRound: (round) => this.battleTipsEffect(text("battle_curroundlabel", round)),
      nextRoundStart: (course) => this.#nextRoundStart(course, field),
      showActor: (actor) => this.#showActor(actor),
      actionOver: (tid) => this.#order.actionOver(tid),
      runTimeLine: (done) => this.#timeLine.run(field.fighters, done),
      playCutIn: (caster, skillId) => this.#playCutIn(caster, skillId, effects),
      showBattleNum: (loss, atkTid, defTid) => this.statistics.showBattleNum(loss, atkTid, defTid),
    };
  }

  #nextRoundStart({ operCharacterId: round, operServerId: rounds, killerUpdate }: BattleCourseValue, field: Field) {
    this.RoundLabel.text = text("battle_roundlabel", round, rounds);
    this.#order.show(killerUpdate, field);
  }

  /** A recovered battle shows where its round stood. */
  #showPlayedRound(field: Field): void {
    const { playedRound } = this.model;
    if (!playedRound) return;
    this.#nextRoundStart(playedRound.start, field);
    for (const turn of playedRound.turns) this.#order.actionOver(actorTid(turn));
  }

  #showActor(actor: Fighter | null): void {
    if (actor === this.#actor) return;
    this.#actor?.unit.setActing(false);
    this.#actor = actor;
    actor?.unit.setActing(true);
    this.field?.setActor(actor);
    this.InkView.leave();
  }

  #playCutIn({ hero, direction, position }: Fighter, skillId: number, effects: Effects): void {
    const { battleMode, timeScale } = this.model;
    const hasCutIn = hero.heroId <= LAST_HERO_WITH_CUT_IN;
    if (battleMode === BattleMode.Army) {
      if (hasCutIn) this.CutIns.addChild(new BattleInkNewView()).playInk(skillId, direction, timeScale);
      return;
    }
    const name = DataManager.getJsonItem("JsonSkill", skillId)?.name ?? "";
    const { x, y } = above(position, 185);
    effects.showLabelText({ x, y: Math.max(y, BELOW_CUT_IN) }, name, 1.5, "#ffff00");
    if (!hasCutIn) return;
    // An announcement gives way to the band.
    Tween.clearAll(this.BattleTips);
    this.BattleTips.alpha = 0;
    this.InkView.playInk(hero.heroId, skillId, direction, timeScale);
  }

  #showVersus(): void {
    const { StartAnim, Light1 } = this;
    Object.assign(StartAnim, { alpha: 0, scale: 3 });
    Light1.rotation = 0;
    this.tween(StartAnim, { alpha: 1, scale: 1 }, 350, { ease: "backOut", delay: 150 });
    this.tween(Light1, { rotation: 50 }, 1200);
    this.tween(StartAnim, { alpha: 0, scale: 1.4 }, 200, { delay: 1000 });
  }

  #showOpenFinishView(): void {
    this.#rest();
    this.#show(() => openResultScreen(this.model));
  }

  /** Ends what plays beside the courses. */
  #rest(): void {
    this.controls.release();
    this.#showActor(null);
    this.choice.operatePlayerOver();
    this.#timeLine.stop();
    this.InkView.stop();
    this.CutIns.destroyChildren();
    this.BattleNumBox.visible = false;
  }
}
