import type { Label, View } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

// biome-ignore lint/suspicious/noExplicitAny: TypeScript asks this of the base of a mixin.
type TextCell = new (...args: any[]) => View<ResourceValue | null> & { Name: Label };

/** A text cell that opens something for its entry; the name is underlined as long as it does. */
export function linkCell<Base extends TextCell>(base: Base, open: (entry: ResourceValue | null) => void) {
  return class extends base {
    // biome-ignore lint/suspicious/noExplicitAny: as above.
    constructor(...args: any[]) {
      super(...args);
      this.onTap(this, this.onClickItem);
    }

    get IsShow(): boolean {
      return this.Name.underline;
    }
    set IsShow(value: boolean) {
      this.Name.underline = value;
    }

    onClickItem(): void {
      if (this.IsShow) open(this.Data);
    }
  };
}
