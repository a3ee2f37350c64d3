import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { FamilyLogDescValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionRecordingPopupUI } from "@generated/ui/unionJoin/UnionRecordingPopupUI.ts";
import { UnionRecordingRenderUI } from "@generated/ui/unionJoin/UnionRecordingRenderUI.ts";
import type { UnionJoinModel } from "../UnionJoinModel.ts";

const ALL = 0;

/** The server writes the entries as markup. */
const lineOf = ({ logTime, content }: FamilyLogDescValue): string =>
  `<font color="#fdf88d">${StringHelper.formatTime10(logTime)}</font>&nbsp;&nbsp;${content ?? ""}`;

/** One day of the log, as high as its entries. */
class UnionRecordingRender extends UnionRecordingRenderUI {
  constructor(day: number, entries: readonly FamilyLogDescValue[]) {
    super();
    this.Time.text = StringHelper.formatTime9(day);
    this.IsText.text = entries.map(lineOf).join("<br><br>");
    this.height = this.IsText.height + 70;
  }
}

/** The hall's page with the guild's log, which can be narrowed to one kind of entry. */
export class UnionRecordingPopup extends UnionRecordingPopupUI {
  declare readonly model: UnionJoinModel;
  readonly #filters = new Map([
    [4, this.UnionBattle],
    [5, this.UnionDonate],
    [6, this.UnionCopy],
  ]);
  #days: UnionRecordingRender[] = [];

  override initialize(): void {
    for (const [type, box] of this.#filters) this.onTap(box, () => this.#show(box.selected ? type : ALL));
    this.watch(GlobalModel.instance, "outdated", () => this.model.doFamilyLog());
    this.listen(this.model, "unionLogEvent", () => this.#show(ALL));
  }

  #show(filter: number): void {
    this.Waiting.visible = false;
    for (const [type, box] of this.#filters) box.selected = type === filter;
    for (const block of this.#days) block.destroy();
    let y = 0;
    this.#days = (this.model.familyLog?.values ?? [])
      .filter(({ logs }) => logs.length > 0)
      .map(({ day, logs }) => {
        const entries = logs.filter((it) => filter === ALL || it.type === filter);
        const block = this.isPanel.addChild(new UnionRecordingRender(day, entries));
        block.y = y;
        y += block.height;
        return block;
      });
    this.Desc.visible = this.#days.length === 0;
    this.isPanel.refresh();
    this.isPanel.scrollToStart();
  }
}
