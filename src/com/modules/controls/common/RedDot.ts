import { GameConfig } from "@com/config/GameConfig.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Image } from "@engine";

/** A red dot that shows while one of its slots is set: `{ "is": "RedDot", "slotNames": "Mail,DailyTasks" }`. */
export class RedDot extends Image {
  #slots: readonly number[] = [];

  constructor() {
    super(GameConfig.getImagePath("Common", "red_dot"));
    this.touch = "none";
    this.watch(GlobalModel.instance, "TypeRedDisplay", this.#update);
  }

  /** Names of `RedSlot`, joined by ",". */
  set slotNames(names: string) {
    this.slots = names.split(",").map((name) => {
      if (!(name in RedSlot)) throw new Error(`There is no red dot "${name}".`);
      return RedSlot[name as keyof typeof RedSlot];
    });
  }

  /** The watched indexes of `ext_icon`; one above 0 is enough. */
  get slots(): readonly number[] {
    return this.#slots;
  }
  set slots(slots: readonly number[]) {
    this.#slots = slots;
    this.#update();
  }

  #update(): void {
    this.visible = this.#slots.some(showsDot);
  }
}
