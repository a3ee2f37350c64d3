import { GameConfig } from "@com/config/GameConfig.ts";
import { type Node, Tween, ViewPart } from "@engine";
import type { GuidePopup } from "./GuidePopup.ts";

interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** How far the hand reaches from its fingertip. */
const HAND_REACH = 70;
/** At most so far the fingertip stays from its target's middle, where the label is. */
const CLEARANCE = 24;

const centreOf = ({ x, y, width, height }: Area) => ({ x: x + width / 2, y: y + height / 2 });

/** The hand of the tutorial, and the dark panels that leave a hole over its target. */
export class GuidePointer extends ViewPart<GuidePopup> {
  #target: Node | null = null;
  #hole: Area | null = null;
  #isPressing = false;
  /** Where the hand goes: the middle of its target, or the two ends of a drag. */
  way: { x: number; y: number }[] = [];

  /** The panels are left out unless it `locks`. */
  pointAt(target: Node, locks: boolean): void {
    this.hide();
    this.#target = target;
    this.view.BgBox.visible = locks;
    this.view.Hand.visible = true;
    this.#follow();
    // Targets move while their screens open.
    this.every(100, this.#follow);
    this.every(400, this.#press);
  }

  /** Moves from one control to the other again and again. */
  drag(from: Node, to: Node): void {
    this.hide();
    const { Hand } = this.view;
    const [start, end] = [centreOf(this.#areaOf(from)), centreOf(this.#areaOf(to))];
    const move = (): void => {
      Hand.pos(start.x, start.y);
      Hand.scaleX = Hand.scaleY = 1;
      this.tween(Hand, end, 1000, { delay: 200 });
    };
    this.way = [start, end];
    Hand.visible = true;
    move();
    this.every(1500, move);
    this.view.explain(start.y);
  }

  hide(): void {
    this.stopTimers();
    Tween.clearAll(this.view.Hand);
    this.#target = null;
    this.#hole = null;
    this.way = [];
    this.view.BgBox.visible = false;
    this.view.Hand.visible = false;
  }

  /** In the overlay's coordinates. A container without a size is measured by what it draws. */
  #areaOf(node: Node): Area {
    const drawn = node.bounds;
    const [x, width] = node.width ? [0, node.width] : [drawn.x, drawn.width];
    const [y, height] = node.height ? [0, node.height] : [drawn.y, drawn.height];
    const [a, b] = [node.localToGlobal(x, y), node.localToGlobal(x + width, y + height)].map((it) =>
      this.view.globalToLocal(it.x, it.y),
    ) as [Area, Area];
    return {
      x: Math.floor(Math.min(a.x, b.x)),
      y: Math.floor(Math.min(a.y, b.y)),
      width: Math.round(Math.abs(b.x - a.x)),
      height: Math.round(Math.abs(b.y - a.y)),
    };
  }

  #follow(): void {
    if (!this.#target?.onStage) return;
    const hole = this.#areaOf(this.#target);
    if (JSON.stringify(hole) === JSON.stringify(this.#hole)) return;
    this.#hole = hole;
    this.way = [centreOf(hole)];
    const { TopBg, RightBg, BottomBg, LeftBg, Outline } = this.view;
    const { x, y, width, height } = hole;
    const [right, bottom] = [x + width, y + height];
    darken(TopBg, 0, 0, right, y);
    darken(RightBg, right, 0, this.view.width - right, bottom);
    darken(BottomBg, x, bottom, this.view.width - x, this.view.height - bottom);
    darken(LeftBg, 0, y, x, this.view.height - y);
    Outline.clearDrawing();
    Outline.drawPoly(
      x,
      y,
      [
        [0, 0],
        [width, 0],
        [width, height],
        [0, height],
      ],
      null,
      "#ffe08a",
      3,
    );
    this.#moveHand(hole);
    this.view.explain(centreOf(hole).y);
  }

  /** The hand comes from the lower right, and is mirrored where it would leave the screen. */
  #moveHand(hole: Area): void {
    const { Hand, width, height } = this.view;
    const { x, y } = centreOf(hole);
    const [dx, dy] = [Math.min(CLEARANCE, hole.width / 4), Math.min(CLEARANCE, hole.height / 4)];
    Hand.scaleX = x + dx + HAND_REACH > width ? -1 : 1;
    Hand.scaleY = y + dy + HAND_REACH > height ? -1 : 1;
    Tween.clearAll(Hand);
    this.tween(Hand, { x: x + dx * Hand.scaleX, y: y + dy * Hand.scaleY }, 1000, { ease: "strongOut" });
  }

  #press(): void {
    this.#isPressing = !this.#isPressing;
    this.view.Hand.skin = GameConfig.getImagePath("Guide", this.#isPressing ? "hand_1" : "hand_0");
  }
}

export function darken(panel: Node, x: number, y: number, width: number, height: number): void {
  panel.pos(x, y).size(Math.max(0, width), Math.max(0, height)).clearDrawing();
  panel.drawRect(0, 0, panel.width, panel.height, "#000000", 0.6);
}
