import { text } from "@com/component/helper/StringHelper.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { BreakdownYield } from "./BreakdownYield.ts";
import { type BreakdownKind, type BreakdownRow, requestBreakdown } from "./breakdownKinds.ts";

/** From this quality on, and before anything special, the player is asked again, and must wait before answering. */
const PRECIOUS = 6;
const WAIT_SECONDS = 3;

const stateOf = (rows: readonly BreakdownRow[]): string =>
  rows.map((it) => [it.pid, it.quality, it.level, it.extra]).join("|");

/** Confirms a breakdown: of the things that were previewed, as they were then, or not at all. */
export class BreakdownRewPopup extends popup("BreakdownRewPopup", BreakdownYield) {
  #kind!: BreakdownKind;
  #pids = "";
  #previewed = "";

  constructor() {
    super();
    this.onTap(this.BtnXj, this.#confirm);
  }

  onShow(list: readonly ResourceValue[], pids: string, title: string, description: string, kind: BreakdownKind): void {
    this.#kind = kind;
    this.#pids = pids;
    this.#previewed = stateOf(this.#freeRows());
    this.BtnXj.label = text(kind.texts.action);
    this.fill(list, title, description);
  }

  #freeRows(): BreakdownRow[] {
    const free = this.#kind.rows().filter((it) => !it.locked);
    return readNumbers(this.#pids).flatMap((pid) => free.find((it) => it.pid === pid) ?? []);
  }

  #confirm(): void {
    if (this.#freeRows().every((it) => it.quality < PRECIOUS && it.extra === 0)) {
      this.#send();
      return;
    }
    const { warning, warningTitle } = this.#kind.texts;
    CustomAlert.Show(text(warning), {
      title: text(warningTitle),
      ask: true,
      yes: text("breakdown_bqd"),
      no: text("breakdown_bqx"),
      wait: WAIT_SECONDS,
      onClose: (yes) => yes && this.isOpen && this.#send(),
    });
  }

  #send(): void {
    const rows = this.#freeRows();
    const isUnchanged = rows.length === readNumbers(this.#pids).length && stateOf(rows) === this.#previewed;
    if (isUnchanged) requestBreakdown(this.#kind, this.#pids, 1);
    else LabelAlert.Show(text("picker_gone"));
    this.close();
  }
}
