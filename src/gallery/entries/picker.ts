import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HeroSelectPopup } from "@com/modules/controls/pickers/HeroSelectPopup.ts";
import { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "Picker",
  async show() {
    await startGame();
    const kinds = DataManager.getRows("JsonHero").slice(0, 9);
    DataManager.Heros = kinds.map(
      ({ id, hero_quality: quality }, i) =>
        new HeroInfo({ heroValue: new HeroValue({ pid: i + 1, id, quality, level: 60, hp: 12000n }) }),
    );
    HeroSelectPopup.Show({ button: "上阵", onSelect: ({ heroValue }) => LabelAlert.Show(`${heroValue!.id}`) });
  },
} satisfies Entry;
