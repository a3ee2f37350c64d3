/**
 * - entry: without it there is no game, as with the sign-in
 * - list: what home shows, and can do without for a while
 * - tap: the player wants something, and waits
 * - background: the game asks by itself
 * - payment: only a new entry tells all that it has changed, but no fight or guide ends for it while the server is heard
 */
export type RequestKind = "entry" | "list" | "tap" | "background" | "payment";

/**
 * - reconnect: on a new connection, the game asks for everything again
 * - reload: the same by a reload, since the player is where no new connection leads back to
 * - later: the game asks again by itself
 * - fail: it costs the player this request
 */
export type Consequence = "reconnect" | "reload" | "later" | "fail";

/** A request that got no answer in time, or whose connection has ended. */
export interface Silence {
  kind: RequestKind;
  /** How often in a row the operation has now stayed without an answer. */
  missed: number;
  /** The connection has ended. */
  wasCut: boolean;
  /** Something else has come from the server since the request was sent. */
  isHeard: boolean;
  /** The player is in a battle or a guide, which can't go on over a new connection. */
  mustReload: boolean;
}

/** Decides what follows. Nothing else does. */
export function afterSilence({ kind, missed, wasCut, isHeard, mustReload }: Silence): Consequence {
  const again = mustReload ? "reload" : "reconnect";
  if (wasCut) return again;
  // A connection that lives is worth more than one answer.
  if (mustReload && isHeard) return kind === "entry" || kind === "list" ? "later" : "fail";
  switch (kind) {
    case "entry":
    case "payment":
      return again;
    case "list":
      return "later";
    case "tap":
      // If a new connection has brought no answer either, it was not the connection's fault.
      return missed === 1 || !isHeard ? again : "fail";
    case "background":
      // One heartbeat may get lost. A server that answers none is left alone after one attempt.
      return missed === 2 && !isHeard ? again : "fail";
  }
}

/** Milliseconds before the game asks again for what was refused: a server may refuse everything for a moment. */
export const PAUSE_AFTER_REFUSAL = 1000;

/**
 * Milliseconds for which the game waits before it repeats by itself what has stayed without an answer so often: the
 * server may end the connection each time it is asked.
 */
export const pauseAfter = (missed: number): number => (missed < 2 ? 0 : Math.min(2000 * 4 ** (missed - 2), 32_000));
