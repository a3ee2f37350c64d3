import { type Node, sceneRegistry, stage } from "@engine";
import { build, showBoard } from "./board.ts";
import { boot } from "./boot.ts";
import { entries } from "./entries.ts";
import type { Entry } from "./entry.ts";

// A page of everything that screens are made of. `?show=NAME` shows one entry, or one scene by module and name.

const views = import.meta.glob<Record<string, new () => Node>>("../generated/ui/**/*UI.ts");

/** By its folders and name: "controls/alerts/Alert". */
async function showScene(path: string): Promise<void> {
  const code = await views[`../generated/ui/${path}UI.ts`]?.();
  const [SceneView] = Object.values(code ?? {});
  if (!SceneView) throw new Error(`There is no scene ${path}.`);
  sceneRegistry.showsSamples = true;
  const view = stage.addChild(new SceneView());
  view.anchorTo({ centerX: 0, centerY: 0 });
}

const link = (label: string, search: string, look: object = {}): Node => {
  const button = build({ is: "button.brown", label, ...look });
  button.subscribe("click", () => {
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
    await showScene(wanted);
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
