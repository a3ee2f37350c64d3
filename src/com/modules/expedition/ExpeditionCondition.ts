import { ExpeditionConditionUI } from "@generated/ui/expedition/ExpeditionConditionUI.ts";

/** One thing that a task asks of its heroes, ticked once they have it. */
export class ExpeditionCondition extends ExpeditionConditionUI {
  show(words: string, isMet: boolean): void {
    this.Words.text = words;
    this.Words.color = isMet ? "#8fe968" : "#ff8a78";
    this.Tick.selected = isMet;
  }
}
