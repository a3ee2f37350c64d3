import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { FitnessCellUI } from "@generated/ui/fitness/FitnessCellUI.ts";

/** By the attribute ids of training, which are not those of heroes. */
export const captions: Record<number, TextKey> = { 1: "fitness_sm", 2: "fitness_gj", 6: "fitness_wf", 7: "fitness_tf" };

/** One level on the strip of training: trained, next or still ahead. */
export class FitnessCell extends FitnessCellUI {
  show(level: number, next: number): void {
    const row = DataManager.getJsonItem("JsonFitness", level);
    this.visible = Boolean(row);
    if (!row) return;
    const [id, amount] = readNumbers(row.fate_supply);
    const trainedOrAhead = level < next ? 2 : 1;
    this.Ground.skin = GameConfig.getImagePath("Common", `item_bg_${level === next ? 6 : trainedOrAhead}`);
    // Camp and step.
    this.Name.text = row.name.replace("·", "\n");
    this.Bonus.text = captions[id] ? `${text(captions[id])}+${StringHelper.formatNumber(amount)}` : "";
  }
}
