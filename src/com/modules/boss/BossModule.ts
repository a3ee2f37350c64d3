import { Module } from "@com/base/Module.ts";
import { BossModel } from "./BossModel.ts";
import { BossView } from "./BossView.ts";

/** The world boss, whom all players attack together while he is there. */
export class BossModule extends Module {
  readonly model = new BossModel();
  readonly view = new BossView();
}
