/*
 * Plays attention animations and frame animations on one board. The arguments of showBoard are
 * evaluated first, so nothing appears until every atlas has loaded, and one failed load rejects
 * show.
 */
import type { Attention } from "@com/component/Attention.ts";
import { theme } from "@com/component/theme.ts";
import { FrameAnimation, type Node } from "@engine";
import { build, showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";

const effects = ["BlueBallEffects", "DungeonBoxLightEffects", "equip_tx", "goldlight", "fight", "ubo_upgrade"];

async function playing(name: string): Promise<Node> {
  const animation = new FrameAnimation();
  await animation.load(`res/atlas/animation/${name}.atlas`);
  // Brings the longer side to 180: a 360 by 240 animation gets 180 / 360 = 0.5. The size is read
  // only after load.
  animation.scale = 180 / Math.max(animation.width, animation.height);
  animation.play();
  return animation;
}

/** The attention animations, shown on a label, which all of them support. */
function drawing(is: string): Node {
  const label = build({ is: "heading", text: is, anchorX: 0.5, anchorY: 0.5, children: [{ is }] });
  // Relies on the animation being the label's first child.
  (label.children[0] as Attention).play();
  return label;
}

export default {
  name: "Motion",
  isComponent: true,
  async show(stage) {
    const attention = Object.keys(theme).filter((word) => /^Label.*UI$/.test(word));
    showBoard(stage, {
      引人注目: attention.map(drawing),
      逐帧动画: await Promise.all(effects.map(playing)),
    });
  },
} satisfies Entry;
