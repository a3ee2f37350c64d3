import { type Signable, signFor, tradingSignatureOf } from "@com/component/helper/signatures.ts";
import { DataManager } from "@com/data/DataManager.ts";

/**
 * Signs a request for the player:
 *
 *     this.request(arena.challenge, sign(new ArenaFightRequest({ … })));
 *
 * `signatures.ts` lists what each request signs; `more` are signed values that are not fields of the request.
 */
export const sign = <T extends Signable>(request: T, ...more: readonly unknown[]): T =>
  signFor(DataManager.userValue, request, ...more);

/** Signs a market request as the trading module does; the global model's own market requests use `sign`. */
export const signForTrading = <T extends Signable & { sign: string | null }>(request: T): T =>
  Object.assign(request, { sign: tradingSignatureOf(request, DataManager.userValue) });
