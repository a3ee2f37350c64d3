import { Module } from "@com/base/Module.ts";
import { CompetitionModel } from "./CompetitionModel.ts";
import { CompetitionView } from "./CompetitionView.ts";

/** The seven-day competition: one contest a day, with rewards by place. The client only shows it. */
export class CompetitionModule extends Module {
  readonly model = new CompetitionModel();
  readonly view = new CompetitionView();
}
