import { loader, type Node, stage, View } from "@engine";
import { scenes } from "@generated/ui/scenes.ts";
import { build, showBoard } from "./board.ts";
import { boot } from "./boot.ts";
import { entries } from "./entries.ts";
import type { Entry } from "./entry.ts";

// A page of everything that screens are made of. `?show=NAME` shows one entry, or one scene by module and name.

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

const link = (label: string, search: string, look: object = {}): Node => {
  const button = build({ is: "button.brown", label, ...look });
  button.addEventListener("click", null, () => {
    location.search = search;
  });
  return button;
};

function showIndex(): void {
  const look = { width: 188, height: 48, labelSize: 18 };
  const links = (group: Entry[]) => group.map(({ name }) => link(name, `?show=${name}`, look));
  showBoard(stage, {
    组件: links(entries.filter((it) => it.isComponent)),
    界面: links(entries.filter((it) => !it.isComponent)),
  });
}

/** Stands above everything, in the corner that thumbs and titles leave free. */
function showWayBack(): void {
  const back = stage.addChild(link("目录", "", { width: 64, height: 32, labelSize: 16, alpha: 0.7 }));
  back.pos(36, stage.height - 20);
  back.zOrder = 1000;
}

async function show(): Promise<void> {
  await boot();
  const wanted = new URLSearchParams(location.search).get("show");
  const entry = entries.find((it) => it.name === wanted);
  if (entry) {
    await entry.show(stage);
    showWayBack();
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
