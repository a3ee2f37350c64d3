import { text } from "@com/component/helper/StringHelper.ts";
import { noteChange } from "@engine";
import { ChampionGameShowRenderUI } from "@generated/ui/championGame/ChampionGameShowRenderUI.ts";
import { DivisionPickerUI } from "@generated/ui/championGame/DivisionPickerUI.ts";

const DIVISIONS = 32;
const OPEN_HEIGHT = 412;
const FOLDING = 100;

class ChampionGameShowRender extends ChampionGameShowRenderUI<{ id: number; isMain: boolean; isPicked: boolean }> {
  override commitData(): void {
    this.Division.label = text("champion_division", this.Data.id);
    this.Division.selected = this.Data.isPicked;
    this.MainImg.visible = this.Data.isMain;
  }
}

/** Names a division, and unfolds the list of all. The player's own one has a star. */
export class DivisionPicker extends DivisionPickerUI<null, { picked: [division: number] }> {
  #isOpen = false;
  readonly #list = this.DaList.of(ChampionGameShowRender, {
    tap: ({ id }) => {
      this.#unfold(false);
      this.dispatchEvent("picked", id);
    },
  });

  constructor() {
    super();
    this.onTap(this.BtnList, () => {
      this.#unfold(!this.#isOpen);
      noteChange(this.BtnList);
    });
  }

  show(division: number, own: number): void {
    this.BtnList.label = text("champion_division", division);
    this.IsMain.visible = division === own;
    const ids = Array.from({ length: DIVISIONS }, (_, i) => i + 1);
    this.#list.array = ids.map((id) => ({ id, isMain: id === own, isPicked: id === division }));
  }

  #unfold(isOpen: boolean): void {
    this.#isOpen = isOpen;
    this.ListImg.visible = true;
    this.tween(this.ListImg, { height: isOpen ? OPEN_HEIGHT : 0 }, FOLDING, {
      complete: () => {
        this.ListImg.visible = this.#isOpen;
      },
    });
  }
}
