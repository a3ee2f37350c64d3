import {
  isSignable,
  type Signable,
  signatureIn,
  signatureOf,
  tradingSignatureOf,
} from "@com/component/helper/signatures.ts";
import type { Frame } from "@com/server/frame.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { decode, type Init, type Message } from "@com/server/wire/index.ts";
import { kinds } from "@com/server/wire/layout.ts";
import { layoutOf, type MessageClass } from "@com/server/wire/message.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import type { TextKey } from "@generated/texts.ts";
import type { Player } from "./player.ts";
import type { Session } from "./session.ts";

/** Some operations put numbers of their own into the result. */
type Numbers = Omit<Init<ActionResult>, "status" | "result" | "msg">;

type Fields<Reply> = Omit<Init<Reply>, "actionResult"> & { actionResult?: Numbers };

/** What a handler returns: the reply's fields, or nothing if the reply is only an `ActionResult`. */
// biome-ignore lint/suspicious/noConfusingVoidType: it is a return type, chosen by the reply
export type Answer<Reply> = Reply extends ActionResult ? void : Fields<Reply>;

type Handler = (session: Session, request: unknown) => object | undefined;

type Follower = (player: Player, request: unknown, reply: unknown) => void;

const followers = new Map<string, Follower[]>();
const handlers = new Map<string, { operation: Operation; answer: Handler }>();
const olderHandlers: typeof handlers = new Map();

/** Ends a request without any effect; the player reads the text of the code. */
export class Refusal extends Error {
  readonly code: string;
  readonly numbers: Numbers;

  constructor(code: string, numbers: Numbers) {
    super(code);
    this.code = code;
    this.numbers = numbers;
  }
}

/** A key of `content/texts`; "56_2_2_5#8" is the text "56_2_2" with 5 and 8 filled in. */
type RefusalCode = TextKey | `${Extract<TextKey, `${number}_${number}_${number}`>}_${string}`;

export function refuse(code: RefusalCode, numbers: Numbers = {}): never {
  throw new Refusal(code, numbers);
}

/** What the game's own client must never send. */
class MalformedRequest extends Error {
  override readonly name = "MalformedRequest";
}

/** Ends such a request. In a test that is an error, also where a refusal would be expected. */
export function malformed(what: string): never {
  throw new MalformedRequest(what);
}

/** Checks fields for which the client has no choice. */
export function expects<Request extends object>(request: Request, fields: Partial<Request>): void {
  for (const [name, value] of Object.entries(fields)) {
    const sent = Reflect.get(request, name);
    if (sent !== value) malformed(`${name} is ${sent}, not ${value}`);
  }
}

type Inspector = (player: Player, request: object) => void;

const inspectors: Inspector[] = [];

/** Looks at every request before it is answered: for fields that many requests have in common. */
export const inspect = (inspector: Inspector): void => void inspectors.push(inspector);

/**
 * Answers an operation for players who are in the game:
 *
 *     handle(arena.arenaBuyNum, (player, request) => {
 *       if (request.num > 5) refuse("17_4_1");
 *       player.pay(gold(50 * request.num));
 *       …
 *       return { buyNum: request.num };
 *     });
 *
 * Refuse before making any change, and check each field that the client fills. The result is added to the reply, and
 * the handler's changes to the player's record and belongings reach the client before it. A request that has a signature
 * field must be signed correctly; `alsoSigned` returns the values that are signed besides its fields.
 */
export function handle<Request extends object | null, Reply extends Message>(
  operation: Operation<Request, Reply, false>,
  answer: (player: Player, request: Request) => Answer<Reply>,
  alsoSigned: (player: Player) => unknown[] = () => [],
): void {
  handleSession(operation, (session, request) => {
    const player = session.player ?? refuse("1_2");
    checkSignature(request, (it) => signatureOf(it, player.signer, ...alsoSigned(player)));
    if (request) for (const look of inspectors) look(player, request);
    return answer(player, request);
  });
}

function checkSignature(request: object | null, expected: (request: Signable) => string): void {
  if (request && isSignable(request) && signatureIn(request) !== expected(request)) refuse("99_1_1");
}

