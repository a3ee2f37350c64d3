import { text } from "@com/component/helper/StringHelper.ts";
import type { NoticeRecord } from "@com/data/stores/session.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { clamp } from "@com/utils/Mathf.ts";
import type { Node } from "@engine";
import { AnnouncementPopupUI } from "@generated/ui/controls/alerts/AnnouncementPopupUI.ts";

/** Whether a notice announces server maintenance. */
export function isMaintenance(notice: NoticeRecord | null): boolean {
  const mark = String(notice?.reward ?? "").split("#")[1];
  return mark !== undefined && Number.parseInt(mark, 10) !== 0;
}

/** The announcement board. */
export class AnnouncementPopup extends popup("AnnouncementPopup", AnnouncementPopupUI<NoticeRecord>, { keep: true }) {
  onShow(notice: NoticeRecord, layer?: Node | null): void {
    if (layer) this.layer = layer;
    this.Data = notice;
  }

  override commitData(): void {
    const notice = this.Data;
    this.Title.text = text(isMaintenance(notice) ? "common_tfwhz" : "common_yxgg");
    // The mark alone closes a server.
    this.Te.text = notice.content || text("common_repairs");
    // A short notice leaves the screen behind it visible; a long one scrolls.
    this.Board.height = clamp(this.Te.textHeight + 160, 400, 740);
    this.BoxPanel.refresh();
    this.BoxPanel.scrollToStart();
  }
}
