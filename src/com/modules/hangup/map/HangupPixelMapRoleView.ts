import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { HangupPixelMapRoleViewUI } from "@generated/ui/hangup/HangupPixelMapRoleViewUI.ts";
import { HangupPixelMapRoleItemRender } from "./HangupPixelMapRoleItemRender.ts";
import type { Point } from "./MapGeometry.ts";
import { Facing } from "./WayPointWalk.ts";

/** Milliseconds for one cell. */
export const STEP = 600;
/** The depth of the first figure while it is in front; the enemy, the name and the dust are above it. */
const FRONT = 7;
/** Between the figures of a party that stands. */
const GAP = 46;

/** By the leader's facing: where the enemy stands and looks, and its depth. */
const enemyPlaces = {
  [Facing.North]: { x: 0, y: -66, facing: Facing.South, zOrder: 0 },
  [Facing.East]: { x: 66, y: 0, facing: Facing.West, zOrder: 8 },
  [Facing.South]: { x: 0, y: 70, facing: Facing.North, zOrder: 8 },
  [Facing.West]: { x: -66, y: 0, facing: Facing.East, zOrder: 8 },
};

/** The party on the map: the player's figure at the origin, the heroes of the lineup in file behind it, and an enemy. */
export class HangupPixelMapRoleView extends HangupPixelMapRoleViewUI {
  readonly #leader = this.addChild(new HangupPixelMapRoleItemRender());
  /** The figures in file, the leader first. */
  readonly pixelRole = [this.#leader];
  readonly enemy = this.addChild(new HangupPixelMapRoleItemRender());

  constructor() {
    super();
    this.#leader.zOrder = FRONT;
    this.enemy.visible = false;
    this.updateRole();
    this.updateName();
    this.updateHeros();
  }

  updateRole(): void {
    this.#leader.onRender(DataManager.userValue.fashionId, 0);
  }

  updateName(): void {
    this.Name.text = DataManager.userValue.nickname;
  }

  /** Shows the current lineup. A new follower appears with its first step. */
  updateHeros(): void {
    const heroes = DataManager.getTeamHeros().flatMap((it) => it?.heroValue ?? []);
    for (const figure of this.pixelRole.splice(heroes.length + 1)) figure.destroy();
    for (const [i, { fashionId, id }] of heroes.entries()) {
      (this.pixelRole[i + 1] ?? this.#addFollower()).onRender(fashionId, id);
    }
  }

  /** Puts one of the player's heroes into the file at a place behind the leader. */
  addHero(pos: number, heroPid: number): void {
    const hero = DataManager.getHeroByPid(heroPid)?.heroValue;
    if (!hero || pos < 1) return;
    this.#addFollower().onRender(hero.fashionId, hero.id);
    this.pixelRole.splice(pos, 0, this.pixelRole.pop()!);
  }

  /** One step: where each figure of the file heads for, seen from the leader's goal. */
  beginMove(goals: readonly (Point & { direction: Facing })[]): void {
    for (const [i, { x, y, direction }] of goals.entries()) {
      const figure = this.pixelRole[i];
      if (!figure) break;
      figure.setDirection(direction);
      if (figure.visible) figure.tween(figure, { x, y }, STEP);
      else figure.pos(x, y).visible = true;
    }
    this.#resetDepth();
  }

  /** For a party that has nowhere to go. */
  standInFile(): void {
    for (const [i, figure] of this.pixelRole.entries()) figure.pos(-GAP * i, 0).visible = true;
  }

  /** An enemy faces the leader, with dust between them. An unknown hero leaves only the dust. */
  playFight(heroId: number): void {
    const { x, y, facing, zOrder } = enemyPlaces[this.#leader.curDir];
    Object.assign(this.enemy, { x, y, zOrder, visible: DataManager.getJsonItem("JsonHero", heroId) !== null });
    this.enemy.onRender(0, heroId);
    this.enemy.setDirection(facing);
    if (!this.FightAnim.hasFrames) void this.FightAnim.load(GameConfig.getAnimationPath("fight"), "effect_fight");
    this.FightAnim.pos(x / 2, y / 2 - 18).visible = true;
    this.FightAnim.play();
  }

  stopFight(): void {
    this.FightAnim.stop();
    this.FightAnim.visible = false;
    this.enemy.visible = false;
  }

  #addFollower(): HangupPixelMapRoleItemRender {
    const figure = this.addChild(new HangupPixelMapRoleItemRender());
    figure.visible = false;
    figure.zOrder = FRONT - this.pixelRole.length;
    this.pixelRole.push(figure);
    return figure;
  }

  /** Who is lower on the screen is in front; walking sideways keeps the order. */
  #resetDepth(): void {
    const facing = this.#leader.curDir;
    if (facing !== Facing.North && facing !== Facing.South) return;
    for (const [i, figure] of this.pixelRole.entries()) figure.zOrder = facing === Facing.North ? i + 1 : FRONT - i;
  }
}
