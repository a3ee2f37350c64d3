/*
 * Three entries that each start the game and then bring up one shared loading display through its
 * instance.
 */
import { LoadAlertNew } from "@com/modules/controls/loading/LoadAlertNew.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { LoadServiceBar } from "@com/modules/controls/loading/LoadServiceBar.ts";
import { loader } from "@engine";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default [
  {
    name: "LoadingScreen",
    async show(stage) {
      await startGame();
      // Awaited before the screen is added, so that the atlas is already loaded when it appears.
      await loader.load("res/atlas/images/Load.atlas");
      const screen = stage.addChild(LoadAlertNew.instance);
      screen.greet();
      screen.setProgress(62);
      // Left unawaited on purpose of the display: show finishes while the question stays open.
      void screen.askForRetry("res/atlas/images/Hangup.atlas");
    },
  },
  {
    name: "LoadingOverlays",
    async show() {
      await startGame();
      LoadBar1.instance.Show();
    },
  },
  {
    name: "BusyMark",
    async show() {
      await startGame();
      LoadServiceBar.instance.Show(false);
    },
  },
] satisfies Entry[];
