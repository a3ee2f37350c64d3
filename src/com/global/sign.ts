import { type Signable, signFor } from "@com/component/helper/signatures.ts";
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
