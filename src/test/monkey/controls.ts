import { hit, List, type Node, stage, Tab, TextInput } from "@engine";
import { lineage, middleOf, ownText, type Point, screens, shortName, visibleAreaOf, within } from "../nodes.ts";
import { traffic } from "../traffic.ts";

/** Something that a finger can use now. */
export interface Control {
  node: Node;
  point: Point;
  /** The same for a control in every row of a list, and whenever its screen is built again. */
  kind: string;
  /** The kind, and the row if there is one. */
  id: string;
  /** It looks like a way out of its screen. */
  leaves: boolean;
}

const leaving = /close|back|leave|cancel|exit|return|skip/i;

/** Rows and options have no listeners of their own: their list or bar handles their taps. */
function touchablesIn(screen: Node): Map<Node, number | null> {
  const found = new Map<Node, number | null>();
  for (const node of within(screen)) {
    if (node instanceof List || node instanceof Tab) {
      const parts = node instanceof List ? node.cells : node.options;
      for (const [index, part] of parts.entries()) found.set(part, index);
    } else if (!found.has(node) && (node.hasEventListener("click") || node instanceof TextInput)) {
      if (!(node.parent instanceof List)) found.set(node, null);
    }
  }
  return found;
}

/** Where a touch reaches the node. A backdrop's middle lies under its window, so its corner is tried too. */
function pointOn(node: Node): Point | undefined {
  const area = visibleAreaOf(node);
  if (!area) return undefined;
  return [middleOf(area), { x: area.left + 4, y: area.bottom - 4 }].find(({ x, y }) => {
    const path = lineage(hit(stage, x, y) ?? stage);
    const passesOn = node.contains(path[0]!) || path[0] === node.parent;
    return passesOn && !path.some((it) => it.locked);
  });
}

/** Everything on the stage that is shown, uncovered and enabled. */
export function controls(): Control[] {
  return screens().flatMap((screen) => {
    const touchables = touchablesIn(screen);
    return [...touchables].flatMap(([node, index]): Control[] => {
      const point = pointOn(node);
      if (!point) return [];
      const name = index === null ? shortName(node) : node.constructor.name;
      const row = lineage(node).find((it) => typeof touchables.get(it) === "number");
      const list = row && lineage(row).find((it) => it instanceof List || it instanceof Tab);
      const kind = [screen.name.replace(/\d+$/, "") || screen.constructor.name, list && shortName(list), name]
        .filter(Boolean)
        .join("/");
      const isBackdrop = node.width >= stage.width && node.height >= stage.height;
      const id = row ? `${kind} ${touchables.get(row)}` : kind;
      return [{ node, point, kind, id, leaves: isBackdrop || leaving.test(name) }];
    });
  });
}

/** Differs after a tap on the node that has sent a request, opened or closed something, or changed the node's screen. */
export function fingerprint(node: Node): string {
  const shown = screens();
  const own = shown.filter((it) => it.contains(node)).flatMap((it) => within(it));
  const looks = own.map((it) => [ownText(it), Reflect.get(it, "skin"), Reflect.get(it, "selected")]);
  return [traffic.sentInAll, shown.map((it) => it.name), looks].join();
}
