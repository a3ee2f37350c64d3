import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { TypedText } from "@com/modules/controls/common/TypedText.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { PlotPopupUI } from "@generated/ui/controls/progress/PlotPopupUI.ts";
import { TargetPopup } from "./TargetPopup.ts";

/** A story's id; or [1, identity] or [2, officer rank], after which the ceremony of the player's rank follows. */
export type Story = number | readonly [type: number, value: number];

const IDENTITY = 1;
const identities = ["create_general", "create_ambitiousperson", "create_adviser", "create_hero"] as const;

function textOf(story: Story): string {
  if (typeof story === "number") return DataManager.getJsonItem("JsonPlot", story)?.info ?? "";
  const [type, value] = story;
  if (type !== IDENTITY) return textOf(value);
  const identity = identities[value - 1];
  return text("create_selecttips", identity ? text(identity) : "");
}

/** A story that fills the screen, typed letter by letter. */
export class PlotPopup extends popup("PlotPopup", PlotPopupUI, { effect: false }) {
  readonly #typed = new TypedText(this.Content);
  #pages: string[] = [];
  #follows: (() => unknown) | undefined;

  constructor() {
    super();
    this.zOrder = 99;
    this.onTap([this.Close, this.BoxPanel], this.onClickEnd);
  }

  /** `onClosed` follows a story that is named by its id. */
  onShow(story: Story, onClosed?: () => unknown): void {
    const content = textOf(story);
    const isRank = typeof story !== "number";
    this.#follows = isRank ? () => TargetPopup.Show(DataManager.officerLevel || 1) : onClosed;
    this.#pages = content ? content.split("#") : [];
    this.onNext();
  }

  onClickEnd(): void {
    if (this.#typed.isFinished) this.onNext();
    else this.#typed.finish();
  }

  onNext(): void {
    const page = this.#pages.shift();
    if (page === undefined) this.close();
    else this.#typed.type(page);
    this.BoxPanel.scrollToStart();
  }

  override close(): void {
    const follows = this.#follows;
    this.#follows = undefined;
    GlobalConst.PlotId = 0;
    super.close();
    follows?.();
  }
}
