/*
 * Feeds a ChatLog two overlapping histories with pushed lines between them, one letter for each
 * line, and checks that nothing is doubled or out of order.
 */
import { expect, test } from "vitest";
import { type ChatLine, ChatLog, LineType } from "./ChatLog.ts";

/** Upper-case letters are announcements, which no history repeats. */
const linesOf = (letters: string): ChatLine[] =>
  [...letters].map((message) => ({
    message,
    speaker: { id: 1, nickname: "", fashionId: 0, level: 1, battleNum: 1, vip: 0 },
    type: message < "a" ? LineType.Announcement : LineType.Text,
  }));

test.each([
  ["what was missed comes last", "abc", "dN", "efgh", "abcdNefgh"],
  ["lines that both have stay where they are", "abc", "dNe", "cdefg", "abcdNefg"],
  ["nothing was missed", "abc", "dN", "bcd", "abcdN"],
])("after a reconnection the lines stand oldest first: %s", (_, first, pushed, second, expected) => {
  const log = new ChatLog();
  // For "abc" the log holds N and c before any history. The result must begin with "abcN": c
  // appears once, and the announcement follows the history.
  for (const line of linesOf(`N${first.at(-1)}`)) log.add(line);
  log.setHistory(linesOf(first));
  for (const line of linesOf(pushed)) log.add(line);
  log.setHistory(linesOf(second));
  expect(log.lines.map((it) => it.message).join("")).toBe(expected.replace(first, `${first}N`));
});
