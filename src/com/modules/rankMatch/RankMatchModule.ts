import { Module } from "@com/base/Module.ts";
import { RankMatchController } from "./RankMatchController.ts";
import { RankMatchModel } from "./RankMatchModel.ts";
import { RankMatchView } from "./RankMatchView.ts";

/** The mode in which the server pairs queued players, whose wins raise their level for the season. */
export class RankMatchModule extends Module {
  readonly model = new RankMatchModel();
  readonly view = new RankMatchView();
  override readonly controller = new RankMatchController();
}
