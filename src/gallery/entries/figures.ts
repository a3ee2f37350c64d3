/*
 * Shows four heroes from the table in a row, each as a RoleAnimItemRender above a
 * PixelRoleItemRender, and adds one more figure below with the fixed id 404.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { PixelRoleItemRender, RoleAnimItemRender } from "@com/modules/controls/items/figures.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "Figures",
  async show() {
    const stage = await startGame();
    const heroes = DataManager.getRows("JsonHero");
    // These are row positions, not ids: JsonHero needs at least 91 rows, or the destructuring of
    // heroes[at] throws.
    [0, 30, 60, 90].forEach((at, i) => {
      const { model_id } = heroes[at]!;
      const standing = stage.addChild(new RoleAnimItemRender()).pos(10 + i * 155, 190);
      standing.onRender(model_id);
      if (i === 3) standing.doStop(true);
      stage.addChild(new PixelRoleItemRender().pos(85 + i * 155, 420)).onRender(model_id);
    });
    stage.addChild(new RoleAnimItemRender()).pos(240, 900).onRender(404);
  },
} satisfies Entry;
