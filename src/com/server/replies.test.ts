import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { hooks } from "@com/config/hooks.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { ActionResultCheck } from "./ActionResultCheck.ts";
import type { HttpFields, HttpReply } from "./Http.ts";
import { HttpService } from "./HttpService.ts";

const asked: string[] = [];
let server: Server;
beforeAll(async () => {
  server = createServer(async (request, response) => {
    let body = "";
    for await (const part of request) body += part;
    asked.push(`${request.url?.replace(/\?$/, "")} ${body}`);
    // Later requests would overtake the first, if they were sent at once.
    if (request.url?.startsWith("/slow")) await new Promise((done) => setTimeout(done, 50));
    const bodies: Record<string, string> = { refused: '{"s":3}', nonsense: "error" };
    const [, path] = /(\w+)/.exec(request.url!)!;
    if (path === "broken") response.destroy();
    else response.end(bodies[path] ?? '{"s":"0","result":1}');
  });
  await new Promise<void>((ready) => server.listen(0, "127.0.0.1", ready));
});
afterAll(() => server.close());

function ask(path: string, fields: HttpFields = {}, method: "get" | "post" = "get"): Promise<HttpReply> {
  const address = () => `http://127.0.0.1:${(server.address() as AddressInfo).port}/${path}`;
  return HttpService.ask({ type: `do_${path}`, address, method }, fields);
}

test("web requests go one after another, and every caller learns what became of his", async () => {
  const fields = { name: "a&b=c %+", empty: null, reqtype: 1 };
  const form = "name=a%26b%3Dc+%25%2B&empty=&reqtype=1";
  const replies = [ask("slow", fields), ask("broken"), ask("refused"), ask("nonsense"), ask("last", fields, "post")];
  const accepted = { s: "0", result: 1 };
  expect(await Promise.all(replies)).toEqual([accepted, "do_broken", "error", "do_nonsense", accepted]);
  expect(asked).toEqual([`/slow?${form} `, "/broken ", "/refused ", "/nonsense ", `/last ${form}`]);
});

const texts: Record<string, string> = { "17_2_3": "次数不足", "27_1_9": "等待{0}秒，还剩{1}次{2}", "52_1": "背包已满" };
beforeEach(() => {
  const language = (key: string) => texts[key] ?? null;
  Object.assign(hooks, { language, notice: vi.fn(), shortage: vi.fn(), alert: vi.fn() });
});

test.each([
  ["17_2_3", "次数不足"],
  ["27_1_9_30#5", "等待30秒，还剩5次{2}"],
  ["27_1_9_30_5", "等待30秒，还剩{1}次{2}"],
  ["52_1", "背包已满"],
  ["1_2_3_x", "1_2_3_x"],
  ["只有文字", "只有文字"],
])("the code %s reads %s", (code, text) => {
  expect(ActionResultCheck.PrintMsg(code)).toBe(text);
});

test("a refusal tells the player why, a success only when asked to", () => {
  const result = (success: boolean, msg: string) => new ActionResult({ status: 1, result: success, msg });
  expect(ActionResultCheck.Check(result(true, "17_2_3"))).toBe(true);
  expect(ActionResultCheck.Check(result(false, "17_2_3"), false, false)).toBe(false);
  expect(hooks.notice).not.toHaveBeenCalled();
  expect(ActionResultCheck.Check(result(true, "52_1"), true)).toBe(true);
  expect(ActionResultCheck.Check({ result: 0, message: "17_2_3" })).toBe(false);
  expect(vi.mocked(hooks.notice).mock.calls).toEqual([["背包已满"], ["次数不足"]]);
  // Some codes have a dialog of their own, and a missing answer is not a success.
  for (const code of ["9_99902", "9_99903", "1_2"]) expect(ActionResultCheck.Check(result(false, code))).toBe(false);
  expect(vi.mocked(hooks.shortage).mock.calls).toEqual([["gold"], ["heroSoul"]]);
  expect(hooks.alert).toHaveBeenCalledOnce();
  expect(ActionResultCheck.Check(null)).toBe(false);
  expect(ActionResultCheck.CheckHttp("http_do_login")).toBe(false);
  expect(hooks.notice).toHaveBeenCalledTimes(3);
});
