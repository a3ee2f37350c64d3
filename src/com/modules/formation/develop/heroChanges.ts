import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import type { Training } from "@com/global/formation/trainingRules.ts";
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

/** Recomputes the lineup's red dots of a training, and tells whether this hero has one. */
export function refreshDot(training: Training, hero: HeroInfo | null): boolean {
  if (!hero?.heroValue) return false;
  FormationRedAlert.instance.eliminateRed(training, hero);
  return FormationRedAlert.instance.isButtonRed(hero.heroValue.pid, training);
}

/** Whether a reply is about this hero: the player may have chosen another one while it was on its way. */
export const isAbout = (hero: HeroInfo | null, { pid }: { pid: number }): boolean => hero?.heroValue?.pid === pid;
