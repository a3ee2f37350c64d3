import type { Node } from "../node.ts";
import { Timeline } from "../timeline.ts";
import { type PlainNode, plain, type SceneFile, type Theme, textKeyOf } from "./format.ts";

type Component = new () => Node;

/** What scene files may name: the theme's styles, components and texts. */
export const sceneRegistry = {
  theme: {} as Theme,
  components: {} as Record<string, Component>,
  /** Looks up the text of a key that a scene names. */
  text: (key: string): string => key,
  /** Whether nodes show their `sample`, for previews of a scene without its code. */
  showsSamples: false,
};

/** A scene as a view builds it. The generated view classes bring theirs along, so that none can be missing. */
export interface Scene {
  /** Its file, for error messages; the last segment names the view. */
  path: string;
  data: SceneFile;
  /** The classes that it names beside the components of the registry. */
  widgets?: Record<string, Component>;
}

type SceneView = Node & { close(): void };

const plainScenes = new WeakMap<SceneFile, PlainNode>();

const nameOf = (data: PlainNode): string => (data.var ? `"${data.var}"` : "a node without a name");

function build(data: PlainNode, parent: PlainNode, view: SceneView, scene: Scene): Node {
  const Class = scene.widgets?.[data.component] ?? sceneRegistry.components[data.component];
  if (!Class) {
    throw new Error(`${scene.path}: unknown component "${data.component}" of ${nameOf(data)} in ${nameOf(parent)}`);
  }
  const node = new Class();
  fill(node, data, view, scene);
  if (data.closes) node.subscribe("click", () => view.close());
  if (data.var) Reflect.set(view, data.var, node);
  return node;
}

function fill(node: Node, data: PlainNode, view: SceneView, scene: Scene): void {
  for (const [name, value] of data.properties) {
    if (name === "sample") {
      if (sceneRegistry.showsSamples) Reflect.set(node, "text" in node ? "text" : "label", value);
      continue;
    }
    if (!(name in node))
      throw new Error(`${scene.path}: ${data.component} of ${nameOf(data)} has no property "${name}"`);
    const key = textKeyOf(value);
    Reflect.set(node, name, key === null ? value : sceneRegistry.text(key));
  }
  for (const child of data.children) node.addChild(build(child, data, view, scene));
}

/** Builds the nodes of a scene into a view: named ones become its members. */
export function buildScene(view: SceneView, scene: Scene): void {
  const file = scene.data;
  let data = plainScenes.get(file);
  if (!data) {
    data = plain({ ...file, is: file.is ?? "View" }, sceneRegistry.theme, scene.path);
    plainScenes.set(file, data);
  }
  fill(view, data, view, scene);
  for (const [name, timelineData] of Object.entries(file.timelines ?? {})) {
    const timeline = new Timeline(view, timelineData, (id) => {
      if (id === "this") return view;
      const target: unknown = Reflect.get(view, id);
      return target ? (target as Node) : null;
    });
    Reflect.set(view, name, timeline);
    if (timelineData.auto) timeline.play();
  }
}
