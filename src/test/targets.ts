import { hit, List, Node, Panel, stage, Tab, View } from "@engine";
import {
  areaOf,
  coverOf,
  isShown,
  lineage,
  middleOf,
  ownText,
  type Point,
  pathOf,
  screens,
  visibleAreaOf,
  within,
} from "./nodes.ts";

/** A class of nodes, whose constructor may be private. */
export type NodeClass<T extends Node = Node> = { prototype: T };

/**
 * - a string: a node's name in its scene, a scene's or a class's name, or a whole text that is shown
 * - a regular expression: a part of a text that is shown
 * - a number: a row of a list, an option of a tab bar, or a child
 * - `{ row }`: the first row of a list whose entry fits
 * - a node, or a class of nodes
 */
// biome-ignore lint/suspicious/noExplicitAny: the test knows what the list holds
export type Step = string | RegExp | number | { row(entry: any): unknown } | Node | NodeClass;

/**
 * What a test points at. Each step of a path is looked for inside the one before: `["ClearList", 0, "BtnBuy"]`, or for
 * short "ClearList/0/BtnBuy". A text after a list stands for the row that shows it: "Goods/赵云/BtnBuy". Lists are
 * scrolled to the row.
 */
export type Target = Step | readonly Step[];

/** Why a step of a test can't be taken yet. */
export class NotYet extends Error {}

/** Not `instanceof`: the client may run in another frame than the test. */
const isPattern = (step: Step): step is RegExp => typeof step === "object" && "exec" in step;

