import { Model } from "@com/base/Model.ts";
import { hooks } from "@com/config/hooks.ts";
import { ticker } from "@engine";
import { DirectUseRequest, DirectUseResponse } from "@generated/proto/com/data/vo/direct.ts";
import { ActionResult, ResourceValue } from "@generated/proto/com/data/vo.ts";
import { AccountValue, loginToServerRequest } from "@generated/proto/com/modules/login/data/vo.ts";
import { type Practice, startPractice } from "@practice/index.ts";
import { libertiesOf } from "@practice/liberties.ts";
import { handleSession } from "@practice/operations.ts";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { connectionState } from "./ConnectionState.ts";
import { readFrame, writeFrame } from "./frame.ts";
import { login } from "./operations/login.ts";
import { operation, push } from "./operations/operation.ts";
import { SocketConnection } from "./SocketConnection.ts";

const echo = operation(7001, 1, DirectUseRequest, DirectUseResponse);
/** The same address with another reply, as two features have it. */
const twin = operation(7001, 1, DirectUseRequest, ActionResult);
const gift = push(7001, 3, DirectUseResponse);

handleSession(echo, (session, { pid }) => {
  const values = [new ResourceValue({ id: pid })];
  if (pid === 0) session.push(gift, new DirectUseResponse({ actionResult: new ActionResult(), values }));
  return { values };
});

const connection = SocketConnection.instance;
const closed = () => new Promise<void>((done) => connection.subscribe("close", () => done()));

let practice: Practice;
/** What follows from a lost connection is no matter of the transport. */
const lost = vi.spyOn(connectionState, "lost").mockReturnValue();
beforeEach(async () => {
  practice = await startPractice();
  // Faults hit the next answers, so requests must be answered in their order.
  practice.world.take(libertiesOf(process.env).filter((it) => it !== "slowRequests"));
  hooks.busy = vi.fn();
  lost.mockClear();
  expect(await connection.connect("localhost", practice.ports.game)).toBe(true);
});
afterEach(async () => {
  ticker.manual = false;
  connection.disconnect();
  await practice.close();
});

/** Sends the echo request, and records its replies and failures. */
class Asker extends Model {
  readonly answers: [asked: number | undefined, answered: unknown][] = [];
  readonly failed: (number | undefined)[] = [];

  constructor(busy = true) {
    super();
    this.addService(echo, this.answer, { busy, failed: (request) => this.failed.push(request?.pid) });
    this.addService(gift, this.answer);
  }

  ask(...pids: number[]): void {
    for (const pid of pids) this.request(echo, new DirectUseRequest({ pid }));
  }

  answer(reply: DirectUseResponse, request: DirectUseRequest | null): void {
    this.answers.push([request?.pid, reply.values[0].id]);
  }
}

test("frames are laid out as the servers expect", () => {
  const frame = { dest: 17, cmd: 2, sn: 1, time: 5, body: Uint8Array.of(8, 1) };
  const bytes = writeFrame(frame);
  expect(Buffer.from(bytes).toString("hex")).toBe("4e252630090000000000000012000000010000000500000011000000020801");
  expect(readFrame(bytes)).toEqual(frame);
  // A frame without a body is valid; a truncated one is not; one longer than its declared length is.
  expect(readFrame(writeFrame({ ...frame, body: new Uint8Array() }))?.body).toHaveLength(0);
  expect(readFrame(bytes.subarray(0, 30))).toBeNull();
  expect(readFrame(bytes.subarray(0, 12))).toBeNull();
  expect(readFrame(Uint8Array.of(...bytes, 9))?.body).toEqual(Uint8Array.of(8, 1, 9));
});

test("thousands of replies find their requests in any order", async () => {
  const asker = new Asker();
  const other = new Asker();
  for (let i = 0; i < 4000; i++) practice.faults.plan({ kind: "delay", ms: Math.random() * 50 });
  const pids = Array.from({ length: 2000 }, (_, index) => index + 1);
  for (const pid of pids) {
    asker.ask(pid);
    other.ask(-pid);
  }
  await vi.waitFor(() => expect(asker.answers.length + other.answers.length).toBe(4000), 5000);
  const inOrder = pids.map((pid) => [pid, pid]);
  expect(asker.answers).not.toEqual(inOrder);
  expect(asker.answers.toSorted(([a], [b]) => a! - b!)).toEqual(inOrder);
  expect(other.answers.every(([asked, answered]) => asked === answered && asked! < 0)).toBe(true);
  for (const model of [asker, other]) model.destroy();
});

