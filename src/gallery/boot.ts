import { initComponents } from "@com/component/components.ts";
import { loader, stage } from "@engine";

/** What every page and test needs before it can show a component: stage, font, shared pictures. */
export async function boot(host: HTMLElement = document.body): Promise<void> {
  initComponents();
  if (!stage.renderer) await stage.start({ width: 640, height: 1136, host, background: "#1d1712" });
  await loader.load([
    { url: "py.ttf", type: "ttf" },
    { url: "res/atlas/images/Common.atlas", type: "atlas" },
  ]);
}
