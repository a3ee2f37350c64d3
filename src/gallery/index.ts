import { Box, Label, loader, type Node, stage, View } from "../engine/index.ts";
import { scenes } from "../generated/ui/scenes.ts";
import { boot } from "./boot.ts";
import type { Entry } from "./entry.ts";

// A page of everything that screens are made of. `?show=NAME` shows one entry, or one scene by module and name.

/** Each file brings one entry, or several that belong together. */
const files = import.meta.glob<Entry | Entry[]>("./entries/*.ts", { eager: true, import: "default" });
const entries = Object.values(files)
  .flat()
  .sort((a, b) => a.name.localeCompare(b.name));

class SceneView extends View {
  constructor(path: string) {
    super();
    this.createView(path);
  }
}

async function showScene(path: string, module: string): Promise<void> {
  const name = module.charAt(0).toUpperCase() + module.slice(1);
  await loader.load([
    { url: path, type: "json" },
    { url: `res/atlas/images/${name}.atlas`, type: "atlas" },
    // Scenes may hold cells that have scenes of their own.
    ...[...(scenes.controls ?? []), ...(scenes[module] ?? [])].map((url) => ({ url, type: "json" as const })),
  ]);
  const view = stage.addChild(new SceneView(path));
  view.anchorTo({ centerX: 0, centerY: 0 });
}

function button(text: string, onClick: () => void): Node {
  const box = new Box().size(300, 56).drawRect(0, 0, 300, 56, "#4a3a28");
  const label = box.addChild(new Label(text));
  label.anchorTo({ centerX: 0, centerY: 0 });
  box.addEventListener("click", null, onClick);
  return box;
}

function showIndex(): void {
  entries.forEach((entry, i) => {
    const link = button(entry.name, () => {
      location.search = `?show=${entry.name}`;
    });
    stage.addChild(link).pos(14 + (i % 2) * 312, 20 + Math.floor(i / 2) * 66);
  });
}

async function show(): Promise<void> {
  await boot();
  const wanted = new URLSearchParams(location.search).get("show");
  const entry = entries.find((it) => it.name === wanted);
  if (entry) {
    await entry.show(stage);
  } else if (wanted?.includes("/")) {
    const [module = "", ...name] = wanted.split("/");
    await showScene(`ui/modules/${module}/ui/${name.join("/")}.json`, module);
  } else {
    showIndex();
  }
}

show().then(
  () => {
    document.body.dataset.ready = "yes";
  },
  (error: unknown) => {
    document.body.dataset.ready = String(error);
    throw error;
  },
);