function stepsOf(target: Target): readonly Step[] {
  if (Array.isArray(target)) return target;
  if (typeof target !== "string" || !/^[A-Za-z_]\w*\//.test(target)) return [target as Step];
  return target.split("/").map((it) => (/^\d+$/.test(it) ? Number(it) : it));
}

export function describe(target: Target): string {
  const words = stepsOf(target).map((step) => {
    if (step instanceof Node) return pathOf(step);
    if (typeof step === "function") return (step as () => void).name;
    return typeof step === "object" && "row" in step ? `(${step.row})` : String(step);
  });
  return `"${words.join("/")}"`;
}

/** Scrolls to a row first: long lists have cells only for what is in view. */
function rowOf(list: List, index: number): Node[] {
  if (index < 0 || index >= list.array.length) return [];
  if (!list.getCell(index) && list.scrollEnable) list.scrollTo(index);
  const cell = list.getCell(index);
  return cell ? [cell] : [];
}

function rowsShowing(list: List, step: string | RegExp): Node[] {
  const fits = (cell: Node) => inside(cell, step).length > 0;
  const present = list.cells.filter(fits);
  if (present.length > 0 || list.cells.length === list.array.length) return present;
  for (const index of list.array.keys()) {
    const found = rowOf(list, index).filter(fits);
    if (found.length > 0) return found;
  }
  return [];
}

function inside(scope: Node, step: Step, hidden = false): Node[] {
  if (step instanceof Node) return scope.contains(step) ? [step] : [];
  if (typeof step === "number") {
    if (scope instanceof List) return rowOf(scope, step);
    return (scope instanceof Tab ? scope.options : scope.children).slice(step, step + 1);
  }
  const nodes = within(scope, { hidden });
  if (isPattern(step)) return nodes.filter((it) => ownText(it) !== "" && step.test(ownText(it)));
  if (typeof step === "string") {
    const members = [...lineage(scope), ...nodes].map((it) => Object.getOwnPropertyDescriptor(it, step)?.value);
    const named = new Set(members);
    return nodes.filter((it) => named.has(it) || [it.name, it.constructor.name, ownText(it)].includes(step));
  }
  if ("row" in step) {
    return nodes.flatMap((it) => (it instanceof List ? rowOf(it, it.array.findIndex(step.row)) : []));
  }
  return nodes.filter((it) => Object.prototype.isPrototypeOf.call(step.prototype, it));
}

function resolve(steps: readonly Step[], hidden = false): Node[] {
  let found: Node[] = [stage];
  for (const [i, step] of steps.entries()) {
    const isText = typeof step === "string" || isPattern(step);
    found = found.flatMap((scope) => {
      if (!(scope instanceof List && isText) || hidden) return inside(scope, step, hidden);
      const rows = rowsShowing(scope, step);
      return i < steps.length - 1 ? rows : rows.flatMap((it) => inside(it, step));
    });
  }
  return [...new Set(found)].filter((it) => hidden || isShown(it));
}

/** All shown nodes that fit: those that nothing covers first, then those of the frontmost screen. */
export function findAll(target: Target): Node[] {
  const found = resolve(stepsOf(target));
  if (found.length < 2) return found;
  const shown = screens();
  const rank = (node: Node) => (coverOf(node) ? 0 : shown.length) + shown.findIndex((it) => it.contains(node));
  const ranks = new Map(found.map((it) => [it, rank(it)]));
  return found.sort((a, b) => ranks.get(b)! - ranks.get(a)!);
}

function whyNotShown(target: Target): NotYet {
  const steps = stepsOf(target);
  const count = steps.findIndex((_, i) => resolve(steps.slice(0, i + 1)).length === 0) + 1;
  const missing = steps.slice(0, count || undefined);
  const [node] = resolve(missing, true);
  const hider = node && lineage(node).find((it) => !it.visible || it.alpha <= 0.01);
  return new NotYet(hider ? `${pathOf(hider)} is hidden` : `there is no ${describe(missing)} on the stage`);
}

/** The node that a player would take for the target. */
export function find(target: Target): Node {
  const [node] = findAll(target);
  if (!node) throw whyNotShown(target);
  return node;
}

/** Scrolls the lists and panels around a node until its middle is in view. */
export function scrollTo(node: Node): void {
  for (const box of lineage(node).slice(1)) {
    if (!(box instanceof List || box instanceof Panel) || !box.clip || !box.scrollEnable) continue;
    const middle = middleOf(areaOf(node));
    const { x, y } = box.globalToLocal(middle.x, middle.y);
    if (box.hitTest(x, y)) continue;
    if (box instanceof Panel) {
      box.refresh();
      box.scrollX += x - box.width / 2;
      box.scrollY += y - box.height / 2;
    } else {
      box.scrollTo(box.array.findIndex((_, index) => box.getCell(index)?.contains(node)));
    }
  }
}

/** Where a finger reaches the node, or why it doesn't. */
function touchPoint(node: Node): Point | string {
  if (!coverOf(node) || !visibleAreaOf(node)) scrollTo(node);
  const area = visibleAreaOf(node);
  if (!area) return `${pathOf(node)} lies outside what can be seen`;
  // A backdrop is tapped beside the window that lies on it.
  const isBackdrop = area.right - area.left >= stage.width && area.bottom - area.top > stage.height * 0.9;
  const point = isBackdrop && coverOf(node) ? { x: area.left + 4, y: area.bottom - 4 } : middleOf(area);
  const cover = coverOf(node, point);
  if (cover) return `${pathOf(node)} is covered by ${describeCover(cover)}`;
  const top = hit(stage, point.x, point.y);
  // A caption or a picture passes the touch on to the button that it lies on.
  const view = lineage(node).find((it) => it instanceof View);
  const passesOn = !node.hasEventListener("click") && top && (top.contains(node) || view?.contains(top));
  if (!top || !(node.contains(top) || passesOn)) return `${pathOf(node)} takes no touches`;
  const locked = lineage(top).find((it) => it.locked);
  if (locked) return `${pathOf(locked)} is disabled or closing`;
  return point;
}

/** An overlay has no name; the dialog that it belongs to comes right after it. */
export function describeCover(cover: Node): string {
  const shown = screens();
  const dialog = !cover.name && shown.includes(cover) && shown[shown.indexOf(cover) + 1];
  return dialog ? `the overlay of ${pathOf(dialog)}` : pathOf(cover);
}

/** The first node that fits and that a finger reaches now. */
export function reach(target: Target): { node: Node; point: Point } {
  const reasons: string[] = [];
  for (const node of findAll(target)) {
    const point = touchPoint(node);
    if (typeof point !== "string") return { node, point };
    reasons.push(point);
  }
  throw reasons.length > 0 ? new NotYet(reasons.slice(0, 3).join("; ")) : whyNotShown(target);
}
