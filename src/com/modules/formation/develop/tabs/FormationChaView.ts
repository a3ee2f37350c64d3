/*
 * Puts a question in front of the replacement that CharacterPanel carries out, and moves the
 * tutorial on when the tab opens or a wash starts. A replacement goes straight through only when
 * the first-time flag is down and the washed values add up to at least the hero's present ones.
 */
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { sumOf } from "@com/utils/lists.ts";
import { CharacterPanel } from "../panels/CharacterPanel.ts";

const worth = (cha: string | null = null): number => sumOf((HeroHelper.GetChaWashArr(cha) ?? []).map((it) => it.value));

/** The character tab. It asks before the first replacement, and before any that loses more than it gains. */
export class FormationChaView extends CharacterPanel {
  /**
   * Falls on a confirmed replacement or when the tab is hidden, and never rises again for this
   * instance.
   */
  #isFirst = true;

  constructor() {
    super();
    this.onTap(this.Tshi, () => ExplainPopup.Show("formation_chaInfo"));
    this.subscribe("display", () => advanceTutorialAt(TutorialStep.CharacterOpenTab));
    this.subscribe("undisplay", () => (this.#isFirst = false));
  }

  protected override wash(): void {
    advanceTutorialAt(TutorialStep.CharacterChange);
    super.wash();
  }

  protected override replace(pid: number): void {
    // Equal sums pass: 120 against 120 replaces at once, 119 against 120 asks.
    if (!this.#isFirst && worth(this.washed) >= worth(this.Data?.heroValue?.cha)) {
      super.replace(pid);
      return;
    }
    CustomAlert.Show(text("formation_sxts"), {
      title: text("formation_tsyu"),
      ask: true,
      yes: text("trialTower_qd"),
      no: text("trialTower_qx"),
      onClose: (yes) => {
        // A refusal leaves the flag as it was, so a first replacement asks again next time.
        if (!yes) return;
        this.#isFirst = false;
        super.replace(pid);
      },
    });
  }
}
