import { GameConfig } from "@com/config/GameConfig.ts";
import type { Row } from "@com/data/stores/tables.ts";
import type { Cell } from "@engine";

export type Point = { x: number; y: number };

/** The height of the bars above and below the map. */
const BARS = 150;

/** The band of the screen in which the map is seen. */
export const viewport = () => ({ width: 640, height: GameConfig.gameHeight - BARS });

/** A map's grid and way points, and where its cells are on its picture. Cells are counted from 0. */
export class MapGeometry {
  readonly mapXml: Row<"JsonPixelMap">;
  /** By row, then column; 0 is walkable. */
  readonly cellArr: number[][];
  readonly mapAstarArr: Cell[];

  constructor(row: Row<"JsonPixelMap">) {
    this.mapXml = row;
    this.cellArr = row.data.split("|").map((line) => [...line].map(Number));
    this.mapAstarArr = row.astar as Cell[];
  }

  /** The middle of a cell on the picture. */
  getRolePositionByXYAStar([x, y]: Cell): Point {
    const { width, height, picwidth, picheight } = this.mapXml;
    return { x: ((x + 0.5) * picwidth) / width, y: ((y + 0.5) * picheight) / height };
  }

  /** Where the picture lies to have a cell in the middle of the viewport, as far as it still covers the viewport. */
  getPositionByXYAstar(cell: Cell): Point {
    const { x, y } = this.getRolePositionByXYAStar(cell);
    const { width, height } = viewport();
    const clamp = (value: number, bound: number): number => Math.min(0, Math.max(bound, value));
    return {
      x: clamp(width / 2 - x, width - this.mapXml.picwidth),
      y: clamp(height / 2 - y, height - this.mapXml.picheight),
    };
  }

  /** A follower's cell as seen from the leader's. */
  getTrackRolePositionByXY(cell: Cell, leader: Cell): Point {
    const own = this.getRolePositionByXYAStar(cell);
    const origin = this.getRolePositionByXYAStar(leader);
    return { x: own.x - origin.x, y: own.y - origin.y };
  }
}
