import { type Node, stage } from "@engine";
import { build, showBoard } from "./board.ts";
import { boot } from "./boot.ts";
import { entries } from "./entries.ts";
import type { Entry } from "./entry.ts";
import { showScene } from "./show.ts";

// A page of everything that screens are made of. `?show=NAME` shows one entry, or one scene by module and name.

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

void show();
