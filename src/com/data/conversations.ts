import { storage } from "@engine";
import { DataManager } from "./DataManager.ts";

/** Who wrote a chat line. */
export interface Speaker {
  id: number;
  nickname: string;
  fashionId: number;
  level: number;
  battleNum: number;
  vip: number;
}

export interface StoredLine {
  message: string;
  speaker: Speaker;
  /** Tells the run of the game in which it arrived. */
  run: number;
}

const KEPT = 30;

const keyOf = (partnerId: number): string => `chat_${partnerId}_${DataManager.userValue.id}`;

function isLine(value: Partial<StoredLine> | null): value is StoredLine {
  if (typeof value?.message !== "string" || !value.speaker) return false;
  const { id, nickname, fashionId, level, vip } = value.speaker;
  return typeof nickname === "string" && [id, fashionId, level, vip].every(Number.isInteger);
}

/** The private lines that this device keeps of a conversation, oldest first. What is damaged is left out. */
export function readConversation(partnerId: number): StoredLine[] {
  try {
    const lines: unknown = JSON.parse(storage.get(keyOf(partnerId)) ?? "[]");
    return Array.isArray(lines) ? lines.filter(isLine).slice(-KEPT) : [];
  } catch {
    return [];
  }
}

export function storeInConversation(partnerId: number, line: StoredLine): void {
  storage.set(keyOf(partnerId), JSON.stringify([...readConversation(partnerId), line].slice(-KEPT)));
}

export function forgetConversation(partnerId: number): void {
  storage.remove(keyOf(partnerId));
}
