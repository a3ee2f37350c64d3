import { type Signable, signatureOf } from "../component/helper/signatures.ts";
import { DataManager } from "./DataManager.ts";

/**
 * Signs a request for the player:
 *
 *     this.request(arena.challenge, sign(new ArenaFightRequest({ … })));
 *
 * What each request signs stands in `signatures.ts`; `more` is what the server knows besides its fields.
 */
export function sign<T extends Signable>(request: T, ...more: readonly unknown[]): T {
  const signature = signatureOf(request, DataManager.userValue, ...more);
  return Object.assign(request, "sign" in request ? { sign: signature } : { token: signature });
}
