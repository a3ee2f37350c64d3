import { GrowthRowUI } from "@generated/ui/formation/develop/GrowthRowUI.ts";

/** The growth items allotted to one attribute; each adds a tenth of a percent. */
export class GrowthRow extends GrowthRowUI<unknown, { wanted: [count: number] }> {
  #count = 0;

  constructor() {
    super();
    this.onTap(this.BtnAdd, () => this.dispatchEvent("wanted", this.#count + 1));
    this.onTap(this.BtnReduce, () => this.dispatchEvent("wanted", this.#count - 1));
    this.Slider.changeHandler = (value) => this.dispatchEvent("wanted", value);
  }

  get count(): number {
    return this.#count;
  }
  set count(count: number) {
    this.#count = count;
    this.Slider.value = count;
    this.AddNum.text = `+${count / 10}%`;
  }
}
