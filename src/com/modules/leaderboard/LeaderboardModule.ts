import { Module, type OpenOptions } from "@com/base/Module.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { LeaderboardModel } from "./LeaderboardModel.ts";
import { LeaderboardView } from "./LeaderboardView.ts";

/** The rankings of all players. To open another board than the first, set `GlobalModel.isModelType` to its id. */
export class LeaderboardModule extends Module {
  readonly model = new LeaderboardModel();
  readonly view = new LeaderboardView();
  override readonly opens: OpenOptions = { as: "popup", layer: LayerManager.modal };
}
