import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { LINEUP_PLACES } from "@com/data/stores/heroes.ts";
import { racePicture } from "@com/modules/controls/heroes/heroTexts.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { FightHeroInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { ChampionHeroCellUI } from "@generated/ui/championGame/ChampionHeroCellUI.ts";
import { ChampionLineupUI } from "@generated/ui/championGame/ChampionLineupUI.ts";
import type { Contestant } from "./MatchSide.ts";

class ChampionHeroCell extends ChampionHeroCellUI<FightHeroInfo | null> {
  override commitData(): void {
    const hero = this.Data;
    const row = hero && DataManager.getJsonItem("JsonHero", hero.heroId);
    this.Icon.show(hero && new ResourceValue({ bid: ResourceType.HeroBid, id: hero.heroId, num: 1 }));
    this.Race.skin = racePicture(row?.race_new);
    this.Level.text = hero && hero.herolevel + text("common_level");
    this.Name.text = hero ? `${row?.name ?? ""}+${hero.reliveLevel}` : text("champion_nohero");
    this.Stars.count = Math.min(12, hero?.qualifications ?? 0);
  }
}

/** One side of a championship battle with its first six heroes, in the order given. */
export class ChampionLineup extends ChampionLineupUI {
  readonly #heroes = this.Heroes.of(ChampionHeroCell);

  show(side: Contestant, winnerId: number): void {
    this.TeamNum.text = side ? side.nickname : text("champion_noopponent");
    this.Server.text = side && serverName(side.serverId);
    this.BattleNum.text = side && text("common_battle") + StringHelper.formatNumber7(Number(side.battleNum));
    this.StateDesc.visible = winnerId !== 0 && winnerId === side?.characterId;
    this.#heroes.array = Array.from({ length: LINEUP_PLACES }, (_, i) => side?.heroinfo[i] ?? null);
  }
}
