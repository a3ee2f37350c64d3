import type { TimelineData } from "../timeline.ts";

/** Any property of the component, by its name, with a plain value. */
type Properties = Record<string, unknown>;

/** One node of a scene file, as people write it. */
export interface SceneNode extends Properties {
  /** What it is: a style of the theme ("title", "button.main"), or a component ("Box"). */
  is: string;
  /** Member of the view under which code finds it; unique in its scene. */
  var?: string;
  /** Name for lookups among siblings; by default the member's. */
  name?: string;
  /** A tap on it calls `close` of its view. */
  closes?: boolean;
  /** An example of the text that code will set. Only previews show it. */
  sample?: string;
  /** What differs from the theme in the parts that the style brings along. */
  parts?: Record<string, Properties>;
  children?: SceneNode[];
}

/** A scene file: the root's own properties, its nodes and its timelines. */
export interface SceneFile extends Properties {
  /** "View" unless said otherwise; "Dialog", "ImageView" and "ButtonView" are the others. */
  is?: string;
  children?: SceneNode[];
  timelines?: Record<string, TimelineData>;
}

/** A style: a named component with preset properties. It may extend another style. */
export interface Style extends Properties {
  is: string;
  /** Nodes that the style always adds, below the scene's own children. */
  parts?: Record<string, SceneNode>;
}

export type Theme = Record<string, Style>;

/** A node with its style applied, ready to be built. */
export interface PlainNode {
  component: string;
  var?: string;
  closes?: true;
  properties: [name: string, value: unknown][];
  children: PlainNode[];
}

const structure = new Set(["is", "var", "closes", "children", "parts", "timelines"]);
/** Set last, since they depend on the other properties. */
const late = ["anchorX", "anchorY", "text", "label", "labels", "sample", "value", "selectedIndex"];

/** The key in a value such as "@arena_title", which stands for a text of the language table; else null. */
export const textKeyOf = (value: unknown): string | null =>
  typeof value === "string" && value.startsWith("@") ? value.slice(1) : null;

function resolve(
  word: string,
  theme: Theme,
): { component: string; style: Properties; parts: Record<string, SceneNode> } {
  const style = theme[word];
  if (!style) return { component: word, style: {}, parts: {} };
  const base = style.is === word ? { component: word, style: {}, parts: {} } : resolve(style.is, theme);
  return {
    component: base.component,
    style: { ...base.style, ...style },
    parts: { ...base.parts, ...style.parts },
  };
}

/** Applies the theme to a node and its descendants; errors name the file. */
export function plain(node: SceneNode, theme: Theme, file: string): PlainNode {
  const { component, style, parts } = resolve(node.is, theme);
  const properties = Object.entries({ ...style, ...node }).filter(([name]) => !structure.has(name));
  if (node.var && !node.name) properties.unshift(["name", node.var]);
  properties.sort((a, b) => late.indexOf(a[0]) - late.indexOf(b[0]));
  for (const part of Object.keys(node.parts ?? {})) {
    if (!parts[part]) throw new Error(`${file}: "${node.var ?? node.is}" has no part "${part}"`);
  }
  const own = Object.entries(parts).map(([part, data]) => plain({ ...data, ...node.parts?.[part] }, theme, file));
  return {
    component,
    ...(node.var ? { var: node.var } : {}),
    ...((node.closes ?? style.closes) ? { closes: true } : {}),
    properties,
    children: [...own, ...(node.children ?? []).map((child) => plain(child, theme, file))],
  };
}

/** Every node with a member name, in the order of the file. */
export function* members(node: PlainNode): Generator<PlainNode & { var: string }> {
  for (const child of node.children) {
    if (child.var) yield child as PlainNode & { var: string };
    yield* members(child);
  }
}
