import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { FreshPages } from "@com/modules/controls/common/FreshPages.ts";
import { UnionEnvelopePopupUI } from "@generated/ui/unionJoin/UnionEnvelopePopupUI.ts";
import { UnionEnvelopeChi } from "./UnionEnvelopeChi.ts";
import { UnionEnvelopeGrab } from "./UnionEnvelopeGrab.ts";
import { UnionEnvelopeRank } from "./UnionEnvelopeRank.ts";

const tabs = [UnionEnvelopeChi, UnionEnvelopeGrab, UnionEnvelopeRank];

/** The hall's page for red envelopes: sending, grabbing and the ranking of senders. */
export class UnionEnvelopePopup extends UnionEnvelopePopupUI {
  readonly #pages = new FreshPages(this.AddChi);

  override initialize(): void {
    this.BtnTab.selectHandler = (index) => {
      const Page = tabs[index];
      this.#pages.show(Page ? new Page() : null, this.model);
    };
    this.BtnTab.selectedIndex = 0;
    this.after(0, () => ControlsHelper.startListAnimationTab(this.BtnTab.options, 0));
  }
}
