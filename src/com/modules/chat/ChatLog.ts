import type { Speaker } from "@com/data/conversations.ts";
import { shorten } from "@engine";
import type { RoleValue } from "@generated/proto/com/data/vo.ts";

export const Channel = { World: 1, Private: 2, Guild: 5 } as const;
export type Channel = (typeof Channel)[keyof typeof Channel];

export const LineType = { Text: 1, Recruiting: 4, Rally: 5, Announcement: 7 } as const;

export interface ChatLine {
  message: string;
  speaker: Speaker;
  type: number;
  /** The guild that recruits. */
  guildId?: number;
}

export function speakerOf(role: RoleValue | null): Speaker {
  const { id = 0, nickname, fashionId = 0, level = 0, battleNum = 0, vip = 0 } = role ?? {};
  return { id, nickname: nickname ?? "", fashionId, level, battleNum: Number(battleNum), vip };
}

const KEPT = 60;
/** Twice what can be written here. Another player's client may be a changed one. */
const LONGEST_LINE = 200;

/** What players have written. The server's own lines are kept whole. */
export const messageOf = (written: string | null | undefined): string => shorten(written ?? "", LONGEST_LINE);

/** The newest lines of one panel, oldest first. */
export class ChatLog {
  lines: ChatLine[] = [];
  #hasHistory = false;

  add(line: ChatLine): void {
    this.lines.push(line);
    if (this.lines.length > KEPT) this.lines.shift();
  }

  addEarlier(lines: ChatLine[]): void {
    this.lines = [...lines, ...this.lines].slice(-KEPT);
  }

  /**
   * The server's history replaces what it repeats. Pushed lines bear no time: the first history is older than those that
   * it lacks; a later one, after a reconnection, is newer.
   */
  setHistory(history: ChatLine[]): void {
    const isText = ({ type }: ChatLine) => type === LineType.Text;
    const isSame = (a: ChatLine, b: ChatLine) => a.speaker.id === b.speaker.id && a.message === b.message;
    let next = this.#hasHistory ? 0 : history.length;
    const merged = history.slice(0, next);
    for (const line of this.lines) {
      if (!isText(line) || !history.some((it) => isSame(it, line))) merged.push(line);
      const place = isText(line) ? history.findIndex((it, index) => index >= next && isSame(it, line)) : -1;
      if (place < 0) continue;
      merged.push(...history.slice(next, place + 1));
      next = place + 1;
    }
    this.lines = [...merged, ...history.slice(next)].slice(-KEPT);
    this.#hasHistory = true;
  }

  clear(): void {
    this.lines = [];
    this.#hasHistory = false;
  }
}
