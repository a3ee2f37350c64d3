import { isTutorialPending } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { Owner } from "@engine";

const RETRY = 1000;
const owner = new Owner();

/** Shows the result of a championship wherever the player is, once no battle or guide would be covered by it. */
export function watchChampionships(): void {
  owner.listen(GlobalModel.instance, "championshipSettled", showResult);
}

function showResult(rank: number, matches: number, wins: number): void {
  if (GlobalModel.instance.isBattle || isTutorialPending()) owner.after(RETRY, () => showResult(rank, matches, wins));
  else void openPopup("ChampionGameRewPopup", rank, matches, wins);
}
