import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { mail } from "@com/server/operations/index.ts";
import type { MailValue } from "@generated/proto/com/modules/mail/data/vo.ts";
import type * as post from "@practice/areas/mail.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test, vi } from "vitest";
import { expiryText } from "./mailRules.ts";

// A visit to the mailbox: one step builds on the other.

const server = () => game.player.area<typeof post>("mail");
const row = (body: string) => ["MailList", { row: (it: MailValue) => it.text === body }] as const;
const listed = async () => ((await game.screen("Mail")).MailList.array as readonly MailValue[]).map((it) => it.text);
const lists = (...bodies: string[]) => game.until(async () => `${await listed()}` === `${bodies}`, `for ${bodies}`);
const dot = () => DataManager.userValue.ext_icon[RedSlot.Mail];
const gold = () => game.player.countOf(9, 99902);

beforeAll(() => game.enter({ record: { level: 12 } }));

test("the red dot outlasts a reconnection, and the home's button leads to the mail tab", async () => {
  await server().deliver("甲", "9,99902,50");
  await game.until(() => dot() === 1);
  await game.cut();
  await game.settle();
  expect(dot()).toBe(1);
  await game.tap("邮箱");
  await lists("甲");
  await game.sees("TabList/Tab1/Red");
});

test("a mail is claimed once, sinks below the others, and can then be deleted", async () => {
  await server().deliver("乙");
  await lists("甲", "乙");
  await game.tap("AllDelete");
  await game.sees(text("mail_haveuncollected"));
  const before = await gold();
  await game.tap([...row("甲"), "Receive"], { times: 2 });
  await game.dismiss("RewardPopup");
  expect([await gold(), dot(), game.sent(mail.mailalldelete)]).toEqual([before + 50, 0, 0]);
  await lists("乙", "甲");
  await game.gone("TabList/Tab1/Red");
  await game.tap("AllReward");
  await game.sees(text("mail_notcollect"));
  await game.tap([...row("甲"), "Delete"]);
  await lists("乙");
});

test("a full bag is told before a claim, and what claiming all left behind is not deleted", async () => {
  await server().deliver("丙", `7,${DataManager.getRows("JsonHero")[0]!.id},1`);
  await server().deliver("丁", "9,99902,20");
  DataManager.HeroMaxNum = DataManager.Heros!.length;
  await game.tap([...row("丙"), "Receive"]);
  await game.sees(text("mail_herobaglimit"));
  expect(game.sent(mail.mailreward)).toBe(1);

  await server().withhold("丙");
  await game.tap("AllReward");
  await game.dismiss("RewardPopup");
  await lists("丙", "乙", "丁");
  await game.tap("AllDelete");
  await game.sees(text("mail_haveuncollected"));

  await server().withhold(null);
  await game.tap("AllReward");
  await game.dismiss("RewardPopup");
  await game.tapTwice([...row("丁"), "Delete"]);
  await lists("乙", "丙");
  await game.tap("AllDelete");
  await game.sees(text("mail_nothing"));
  expect(dot()).toBe(0);
});

test("deleting all goes by no list that may be out of date", async () => {
  await server().deliver("己");
  await lists("己");
  const deletions = game.sent(mail.mailalldelete);
  await game.disturb({ kind: "refuse", on: "21-1" });
  await server().deliver("庚", "9,99902,20");
  await game.tap("AllDelete");
  await lists("庚", "己");
  expect(game.sent(mail.mailalldelete)).toBe(deletions);
});

test("a report replays its battle and closes the hub with the mailbox", async () => {
  const replay = vi.spyOn(ModuleManager.getModelByName("Battle")!, "doCheckBattleRecord").mockReturnValue();
  await server().deliver("戊", "", { type: 2, info: "key" });
  await game.sees([...row("戊"), "Delete"]);
  await game.tap([...row("戊"), "See"]);
  expect(replay.mock.calls).toEqual([["key"]]);
  await game.gone("MailList");
  await game.gone("HeiBox");
});

test.each([
  [-0.1, "剩余7天"],
  [144, "剩余1天"],
  [150, "剩余18小时"],
  [167.5, "即将过期"],
  [168.1, ""],
])("a mail that is %d hours old reads %j", (hours, expected) => {
  expect(expiryText(0, hours * 3_600_000)).toBe(expected);
});
