import type { Speaker } from "@com/data/conversations.ts";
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

/** The newest lines of one panel, oldest first. */
export class ChatLog {
  lines: ChatLine[] = [];
  #history = new Set<ChatLine>();

  add(line: ChatLine): void {
    this.lines.push(line);
    if (this.lines.length > KEPT) this.lines.shift();
  }

  addEarlier(lines: ChatLine[]): void {
    this.lines = [...lines, ...this.lines].slice(-KEPT);
  }

  /** The server's history replaces the one before it, and those pushed lines that it repeats. */
  setHistory(history: ChatLine[]): void {
    const repeats = (line: ChatLine) =>
      line.type === LineType.Text &&
      history.some((it) => it.speaker.id === line.speaker.id && it.message === line.message);
    this.lines = this.lines.filter((line) => !this.#history.has(line) && !repeats(line));
    this.#history = new Set(history);
    this.addEarlier(history);
  }

  clear(): void {
    this.lines = [];
    this.#history.clear();
  }
}