/** Players to whom the server speaks the older market's messages, which have the addresses of the present ones. */
export const olderTraders = new WeakSet<Player>();

/** Answers an operation of the older market, for `olderTraders` only. */
export function handleOlder<Request extends object | null, Reply extends Message>(
  operation: Operation<Request, Reply, false>,
  answer: (player: Player, request: Request) => Answer<Reply>,
): void {
  const signed = ({ player }: Session, request: Request) => {
    checkSignature(request, (it) => tradingSignatureOf(it, player!.signer));
    return answer(player!, request);
  };
  olderHandlers.set(`${operation.dest}-${operation.cmd}`, {
    operation: operation as Operation,
    answer: signed as Handler,
  });
}

/** Runs an action after each accepted request of an operation, whichever area answers it. */
export function whenAccepted<Request extends object | null, Reply extends Message>(
  operation: Operation<Request, Reply, false>,
  action: (player: Player, request: Request, reply: Answer<Reply>) => void,
): void {
  const key = `${operation.dest}-${operation.cmd}`;
  followers.set(key, [...(followers.get(key) ?? []), action as Follower]);
}

/** The same for operations that come before the player is in the game. */
export function handleSession<Request extends object | null, Reply extends Message>(
  operation: Operation<Request, Reply, false>,
  answer: (session: Session, request: Request) => Answer<Reply>,
): void {
  const key = `${operation.dest}-${operation.cmd}`;
  if (handlers.has(key)) throw new Error(`${key} is answered in two places`);
  handlers.set(key, { operation: operation as Operation, answer: answer as Handler });
}

/** Whether a reply's code tells of a malformed request, or of a fault in a handler. */
export const isError = (code: string): boolean => /^\w+: /.test(code);

const outcome = (code: string | null) => ({ status: code ? 0 : 1, result: !code, msg: code ?? "" });

export const isAnswered = ({ dest, cmd }: Operation): boolean => handlers.has(`${dest}-${cmd}`);

/** Finds a request's handler, decodes the request and builds the reply. Null for an unknown address. */
export function answerTo(session: Session, { dest, cmd, sn, body }: Frame, isRefused = false): Message | null {
  const key = `${dest}-${cmd}`;
  const isOlder = session.player && olderTraders.has(session.player);
  const handler = (isOlder && olderHandlers.get(key)) || handlers.get(key);
  if (!handler) return null;
  const { operation } = handler;
  const reply: Message = new operation.reply();
  let code: string | null = null;
  let numbers: Numbers | undefined;
  try {
    if (isRefused) refuse("common_notenough");
    const request = readRequest(operation, body);
    if (session.player) session.player.request = { sn, pays: operation.pays?.(request as never) ?? false };
    const fields = handler.answer(session, request) as { actionResult?: Numbers } | undefined;
    numbers = fields?.actionResult;
    Object.assign(reply, fields);
    if (session.player) for (const follow of followers.get(key) ?? []) follow(session.player, request, fields);
  } catch (error) {
    if (!(error instanceof Refusal || error instanceof MalformedRequest)) console.error(`${key}:`, error);
    code = error instanceof Refusal ? error.code : String(error);
    if (error instanceof Refusal) numbers = error.numbers;
  } finally {
    if (session.player) session.player.request = null;
  }
  if (reply instanceof ActionResult) return Object.assign(reply, numbers, outcome(code));
  Object.assign(reply, { actionResult: new ActionResult({ ...numbers, ...outcome(code) }) });
  return code ? withRequiredFields(reply) : reply;
}

/** A refusal has no contents, but can only be encoded with a blank in each required field. */
function withRequiredFields(message: Message): Message {
  for (const { name, kind, required, nested } of layoutOf(message.constructor as MessageClass).fields) {
    if (!required || Reflect.get(message, name) !== null) continue;
    Reflect.set(message, name, nested ? withRequiredFields(new nested.type()) : kind === kinds.s ? "" : 0n);
  }
  return message;
}

function readRequest({ request, socket }: Operation, body: Uint8Array): unknown {
  if (socket === "chat") return JSON.parse(new TextDecoder().decode(body));
  return request && decode(request, body);
}
