import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { type Node, Tween } from "@engine";
import { HangupMapViewUI } from "@generated/ui/hangup/HangupMapViewUI.ts";
import type { HangupModel } from "../HangupModel.ts";
import { HangupPixelMapRoleView, STEP } from "./HangupPixelMapRoleView.ts";
import { MapGeometry, type Point, viewport } from "./MapGeometry.ts";
import { WayPointWalk } from "./WayPointWalk.ts";

const MAP_ID = 1;
/** Milliseconds of a staged fight until its rewards drop, and from then until the party walks on. */
const FIGHT = 3000;
const DROP = 1000;

/**
 * The map that slides under the walking party, which now and then stops for a staged fight. It is only an animation: it
 * sends nothing and changes no data.
 */
export class HangupMapView extends HangupMapViewUI {
  declare readonly model: HangupModel;
  readonly mineRoleView = this.PixelMap.addChild(new HangupPixelMapRoleView());
  /** Null where the party can't walk. */
  #route: { map: MapGeometry; walk: WayPointWalk } | null = null;
  #isFighting = false;

  /** Reads the map and puts the party on it. The walk begins when the view reaches the stage. */
  init(): void {
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    const row = DataManager.getJsonItem("JsonPixelMap", MAP_ID);
    const map = row && new MapGeometry(row);
    const walk = map && new WayPointWalk(map.cellArr, map.mapAstarArr);
    if (row) this.PixelMap.size(row.picwidth, row.picheight);
    if (map && walk?.start) {
      this.#route = { map, walk };
      Object.assign(this.PixelMap, map.getPositionByXYAstar(walk.start));
      Object.assign(this.mineRoleView, map.getRolePositionByXYAStar(walk.start));
    } else {
      this.mineRoleView.pos(viewport().width / 2, viewport().height / 2);
      this.mineRoleView.standInFile();
    }
    // Leaving the stage ends the steps and the fight wherever they stand.
    this.listen(this, "display", this.#walkOn);
    this.listen(this, "undisplay", () => {
      this.mineRoleView.stopFight();
      for (const icon of [this.DropSilver, this.DropSoul, this.DropExp]) icon.visible = false;
    });
  }

  /** Rebuilds the team from the current lineup. */
  heroArr(): void {
    this.mineRoleView.updateHeros();
    if (!this.#route) this.mineRoleView.standInFile();
  }

  /** The step under way is finished, and no further one begins until the fight is over. */
  startPlayFight(): void {
    if (this.#isFighting || !this.onStage) return;
    this.#isFighting = true;
    this.mineRoleView.playFight(this.model.curFloorValue?.heros[0]?.id ?? 0);
    this.after(FIGHT, this.#dropRewards);
  }

  #walkOn(): void {
    this.mineRoleView.stopFight();
    this.#isFighting = false;
    this.#step();
  }

  #step(): void {
    if (this.#isFighting || !this.#route) return;
    const { map, walk } = this.#route;
    const records = walk.step();
    const goal = records[0]!.cell;
    const goals = records.map(({ cell, direction }) => ({ ...map.getTrackRolePositionByXY(cell, goal), direction }));
    this.mineRoleView.beginMove(goals);
    this.tween(this.mineRoleView, map.getRolePositionByXYAStar(goal), STEP);
    this.tween(this.PixelMap, map.getPositionByXYAstar(goal), STEP, { complete: () => this.#step() });
  }

  #dropRewards(): void {
    const leader = this.mineRoleView.localToGlobal();
    const { x, y } = this.globalToLocal(leader.x, leader.y);
    this.#throw(this.DropSilver, { x, y }, y - 30, { x: 330, y: 0 });
    this.#throw(this.DropSoul, { x: x - 10, y: y + 10 }, y - 40, { x: 140, y: GameConfig.gameHeight - 50 });
    this.#throw(this.DropExp, { x: x + 10, y: y + 10 }, y - 40, { x: 175, y: 0 });
    this.after(DROP, this.#walkOn);
  }

  /** An icon pops up to `peak`, bounces back, and flies to a bar. */
  #throw(icon: Node, start: Point, peak: number, goal: Point): void {
    Tween.clearAll(icon);
    Object.assign(icon, start, { scale: 0, visible: true });
    const fly = () => this.tween(icon, goal, 2000, { ease: "strongInOut", complete: () => (icon.visible = false) });
    const bounce = () => this.tween(icon, { y: start.y }, 380, { ease: "bounceInOut", complete: fly });
    this.tween(icon, { y: peak, scale: 0.8 }, 380, { ease: "strongIn", complete: bounce });
  }
}
