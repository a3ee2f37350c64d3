// Opening a picker over a full bag, beside opening it over a few things.

import { DataManager } from "@com/data/DataManager.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { type Dialog, stage, ticker } from "@engine";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { type Figure, race } from "@test/measure.ts";
import { boot } from "../../../../gallery/boot.ts";
import { startGame } from "../../../../gallery/game.ts";
import { EquipSelectPopup } from "./EquipSelectPopup.ts";
import { HeroSelectPopup } from "./HeroSelectPopup.ts";

const OPENINGS = 10;

/** Numbers from 1 to `most` in no order, the same in every run. */
const scattered = (i: number, most: number): number => 1 + ((i * 7919) % most);

function hero(_: unknown, i: number): HeroInfo {
  const kinds = DataManager.getRows("JsonHero");
  const { id, hero_quality: quality, hero_star: qualifications } = kinds[scattered(i, kinds.length) - 1]!;
  const heroValue = new HeroValue({ pid: i + 1, id, quality, qualifications, level: scattered(i, 60) });
  heroValue.hp = BigInt(scattered(i, 90_000));
  return new HeroInfo({ state: 8, heroValue });
}

function equip(_: unknown, i: number): EquipValue {
  const kinds = DataManager.getRows("JsonItemArm");
  const equipId = kinds[scattered(i, kinds.length) - 1]!.id;
  return new EquipValue({ pid: i + 1, equipId, level: scattered(i, 100), attack: 100, isBind: 1 });
}

/** Opens a picker, draws its first frame, and takes it away. */
function open(show: () => Dialog | null): void {
  for (let i = 0; i < OPENINGS; i++) {
    const picker = show()!;
    ticker.step(16);
    stage.render();
    CustomPopUpManager.removeDialog(picker, true, false);
  }
}

function openingHeroes(length: number): () => void {
  const heroes = Array.from({ length }, hero);
  return () => {
    DataManager.Heros = heroes;
    open(() => HeroSelectPopup.Show({ filters: [4, 9, 12], onSelect: () => {} }));
  };
}

function openingEquips(length: number): () => void {
  const equips = Array.from({ length }, equip);
  return () => {
    DataManager.Equips = equips;
    open(() => EquipSelectPopup.Show({ filters: [1], onSelect: () => {} }));
  };
}

export async function run(): Promise<Figure[]> {
  await boot();
  await startGame();
  ticker.manual = true;
  ticker.draw = null;
  // Drawing pixels without a graphics card takes long, and tells nothing here.
  stage.renderer!.resize(8, 8);
  return [
    { name: "picker: open over 500 heroes, to 20", value: await race(openingHeroes(500), openingHeroes(20)), limit: 2 },
    {
      name: "picker: open over 1,000 pieces, to 20",
      value: await race(openingEquips(1000), openingEquips(20)),
      limit: 2,
    },
  ];
}
