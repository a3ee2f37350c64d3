import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { numberedText } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LINEUP_PLACES } from "@com/data/stores/heroes.ts";
import type { Army } from "@com/modules/controls/battle/army/BattleBodyArmyRender.ts";
import { Logger } from "@com/utils/Logger.ts";
import { randRange } from "@com/utils/Mathf.ts";
import { frameSets, loader, Tween } from "@engine";
import { BattleLoadViewUI } from "@generated/ui/battle/BattleLoadViewUI.ts";
import type { BattleModel } from "../BattleModel.ts";
import { battleFiles } from "./battleFiles.ts";
import { HeroHead } from "./HeroHead.ts";

/** The heroes about whom there is a tip. */
const tipHeroes = [
  10238, 10253, 10229, 10241, 10232, 10256, 10178, 10154, 10169, 10268, 10262, 10250, 10247, 10244, 10235, 10226,
];
/** Milliseconds after which the battle begins without the files that are still missing. */
const LONGEST_LOAD = 15_000;

/** Loads a battle's files, and meanwhile shows both teams and a tip. */
export class BattleLoadView extends BattleLoadViewUI {
  #battles = 0;

  /** Calls back once, unless another battle is loaded or the view has left the stage before. */
  load(model: BattleModel, background: string, done: () => void): void {
    const { effects, files } = battleFiles(model);
    const battle = ++this.#battles;
    const entries = [...effects, ...[...files, background].map((url) => ({ url, group: `BattleFiles${battle}` }))];
    const isLoaded = [...effects, ...files, background].every((url) => loader.get(url));
    let isWanted = true;
    const finish = (): void => {
      if (!isWanted || battle !== this.#battles || !this.onStage) return;
      isWanted = false;
      this.stopTimers();
      this.tween<"alpha">(this, { alpha: 0 }, 250, { complete: () => this.#hide() });
      done();
    };
    this.#hide();
    if (!isLoaded) this.#show(model, background);
    this.after(LONGEST_LOAD, finish);
    void loader.load(entries, { progress: (share) => this.setProgress(share) }).then(async ({ failed }) => {
      for (const url of failed) Logger.log(`加载战斗资源失败：${url}`);
      await Promise.all(effects.filter((url) => !failed.includes(url)).map((url) => frameSets.load(url)));
      finish();
    });
    // Only now, so that what two battles in a row share is not fetched again.
    loader.releaseGroup(`BattleFiles${battle - 1}`);
  }

  setProgress(share: number): void {
    if (!this.visible) return;
    this.AtkProgress.value = share;
    this.AtkProgressLabel.text = `${Math.round(share * 100)}%`;
  }

  #show(model: BattleModel, background: string): void {
    const heroId = tipHeroes[randRange(0, tipHeroes.length - 1)]!;
    const hero = DataManager.getJsonItem("JsonHero", heroId);
    Object.assign(this, { visible: true, alpha: 1 });
    this.Background.skin = background;
    this.LoadText.text = numberedText("battle_loadtext_", heroId);
    this.LoadName.text = hero?.name;
    this.HeroBrand.skin = hero ? GameConfig.getHeroBreandImagePath(hero.model_id) : "";
    this.setHeros(model.sides[model.isAttacker ? 1 : 2], "Atk");
    this.setHeros(model.sides[model.isAttacker ? 2 : 1], "Def");
    this.setProgress(0);
  }

  setHeros({ users, heros }: Army, side: "Atk" | "Def"): void {
    this[`${side}TeamName`].text = users[0]?.nickname;
    for (const [i, hero] of heros.slice(0, LINEUP_PLACES).entries()) {
      const name = DataManager.getJsonItem("JsonHero", hero.heroId)?.name ?? "";
      const head = this[`${side}Box`].addChild(new HeroHead().show(hero, name)).pos(i * 96, 0);
      head.Caption.color = ColorHelper.GetColorStr(hero.quality);
    }
  }

  #hide(): void {
    Tween.clearAll(this);
    this.visible = false;
    this.AtkBox.destroyChildren();
    this.DefBox.destroyChildren();
  }
}
