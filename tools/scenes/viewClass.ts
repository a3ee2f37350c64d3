import { theme } from "@com/component/theme.ts";
import { members, type PlainNode, plain } from "../../src/engine/scene/format.ts";
import type { Scene } from "./files.ts";
import type { Source } from "./sources.ts";

const roots = ["View", "Dialog", "ImageView", "ButtonView"];

/** The files that export a class, by its name. */
export type Classes = ReadonlyMap<string, readonly Source[]>;

export function exportedClasses(sources: readonly Source[]): Classes {
  const classes = new Map<string, Source[]>();
  for (const source of sources) {
    for (const [, name] of source.text.matchAll(/^export class (\w+)/gm)) {
      classes.set(name!, [...(classes.get(name!) ?? []), source]);
    }
  }
  return classes;
}

const componentsIn = (node: PlainNode): string[] => node.children.flatMap((it) => [it.component, ...componentsIn(it)]);

/** The widget that a scene means by a name: a class of its own feature, else one of `controls`. */
function findWidget(name: string, scene: Scene, classes: Classes): Source | undefined {
  for (const module of [scene.module, "controls"]) {
    const found = classes.get(name)?.filter((it) => it.module === module) ?? [];
    if (found.length > 1) throw new Error(`${scene.file}: "${name}" is in ${found.map((it) => it.path).join(" and ")}`);
    if (found[0]) return found[0];
  }
  return undefined;
}

/**
 * A view class whose members are the named nodes of its scene. It holds the scene and imports the widgets that the scene
 * names, so the bundler delivers both with the code that shows them.
 */
export function viewClass(scene: Scene, classes: Classes): string {
  const { data } = scene;
  const root = data.is ?? "View";
  if (!roots.includes(root)) throw new Error(`${scene.file}: a scene is one of ${roots.join(", ")}, not "${root}"`);
  const tree = plain({ ...data, is: root }, theme, scene.file);
  const widgets = new Map<string, Source>();
  const components: string[] = [];
  for (const name of new Set(componentsIn(tree))) {
    const widget = findWidget(name, scene, classes);
    if (widget) widgets.set(name, widget);
    else components.push(name);
  }
  const lines: string[] = [];
  const seen = new Set<string>();
  for (const { var: name, component } of members(tree)) {
    if (seen.has(name)) throw new Error(`${scene.file}: two nodes are called "${name}"`);
    seen.add(name);
    lines.push(`  declare ${name}: ${widgets.has(component) ? component : `Components["${component}"]`};`);
  }
  for (const name of Object.keys(data.timelines ?? {})) lines.push(`  declare ${name}: Timeline;`);
  return `// Made from content/ui/modules/${scene.module}/ui/${scene.name}.json
import type { Components } from "@com/component/components.ts";
import { ${root}, type EventMap, type NoEvents, type SceneFile${data.timelines ? ", type Timeline" : ""} } from "@engine";
${[...widgets].map(([name, { alias }]) => `import { ${name} } from "${alias}";\n`).join("")}
/** An error here means that the scene names something that is no style, component or widget. */
export type Named = Components[${components.map((name) => `"${name}"`).join(" | ") || "never"}];

const data = ${JSON.stringify(data)} as unknown as SceneFile;

export class ${scene.name.split("/").pop()}UI<Data = unknown, Events extends EventMap = NoEvents> extends ${root}<Data, Events> {
${lines.join("\n")}
  constructor() {
    super();
    this.createView({ path: "${scene.path}", data, widgets: { ${[...widgets.keys()].join(", ")} } });
  }
}
`;
}
