// The training of the whole account, whose levels are the rows of `JsonFitness`.
import { DataManager } from "./DataManager.ts";

export const TOP_TRAINING = 627;

/** What the next level costs and brings; null at the top. */
export const nextTraining = (level = DataManager.userValue.fate_lv) =>
  level < TOP_TRAINING ? DataManager.getJsonItem("JsonFitness", level + 1) : null;
