import { GameConfig } from "@com/config/GameConfig.ts";
import { Image, Node } from "@engine";

/** A part of a view by a computed name: a member, else a child of that name. */
function part(view: Node, name: string): Node | null {
  const member: unknown = Reflect.get(view, name);
  return member instanceof Node ? member : view.getChildByName(name);
}

export function setVisible(view: Node, name: string, visible: boolean): void {
  const node = part(view, name);
  if (node) node.visible = visible;
}

const skin = (lit: boolean): string => GameConfig.getImagePath("Common", lit ? "star" : "star_null");

/** A row in which every star shows, the first ones lit. The stars are called `prefix` + 1, 2, … */
export function lightStars(view: Node, prefix: string, total: number, count: number, first = 1): void {
  for (let i = 0; i < total; i++) {
    const star = part(view, prefix + (first + i));
    if (star instanceof Image) star.skin = skin(i < count);
  }
}

/** A row in which only as many stars show as there are. */
export function showStars(view: Node, prefix: string, total: number, count: number, lit = true): void {
  for (let i = 1; i <= total; i++) {
    const star = part(view, prefix + i);
    if (!star) continue;
    star.visible = i <= count;
    if (star instanceof Image) star.skin = skin(lit);
  }
}