test("a request that equals the unanswered one before it is not sent, unless repeating is meant, nor a second payment", async () => {
  const asker = new Asker();
  asker.ask(1, 1, 2, 1, 1);
  const again = { ...echo, repeats: true };
  asker.addService(again, asker.answer);
  for (const pid of [3, 3]) asker.request(again, new DirectUseRequest({ pid }));
  const asked = () => asker.answers.map(([pid]) => pid);
  await vi.waitFor(() => expect(asked()).toEqual([1, 2, 1, 3, 3]));
  const payment = { ...echo, pays: ({ pid }: DirectUseRequest) => pid < 10 };
  asker.addService(payment, asker.answer);
  for (const pid of [4, 10, 5]) asker.request(payment, new DirectUseRequest({ pid }));
  asker.ask(1);
  await vi.waitFor(() => expect(asked()).toEqual([1, 2, 1, 3, 3, 4, 10, 1]));
  asker.destroy();
});

test("two features may share an address, and end apart", async () => {
  const asker = new Asker();
  const results: boolean[] = [];
  const neighbour = new (class extends Model {
    override initialize(): void {
      this.addService(twin, (reply) => results.push(reply instanceof ActionResult));
    }
  })();
  neighbour.initialize();
  neighbour.request(twin, new DirectUseRequest({ pid: 1 }));
  await vi.waitFor(() => expect(results).toEqual([true]));
  neighbour.destroy();
  asker.ask(0);
  // The push has no request, and may come before or after the reply.
  const [push, reply] = [
    [undefined, 0],
    [0, 0],
  ];
  await vi.waitFor(() => expect(asker.answers).toEqual(expect.arrayContaining([push, reply])));
  asker.destroy();
});

test("a damaged frame is lost alone, and its request is told so", async () => {
  const asker = new Asker();
  vi.spyOn(console, "error").mockImplementation(() => {});
  practice.faults.plan({ kind: "garble" }, { kind: "short" });
  asker.ask(1, 2, 3);
  await vi.waitFor(() => expect(asker.answers).toEqual([[3, 3]]));
  expect(asker.failed).toEqual([1]);
  expect(lost).not.toHaveBeenCalled();
  asker.destroy();
});

test("each open request has its own time limit, and a late answer still counts", async () => {
  const asker = new Asker();
  const quiet = new Asker(false);
  ticker.manual = true;
  practice.faults.plan({ kind: "lose" }, { kind: "lose" });
  quiet.ask(1);
  asker.ask(2);
  asker.ask(3);
  await vi.waitFor(() => expect(asker.answers).toEqual([[3, 3]]));
  ticker.step(600);
  expect(hooks.busy).toHaveBeenLastCalledWith(true);
  asker.ask(4);
  await vi.waitFor(() => expect(asker.answers).toHaveLength(2));
  // Another answer does not end the wait for the lost one.
  expect(hooks.busy).toHaveBeenCalledTimes(1);
  ticker.step(14_500);
  expect([quiet.failed, asker.failed]).toEqual([[1], [2]]);
  expect(hooks.busy).toHaveBeenLastCalledWith(false);
  expect(lost).toHaveBeenCalledTimes(1);
  // The connection lives on, and the same request can be sent again.
  quiet.ask(1);
  await vi.waitFor(() => expect(quiet.answers).toEqual([[1, 1]]));
  practice.faults.plan({ kind: "delay", ms: 100 });
  quiet.ask(5);
  ticker.step(15_000);
  expect(quiet.failed).toEqual([1, 5]);
  await vi.waitFor(() => expect(quiet.answers).toHaveLength(2));
  for (const model of [asker, quiet]) model.destroy();
});

test("an operation that stays silent costs one reconnection, and then only its own screen", async () => {
  const asker = new Asker();
  const other = new Asker();
  const isCovered = () => vi.mocked(hooks.busy).mock.lastCall?.[0] ?? false;
  ticker.manual = true;
  const lose = (count: number) => practice.faults.plan({ kind: "lose", times: count });
  /** Asks, and tells whether the player had to wait and whether the connection was given up. */
  const ask = (pid: number): [covered: boolean, ended: boolean] => {
    const before = lost.mock.calls.length;
    asker.ask(pid);
    ticker.step(600);
    const covered = isCovered();
    ticker.step(14_400);
    return [covered, lost.mock.calls.length > before];
  };
  lose(4);
  other.ask(1);
  expect(ask(1)).toEqual([true, true]);
  expect(ask(2)).toEqual([false, false]);
  // What was open with it has waited in vain, too.
  other.ask(2);
  ticker.step(15_000);
  expect([lost.mock.calls.length, asker.failed, other.failed]).toEqual([1, [1, 2], [1, 2]]);

  // An answer that comes too late counts, but the next one may be late again.
  practice.faults.plan({ kind: "delay", ms: 100 });
  expect(ask(3)).toEqual([false, false]);
  await vi.waitFor(() => expect(asker.answers).toEqual([[3, 3]]));
  lose(1);
  expect(ask(4)).toEqual([false, false]);
  asker.ask(5);
  await vi.waitFor(() => expect(asker.answers).toHaveLength(2));
  lose(1);
  expect(ask(6)).toEqual([true, true]);
  for (const model of [asker, other]) model.destroy();
});

