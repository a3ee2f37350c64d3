import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { developPages, openLevel } from "../developPages.ts";
import { DevelopDialog } from "./DevelopDialog.ts";

/** Develops the heroes of the lineup, on pages in the order in which they open. */
export class FormationDevelopPopup extends popup("FormationDevelopPopup", DevelopDialog, {
  module: "Formation",
}) {
  onShow(hero: HeroInfo | null = null, tab = 0): void {
    const open = DataManager.upHeros.filter((it) => it.openLevel <= DataManager.userValue.level);
    const heroes = open.flatMap((it) => (it.heroInfo?.heroValue ? it.heroInfo : []));
    const head = heroes.findIndex((it) => it.heroValue?.pid === hero?.heroValue?.pid);
    const pages = developPages.toSorted((a, b) => openLevel(a) - openLevel(b));
    this.Title.text = text("formation_zrpy");
    this.onTap([this.BoxClose, this.Close], () => advanceTutorialAt(TutorialStep.HeroUpgradeClose));
    this.offer(heroes, Math.max(0, head), pages, tab);
  }
}
