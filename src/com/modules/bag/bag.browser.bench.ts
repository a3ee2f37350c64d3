// The bag with 2,000 things, beside the bag with 100.

import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { stage, ticker } from "@engine";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { PushEquipResponse } from "@generated/proto/com/data/vo/push.ts";
import { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { type Figure, race } from "@test/measure.ts";
import { boot } from "../../../gallery/boot.ts";
import { startGame } from "../../../gallery/game.ts";
import { BagView } from "./BagView.ts";

const ROUNDS = 20;
const [EQUIPMENT, STONES] = [2, 5];

/** Numbers from 0 to below `most` in no order, the same in every run. */
const scattered = (i: number, most: number): number => (i * 7919) % most;

/** Returns what puts so many pieces and as many stones into the bag. */
function stocked(length: number): () => void {
  const [arms, runes] = [DataManager.getRows("JsonItemArm"), DataManager.getRows("JsonFuShi")];
  const own = (i: number) => ({ pid: i + 1, heroPid: 0, num: 1, level: 1 + scattered(i, 60) });
  const Equips = Array.from(
    { length },
    (_, i) => new EquipValue({ ...own(i), equipId: arms[scattered(i, arms.length)]!.id, isBind: 1 }),
  );
  const Stone = Array.from(
    { length },
    (_, i) => new StoneValue({ ...own(i), stoneId: runes[scattered(i, runes.length)]!.id }),
  );
  return () => Object.assign(DataManager, { Equips: [...Equips], Stone });
}

function frame(): void {
  ticker.step(16);
  stage.render();
}

export async function run(): Promise<Figure[]> {
  await boot();
  const view = (await startGame()).addChild(new BagView());
  ticker.manual = true;
  ticker.draw = null;
  // Drawing pixels without a graphics card takes long, and tells nothing here.
  stage.renderer!.resize(8, 8);

  const changeTab = (i: number): void => view.onSelectTab(i % 2 ? EQUIPMENT : STONES);
  const best = DataManager.getRows("JsonItemArm").at(-1)!.id;
  /** A piece that sorts first comes and goes, so that every cell changes. */
  const takePush = (i: number): void => {
    const piece = new EquipValue({ pid: 9999, equipId: best, heroPid: 0, level: 99, isBind: 1, num: (i + 1) % 2 });
    GlobalModel.instance.pushEquipCallBack(new PushEquipResponse({ equipList: [piece] }));
  };
  const repeated = (act: (i: number) => void, length: number) => {
    const stock = stocked(length);
    return () => {
      stock();
      for (let i = 0; i < ROUNDS; i++) {
        act(i);
        frame();
      }
    };
  };
  const ratio = (act: (i: number) => void) => race(repeated(act, 2000), repeated(act, 100));
  return [
    { name: "bag: change the tab over 2,000 things, to 100", value: await ratio(changeTab), limit: 2 },
    { name: "bag: take a push over 2,000 things, to 100", value: await ratio(takePush), limit: 2 },
  ];
}
