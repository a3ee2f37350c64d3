import { DataManager } from "@com/data/DataManager.ts";
import { Stock } from "@com/global/formation/Stock.ts";
import { canTrain, type Training } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { Node } from "@engine";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type { FormationModel } from "../FormationModel.ts";

/** Calls `redraw` whenever a hero or what it wears has changed, while the view is on the stage. Previews don't count. */
export function onHeroChange(view: Node, model: FormationModel, redraw: () => void): void {
  view.listen(
    model,
    [
      "heroEquipSuccessEvent",
      "heroEquipOneLevelSuccessEvent",
      "heroGrownUpSuccessEvent",
      "heroIntimacyUpSuccessEvent",
      "heroStoneFuShiSuccessEvent",
      "heroHaloSuccessEvent",
      "heroHaloUnloadSuccessEvent",
    ],
    redraw,
  );
  for (const event of ["heroLevelUpSuccessEvent", "heroReliveUpSuccessEvent", "heroEvolveSuccessEvent"] as const) {
    view.listen(model, event, (...[isCheck]) => isCheck || redraw());
  }
  view.listen(model, "heroChaWashSuccessEvent", (_, { isReplace }) => isReplace === 1 && redraw());
  view.listen(
    GlobalModel.instance,
    [
      "equipStrengthSuccess",
      "equipRefineSuccess",
      "StoneBuyCard",
      "getHeroAttSuccess",
      "getHaloUpLevelSuccesEvent",
      "getHaloReliveSuccesEvent",
    ],
    redraw,
  );
}

interface HeroPage extends Node {
  commitData(): void;
  /** Draws what depends on the player's belongings, where drawing everything would also ask the server or drop a choice. */
  showStock?(): void;
}

/** Keeps a page about one hero up to date: with the hero, and with what the player owns. */
export function followHero(page: HeroPage, model: FormationModel): void {
  const showStock = (): void => (page.showStock ? page.showStock() : page.commitData());
  onHeroChange(page, model, () => page.commitData());
  // One push may change several amounts.
  page.listen(GlobalModel.instance, ["UpdatePushResources", "belongingsChanged"], () => page.after(0, showStock));
}

/**
 * Whether a training can do something for a hero of the lineup, by what the player has at this moment: its page marks the
 * button.
 */
export function canTrainNow(training: Training, hero: HeroInfo | null): boolean {
  const isFielded = DataManager.upHeros.some((it) => it.heroInfo?.heroValue?.pid === hero?.heroValue?.pid);
  return hero !== null && isFielded && canTrain(training, hero, new Stock());
}

/** Whether a reply is about this hero: the player may have chosen another one while it was on its way. */
export const isAbout = (hero: HeroInfo | null, { pid }: { pid: number }): boolean => hero?.heroValue?.pid === pid;