test("an operation at which the server ends the connection is held back after the second time, and all others go on", async () => {
  const asker = new Asker();
  const other = new Model();
  const answered = vi.fn();
  other.addService(twin, answered);
  ticker.manual = true;
  const endAt = async (pid: number): Promise<void> => {
    practice.faults.plan({ kind: "cut" });
    asker.ask(pid);
    other.request(twin, new DirectUseRequest({ pid }));
    await closed();
    await connection.connect();
  };
  await endAt(1);
  await endAt(2);
  lost.mockClear();
  asker.ask(3);
  other.request(twin, new DirectUseRequest({ pid: 3 }));
  await vi.waitFor(() => expect(answered).toHaveBeenCalledTimes(1));
  ticker.step(15_000);
  expect([asker.failed, connection.isConnected, lost.mock.calls.length]).toEqual([[1, 2, 3], true, 0]);

  ticker.step(45_000);
  await endAt(4);
  ticker.step(60_000);
  asker.ask(5);
  ticker.step(60_000);
  expect(asker.failed).toEqual([1, 2, 3, 4, 5]);
  asker.ask(6);
  await vi.waitFor(() => expect(asker.answers).toEqual([[6, 6]]));
  await endAt(7);
  asker.ask(8);
  await vi.waitFor(() => expect(asker.answers).toHaveLength(2));
  for (const model of [asker, other]) model.destroy();
});

test("a battle goes on without an answer as long as the server is heard", async () => {
  const asker = new Asker();
  const { mustReload } = hooks;
  hooks.mustReload = () => true;
  ticker.manual = true;
  practice.faults.plan({ kind: "lose" });
  asker.ask(1);
  ticker.step(5000);
  asker.ask(2);
  await vi.waitFor(() => expect(asker.answers).toHaveLength(1));
  ticker.step(10_000);
  expect([asker.failed, lost.mock.calls.length]).toEqual([[1], 0]);
  asker.ask(3);
  await vi.waitFor(() => expect(asker.answers).toHaveLength(2));
  practice.faults.plan({ kind: "lose" });
  ticker.step(10_000);
  asker.ask(4);
  ticker.step(15_000);
  expect(lost).toHaveBeenCalledTimes(1);
  hooks.mustReload = mustReload;
  asker.destroy();
});

test("a request that can't be built fails alone, and is reported", () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const [told, failed] = [vi.fn(), vi.fn()];
  const stop = connection.subscribe("ErrorMessage", told);
  const model = new Model();
  model.addService(login.loginToServer, () => {}, { failed });
  const accountValue = new AccountValue({ deviceversion: 17 as never });
  expect(model.request(login.loginToServer, new loginToServerRequest({ accountValue }))).toBe(false);
  expect(told).toHaveBeenCalledWith(expect.stringMatching(/^发送失败: ./));
  expect([failed.mock.calls.length, connection.isConnected, lost.mock.calls.length]).toEqual([1, true, 0]);
  stop();
  model.destroy();
});

test("until the server knows the player again, only the sign-in's requests go out", async () => {
  const asker = new Asker();
  const signIn = { ...echo, signsIn: true };
  asker.addService(signIn, asker.answer);
  vi.spyOn(connectionState, "takesRequests", "get").mockReturnValueOnce(false).mockReturnValueOnce(false);
  asker.ask(1);
  asker.request(signIn, new DirectUseRequest({ pid: 2 }));
  await vi.waitFor(() => expect(asker.answers).toEqual([[2, 2]]));
  expect(asker.failed).toEqual([1]);
  asker.destroy();
});

test("what is open when the connection breaks, or asked without one, fails at once", async () => {
  const asker = new Asker();
  practice.faults.plan({ kind: "lose" }, { kind: "cut" });
  asker.ask(1, 2);
  await closed();
  expect(asker.failed).toEqual([1, 2]);
  asker.ask(3);
  expect(asker.failed).toEqual([1, 2, 3]);
  expect(lost).toHaveBeenCalled();
  lost.mockClear();
  await connection.connect();
  asker.ask(4);
  await vi.waitFor(() => expect(asker.answers).toEqual([[4, 4]]));
  // A deliberate disconnect is not a lost connection.
  practice.faults.plan({ kind: "lose" });
  asker.ask(5);
  connection.disconnect();
  expect(asker.failed).toEqual([1, 2, 3, 5]);
  expect(lost).not.toHaveBeenCalled();
  asker.destroy();
});
