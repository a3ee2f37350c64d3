import type { Message, MessageClass } from "../wire/message.ts";

/** The class that reads and writes a body; null where there is none. */
type Body<Content> = Content extends Message ? MessageClass<Content> : null;

/**
 * One exchange with the server: its address and what travels each way. Client and practice server both work from these
 * entries: an address is written down once, and a wrong message does not compile.
 */
export interface Operation<
  Request extends object | null = Message | null,
  Reply extends Message | number = Message,
  Pushed extends boolean = boolean,
> {
  readonly dest: number;
  readonly cmd: number;
  readonly socket: "game" | "chat";
  /** Pushed by the server, without a request. */
  readonly push: Pushed;
  /** Sent even if it equals the request before it, which is unanswered. Otherwise a double tap would pay twice. */
  readonly repeats?: boolean;
  /**
   * Whether a request takes something from the player. Prices may change with each, so an operation has only one such
   * request on its way at a time.
   */
  pays?(request: Request): boolean;
  /** Part of the sign-in, so it is sent also while the server doesn't know the player. */
  readonly signsIn?: boolean;
  readonly request: Body<Request>;
  readonly reply: Body<Reply>;
}

export type Push<Content extends Message = Message> = Operation<null, Content, true>;

/** `request` is null where the server is asked without a message. */
export function operation<Request extends Message, Reply extends Message>(
  dest: number,
  cmd: number,
  request: MessageClass<Request>,
  reply: MessageClass<Reply>,
): Operation<Request, Reply, false>;
export function operation<Reply extends Message>(
  dest: number,
  cmd: number,
  request: null,
  reply: MessageClass<Reply>,
): Operation<null, Reply, false>;
export function operation(dest: number, cmd: number, request: MessageClass | null, reply: MessageClass): unknown {
  return { dest, cmd, socket: "game", push: false, request, reply };
}

/** An operation that takes something from the player: money, things or attempts that cost some. */
export const payment = <Request extends object | null, Reply extends Message>(
  dest: number,
  cmd: number,
  request: Body<Request>,
  reply: Body<Reply>,
  pays: (request: Request) => boolean = () => true,
): Operation<Request, Reply, false> => ({ dest, cmd, socket: "game", push: false, request, reply, pays });

export function push<Content extends Message>(
  dest: number,
  cmd: number,
  content: MessageClass<Content>,
  socket: "game" | "chat" = "game",
): Push<Content> {
  return { ...operation(dest, cmd, null, content), push: true, socket };
}
