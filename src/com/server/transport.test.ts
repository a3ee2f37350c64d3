import { Model } from "@com/base/Model.ts";
import { hooks } from "@com/config/hooks.ts";
import { serverTime, unixTime } from "@com/utils/time.ts";
import { stage, ticker } from "@engine";
import { DirectUseRequest, DirectUseResponse } from "@generated/proto/com/data/vo/direct.ts";
import { ActionResult, ResourceValue } from "@generated/proto/com/data/vo.ts";
import { AccountValue, loginToServerRequest } from "@generated/proto/com/modules/login/data/vo.ts";
import { type Practice, startPractice } from "@practice/index.ts";
import { libertiesOf } from "@practice/liberties.ts";
import { handleSession } from "@practice/operations.ts";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { connectionState } from "./ConnectionState.ts";
import { readFrame, writeFrame } from "./frame.ts";
import { openRequests } from "./OpenRequests.ts";
import { login } from "./operations/login.ts";
import { operation, push } from "./operations/operation.ts";
import { SocketConnection } from "./SocketConnection.ts";
import { afterSilence, type Consequence } from "./silence.ts";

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
/** What has followed from each silence. To do it is no matter of the transport. */
const followed: Consequence[] = [];
vi.spyOn(connectionState, "follow").mockImplementation((silence) => {
  followed.push(afterSilence({ ...silence, mustReload: hooks.mustReload() }));
  return followed.at(-1)!;
});
beforeEach(async () => {
  practice = await startPractice();
  // Faults hit the next answers, so requests must be answered in their order.
  practice.world.take(libertiesOf(process.env).filter((it) => it !== "slowRequests"));
  hooks.busy = vi.fn();
  followed.length = 0;
  stage.actedAt = Number.NEGATIVE_INFINITY;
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

test("whoever pays again while the first payment is under way sees that he has to wait", async () => {
  ticker.manual = true;
  const asker = new Asker();
  const payment = { ...echo, pays: () => true };
  asker.addService(payment, asker.answer, { busy: false });
  practice.faults.plan({ kind: "delay", ms: 100 });
  const covered = [1, 2].map((pid) => {
    asker.request(payment, new DirectUseRequest({ pid }));
    ticker.step(600);
    return vi.mocked(hooks.busy).mock.lastCall?.[0] ?? false;
  });
  await vi.waitFor(() => expect(asker.answers).toEqual([[1, 1]]));
  expect([...covered, vi.mocked(hooks.busy).mock.lastCall]).toEqual([false, true, [false]]);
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

test("the server's time is that of its replies, since pushes may come from a machine with another clock", async () => {
  practice.world.take(["pushesAhead"]);
  const asker = new Asker();
  const ahead: number[] = [];
  const stop = connection.subscribe("frame", () => ahead.push(serverTime() - unixTime()));
  asker.ask(0);
  await vi.waitFor(() => expect(asker.answers.length).toBe(2));
  expect(Math.max(...ahead)).toBeLessThan(60);
  stop();
  asker.destroy();
});

test("a damaged frame is lost alone, and its request is told so", async () => {
  const asker = new Asker();
  vi.spyOn(console, "error").mockImplementation(() => {});
  practice.faults.plan({ kind: "garble" }, { kind: "short" });
  asker.ask(1, 2, 3);
  await vi.waitFor(() => expect(asker.answers).toEqual([[3, 3]]));
  expect(asker.failed).toEqual([1]);
  expect(followed).toEqual([]);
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
  expect(followed).toEqual(["fail", "reconnect"]);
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

/** Has the server answer something else, so that it is heard. */
async function hear(): Promise<void> {
  const other = new Model();
  const answered = new Promise<void>((done) => other.addService(twin, () => done()));
  other.request(twin, new DirectUseRequest({ pid: 1 }));
  await answered;
  other.destroy();
}

test("an operation that stays silent costs one reconnection, and then only its own screen", async () => {
  const asker = new Asker();
  ticker.manual = true;
  /** Asks, and tells whether the player had to wait, and what followed. */
  const ask = async (pid: number): Promise<[covered: boolean, Consequence | undefined]> => {
    asker.ask(pid);
    ticker.step(600);
    const covered = vi.mocked(hooks.busy).mock.lastCall?.[0] ?? false;
    await hear();
    ticker.step(14_400);
    return [covered, followed.at(-1)];
  };
  practice.faults.plan({ kind: "lose", times: 1 });
  expect(await ask(1)).toEqual([true, "reconnect"]);
  practice.faults.plan({ kind: "lose", times: 1 });
  expect(await ask(2)).toEqual([false, "fail"]);

  // An answer that comes too late counts, but the next one may be late again.
  stage.acted();
  practice.faults.plan({ kind: "delay", ms: 100 });
  expect(await ask(3)).toEqual([false, "fail"]);
  await vi.waitFor(() => expect(asker.answers).toEqual([[3, 3]]));
  stage.acted();
  asker.ask(4);
  await vi.waitFor(() => expect(asker.answers).toHaveLength(2));
  practice.faults.plan({ kind: "lose", times: 1 });
  expect(await ask(5)).toEqual([true, "reconnect"]);
  asker.destroy();
});

test("the game waits before it repeats what has ended two connections, but a tap goes out at once", async () => {
  const asker = new Asker();
  ticker.manual = true;
  const endTwice = async (): Promise<void> => {
    for (let i = 0; i < 2; i++) {
      practice.faults.plan({ kind: "cut" });
      asker.ask(i);
      await closed();
      await connection.connect();
      ticker.step(50);
    }
  };
  await endTwice();
  asker.ask(3);
  await hear();
  ticker.step(1900);
  await hear();
  expect(asker.answers).toEqual([]);
  ticker.step(100);
  await vi.waitFor(() => expect(asker.answers).toEqual([[3, 3]]));

  await endTwice();
  stage.acted();
  asker.ask(4);
  await vi.waitFor(() => expect(asker.answers).toHaveLength(2));
  expect(new Set(followed)).toEqual(new Set(["reconnect"]));
  asker.destroy();
});

test("a battle goes on without an answer as long as the server is heard", async () => {
  const asker = new Asker();
  const { mustReload } = hooks;
  hooks.mustReload = () => true;
  ticker.manual = true;
  practice.faults.plan({ kind: "lose", times: 1 });
  asker.ask(1);
  ticker.step(5000);
  await hear();
  ticker.step(10_000);
  stage.acted();
  practice.faults.plan({ kind: "lose", times: 1 });
  asker.ask(2);
  ticker.step(15_000);
  expect([asker.failed, followed]).toEqual([
    [1, 2],
    ["fail", "reload"],
  ]);
  hooks.mustReload = mustReload;
  asker.destroy();
});

test("of two fights in a row, only the second one's battle is waited for", async () => {
  ticker.manual = true;
  const model = new Model();
  const accepted = vi.fn((_, request: object | null) => openRequests.extend("battle", request!, 0));
  model.addService(echo, accepted);
  for (const pid of [1, 2]) {
    model.request(echo, new DirectUseRequest({ pid }));
    await vi.waitFor(() => expect(accepted).toHaveBeenCalledTimes(pid));
  }
  openRequests.take("battle");
  ticker.step(16_000);
  expect(followed).toEqual([]);
  model.destroy();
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
  expect([failed.mock.calls.length, connection.isConnected, followed]).toEqual([1, true, []]);
  stop();
  model.destroy();
});

test("until the server knows the player again, only the sign-in's requests go out", async () => {
  const asker = new Asker();
  const signIn = { ...echo, signsIn: true };
  asker.addService(signIn, asker.answer);
  vi.spyOn(connectionState, "takesRequests", "get").mockReturnValueOnce(false);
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
  expect(followed).toContain("reconnect");
  followed.length = 0;
  await connection.connect();
  asker.ask(4);
  await vi.waitFor(() => expect(asker.answers).toEqual([[4, 4]]));
  // A deliberate disconnect is not a lost connection.
  practice.faults.plan({ kind: "lose" });
  asker.ask(5);
  connection.disconnect();
  expect(asker.failed).toEqual([1, 2, 3, 5]);
  expect(followed).toEqual([]);
  asker.destroy();
});
