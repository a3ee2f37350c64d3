import { PromotionPlayerInfo, ShowSessionInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { expect, test } from "vitest";
import { slotsOf } from "./bracket.ts";

const side = (characterId: number | null) => (characterId === null ? null : new PromotionPlayerInfo({ characterId }));
const match = (sessionNo: number, first: number | null, second: number | null, winId = 0) =>
  new ShowSessionInfo({ sessionNo, atkInfo: side(first), defInfo: side(second), winId });

test.each([
  ["an undecided match lights no line", 2, [match(1, 5, 0)], "0:5 1:0"],
  ["a match may lack a side", 2, [match(2, null, 6, 6)], "3:6*"],
  ["matches outside the bracket are skipped", 3, [match(0, 1, 2, 1), match(8, 1, 2, 1)], ""],
  ["those who go on follow their lines", 2, [match(6, 3, 4, 4), match(5, 1, 2, 1)], "8:1* 9:2 10:3 11:4* 12:1 13:4"],
  ["only the last match names the group's winner", 3, [match(5, 1, 2, 1)], "8:1* 9:2"],
  ["the final's winner takes the last slot", 3, [match(7, 1, 4, 4)], "12:1 13:4* 14:4"],
])("%s", (_, stage, matches, expected) => {
  const filled = slotsOf(matches, stage).flatMap(({ player, hasWon }, slot) =>
    player ? [`${slot}:${player.characterId}${hasWon ? "*" : ""}`] : [],
  );
  expect(filled.join(" ")).toBe(expected);
});
