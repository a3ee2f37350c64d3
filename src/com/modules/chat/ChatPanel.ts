import { Panel } from "@engine";
import type { ChatLine } from "./ChatLog.ts";
import { ChatMessageRenderer } from "./ChatMessageRenderer.ts";

/** Chat lines below each other, scrolled to the newest. A line keeps its cell as long as it is listed. */
export class ChatPanel extends Panel {
  readonly #cells = new Map<ChatLine, ChatMessageRenderer>();

  show(lines: readonly ChatLine[], namesOpenCards: boolean): void {
    const listed = new Set(lines);
    for (const [line, cell] of this.#cells) {
      if (listed.has(line)) continue;
      this.#cells.delete(line);
      cell.destroy();
    }
    let y = 0;
    for (const line of lines) {
      const cell = this.#cells.get(line) ?? this.addChild(new ChatMessageRenderer().show(line, namesOpenCards));
      this.#cells.set(line, cell);
      cell.y = y;
      y += cell.height;
    }
    this.scrollToEnd();
  }
}
