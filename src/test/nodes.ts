import { hit, Label, type Node, NumberText, plainText, RichText, stage, TextInput } from "@engine";

// What a player sees of the nodes on the stage.

export interface Point {
  x: number;
  y: number;
}

export interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The node and its ancestors, from the node upward. */
export function lineage(node: Node): Node[] {
  const nodes: Node[] = [];
  for (let it: Node | null = node; it; it = it.parent) nodes.push(it);
  return nodes;
}

const isVisible = (node: Node): boolean => node.visible && node.alpha > 0.01;

export const isShown = (node: Node): boolean => node.onStage && lineage(node).every(isVisible);

/** A node and everything in it, from back to front. */
export function within(root: Node, { hidden = false } = {}, nodes: Node[] = []): Node[] {
  if (!hidden && !isVisible(root)) return nodes;
  nodes.push(root);
  for (const child of root.drawOrder) within(child, { hidden }, nodes);
  return nodes;
}

/** The text that the node itself draws, without markup. */
export function ownText(node: Node): string {
  if (node instanceof RichText) return plainText(node.text).replaceAll("\u00a0", " ");
  return node instanceof Label || node instanceof NumberText ? node.text : "";
}

export function textsIn(root: Node): string[] {
  if (root instanceof TextInput) return [root.text];
  return within(root).map(ownText).filter(Boolean);
}

/** The name under which a view holds the node, or else its own. */
export function nameOf(node: Node): string {
  for (const owner of lineage(node).slice(1)) {
    const member = Object.entries(owner).find(([, value]) => value === node);
    if (member) return member[0];
  }
  return node.name;
}

const shortNames = new WeakMap<Node, string>();

/** That name, or else the node's class. Finding it is slow, and it never changes. */
export function shortName(node: Node): string {
  if (!shortNames.has(node)) shortNames.set(node, nameOf(node) || node.constructor.name);
  return shortNames.get(node)!;
}

/** For messages: "HangupThreeFastView/BtnMopup". */
export function pathOf(node: Node): string {
  const above = lineage(node).slice(1).reverse().map(nameOf);
  const names = above.filter((it) => it && !/^(Stage|Game|\w+Layer)$/.test(it));
  return [...names, nameOf(node) || `(${node.constructor.name})`].join("/");
}

/** The node's rectangle on the stage. */
export function areaOf(node: Node): Area {
  const sized = node.width > 0 && node.height > 0;
  const { x, y, width, height } = sized ? { x: 0, y: 0, width: node.width, height: node.height } : node.bounds;
  const [a, b] = [node.localToGlobal(x, y), node.localToGlobal(x + width, y + height)];
  return { left: Math.min(a.x, b.x), top: Math.min(a.y, b.y), right: Math.max(a.x, b.x), bottom: Math.max(a.y, b.y) };
}

/** The part of it that neither the stage's edges nor a clipping parent cut off; null when nothing is left. */
export function visibleAreaOf(node: Node): Area | null {
  const areas = lineage(node)
    .filter((it) => it === node || it === stage || it.clip)
    .map(areaOf);
  const all = (side: keyof Area) => areas.map((it) => it[side]);
  const [left, top] = [Math.max(...all("left")), Math.max(...all("top"))];
  const [right, bottom] = [Math.min(...all("right")), Math.min(...all("bottom"))];
  return left < right && top < bottom ? { left, top, right, bottom } : null;
}

export const middleOf = (area: Area): Point => ({ x: (area.left + area.right) / 2, y: (area.top + area.bottom) / 2 });

/** Whether a node is drawn after another one. */
function isAbove(node: Node, other: Node): boolean {
  const [mine, theirs] = [lineage(node).reverse(), lineage(other).reverse()];
  const fork = mine.findIndex((it, i) => it !== theirs[i]);
  if (fork < 0 || !theirs[fork]) return fork >= 0;
  const siblings = mine[fork - 1]!.drawOrder;
  return siblings.indexOf(mine[fork]!) > siblings.indexOf(theirs[fork]);
}

/** What lies over a point of a node, by default its middle, and would take a touch from it. */
export function coverOf(node: Node, { x, y } = middleOf(visibleAreaOf(node) ?? areaOf(node))): Node | null {
  const top = hit(stage, x, y);
  return top && !node.contains(top) && isAbove(top, node) ? top : null;
}

/** The screens, windows and popups that are shown, from back to front. */
export function screens(root: Node = stage): Node[] {
  return root.drawOrder.filter(isVisible).flatMap((it) => (/^(Game|\w+Layer)$/.test(it.name) ? screens(it) : [it]));
}

/** For messages: each screen with its texts, the frontmost first. */
export function describeScreen(): string {
  const lines = screens()
    .filter((it) => it.name || it.numChildren > 0)
    .map((it) => `  ${it.name || it.constructor.name}: ${textsIn(it).join(" | ").slice(0, 600)}`);
  return `On screen, from front to back:\n${lines.reverse().join("\n")}`;
}
