import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { HeroTeamSelectData } from "@com/data/stores/heroes.ts";
import { FormationSelectItemRenderUI } from "@generated/ui/formation/itemRender/FormationSelectItemRenderUI.ts";
import { slotsOf, teamName, unlockPrice } from "../teams.ts";
import { HeroHead } from "./HeroHead.ts";

/** One of the player's teams, or the next one with its price. */
export class FormationSelectItemRender extends FormationSelectItemRenderUI<HeroTeamSelectData> {
  readonly #heads = this.Heads.of(HeroHead);

  override commitData(): void {
    const { teamInfo, selected } = this.Data;
    const isOwned = teamInfo.pid > 0;
    this.BoxTeam.visible = isOwned;
    this.BtnUnlock.visible = !isOwned;
    this.Back.skin = GameConfig.getImagePath("Common", selected ? "row_select" : "row");
    if (!isOwned) {
      const price = unlockPrice(teamInfo.team);
      this.GoldNum.show(price);
      this.Free.visible = this.Red.visible = price === null;
      return;
    }
    const pids = slotsOf(teamInfo.upHerosPid);
    this.Name.text = teamName(teamInfo);
    this.Ability.text = `${teamInfo.battleNum ?? 0}`;
    this.IsSelect.visible = selected;
    this.NoUpLabel.visible = pids.every((pid) => pid <= 0);
    this.Heads.visible = !this.NoUpLabel.visible;
    this.#heads.array = pids.map((pid) => DataManager.getHeroByPid(pid)?.heroValue ?? null);
  }
}
