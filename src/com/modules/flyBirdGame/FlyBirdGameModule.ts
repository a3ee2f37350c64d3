import { Module } from "@com/base/Module.ts";
import { FlyBirdGameView } from "./FlyBirdGameView.ts";

/** A tap-to-fly game that runs on the device alone and brings no reward. */
export class FlyBirdGameModule extends Module {
  readonly model = null;
  readonly view = new FlyBirdGameView();
}
