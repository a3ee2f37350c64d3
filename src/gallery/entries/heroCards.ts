import { DataManager } from "@com/data/DataManager.ts";
import { HeroCard } from "@com/modules/controls/heroes/HeroCard.ts";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "HeroCard",
  async show(stage) {
    await startGame();
    const cards = [0, 1, 2, 3, 4, 5].map((i) =>
      stage.addChild(new HeroCard()).pos(30 + 200 * (i % 3), 100 + 280 * Math.floor(i / 3)),
    );
    const owned = { id: 10231, quality: 8, level: 200, reliveLevel: 150, qualifications: 12 };
    cards[0]!.show(new HeroValue(owned));
    cards[0]!.mark = "上阵";
    cards[1]!.show(new HeroValue({ ...owned, id: 10154, quality: 5, qualifications: 7 }));
    for (const quality of [2, 3, 4]) {
      cards[quality]!.showKind(DataManager.getRows("JsonHero").find((it) => it.hero_quality === quality)!.id);
    }
    cards[5]!.show(null);
  },
} satisfies Entry;
