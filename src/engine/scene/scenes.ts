import { loader } from "../loader.ts";
import type { Node } from "../node.ts";
import { Timeline } from "../timeline.ts";
import { type PlainNode, plain, type SceneFile, type Theme } from "./format.ts";

type Component = new () => Node;

/** The words that scene files may use: the theme's styles, and the components behind them. */
export const sceneRegistry = {
  theme: {} as Theme,
  components: {} as Record<string, Component>,
};

const plainScenes = new WeakMap<SceneFile, PlainNode>();

const nameOf = (data: PlainNode): string => (data.var ? `"${data.var}"` : "a node without a name");

function build(data: PlainNode, parent: PlainNode, view: Node, path: string): Node {
  const Class = sceneRegistry.components[data.component];
  if (!Class) {
    throw new Error(`${path}: unknown component "${data.component}" of ${nameOf(data)} in ${nameOf(parent)}`);
  }
  const node = new Class();
  fill(node, data, view, path);
  if (data.var) Reflect.set(view, data.var, node);
  return node;
}

function fill(node: Node, data: PlainNode, view: Node, path: string): void {
  for (const [name, value] of data.properties) {
    if (!(name in node)) throw new Error(`${path}: ${data.component} of ${nameOf(data)} has no property "${name}"`);
    Reflect.set(node, name, value);
  }
  for (const child of data.children) node.addChild(build(child, data, view, path));
}

/** Builds the nodes of a scene, which must be loaded, into a view: named ones become its members. */
export function buildScene(view: Node, path: string): void {
  const scene = loader.get(path) as SceneFile | null;
  if (!scene) throw new Error(`The scene ${path} is not loaded.`);
  let data = plainScenes.get(scene);
  if (!data) {
    data = plain({ ...scene, is: scene.is ?? "View" }, sceneRegistry.theme, path);
    plainScenes.set(scene, data);
  }
  fill(view, data, view, path);
  for (const [name, timelineData] of Object.entries(scene.timelines ?? {})) {
    const timeline = new Timeline(view, timelineData, (id) => {
      if (id === "this") return view;
      const target: unknown = Reflect.get(view, id);
      return target ? (target as Node) : null;
    });
    Reflect.set(view, name, timeline);
    if (timelineData.auto) timeline.play();
  }
}
