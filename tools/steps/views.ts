import { cpSync, existsSync, mkdirSync, rmSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { theme } from "@com/component/theme.ts";
import { members, plain } from "../../src/engine/scene/format.ts";
import { readScenes, type Scene } from "../scenes/files.ts";
import { contentOut, inRoot, type Step } from "../step.ts";

const roots = ["View", "Dialog", "ImageView", "ButtonView"];

/** A view class whose members are the named nodes of its scene. */
function viewClass(scene: Scene): string {
  const { data } = scene;
  const root = data.is ?? "View";
  if (!roots.includes(root)) throw new Error(`${scene.file}: a scene is one of ${roots.join(", ")}, not "${root}"`);
  const seen = new Set<string>();
  const lines: string[] = [];
  for (const member of members(plain({ ...data, is: root }, theme, scene.file))) {
    if (seen.has(member.var)) throw new Error(`${scene.file}: two nodes are called "${member.var}"`);
    seen.add(member.var);
    lines.push(`  declare ${member.var}: Components["${member.component}"];`);
  }
  for (const name of Object.keys(data.timelines ?? {})) lines.push(`  declare ${name}: Timeline;`);
  const imports = data.timelines ? `${root}, type Timeline` : root;
  const depth = "../".repeat(scene.name.split("/").length + 2);
  return `// Made from content/${scene.path}
import type { Components } from "${depth}com/component/components.ts";
import { type EventMap, type NoEvents, ${imports} } from "${depth}engine/index.ts";

export class ${scene.name.split("/").pop()}UI<Data = unknown, Events extends EventMap = NoEvents> extends ${root}<Data, Events> {
  static readonly scene = "${scene.path}";
${lines.join("\n")}
  constructor() {
    super();
    this.createView("${scene.path}");
  }
}
`;
}

const out = "src/generated/ui";

export default {
  name: "views",
  inputs: [
    "content/ui",
    "src/com/component/theme.ts",
    "src/engine/scene/format.ts",
    "tools/steps/views.ts",
    "tools/scenes",
  ],
  outputs: [out, "build/content/ui"],
  run() {
    const scenes = readScenes();
    const files = scenes.map((scene) => [`${scene.module}/${scene.name}UI.ts`, viewClass(scene)] as const);
    const byModule: Record<string, string[]> = {};
    for (const { module, path } of scenes) byModule[module] = [...(byModule[module] ?? []), path];
    rmSync(inRoot(out), { recursive: true, force: true });
    for (const [name, text] of files) {
      const file = inRoot(out, name);
      mkdirSync(dirname(file), { recursive: true });
      writeFileSync(file, text);
    }
    mkdirSync(inRoot(out), { recursive: true });
    const list = JSON.stringify(byModule, null, 2);
    writeFileSync(
      inRoot(out, "scenes.ts"),
      `/** The scene files of each module's folder. */\nexport const scenes: Record<string, readonly string[]> = ${list};\n`,
    );
    rmSync(contentOut("ui"), { recursive: true, force: true });
    mkdirSync(contentOut("ui"), { recursive: true });
    if (existsSync(inRoot("content/ui"))) cpSync(inRoot("content/ui"), contentOut("ui"), { recursive: true });
  },
} satisfies Step;
