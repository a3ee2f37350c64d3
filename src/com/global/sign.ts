import { type Signable, signFor } from "@com/component/helper/signatures.ts";
import { DataManager } from "@com/data/DataManager.ts";

/**
 * Signs a request for the player:
 *
 *     this.request(arena.challenge, sign(new ArenaFightRequest({ … })));
 *
 * What each request signs stands in `signatures.ts`; `more` is what the server knows besides its fields.
 */
export const sign = <T extends Signable>(request: T, ...more: readonly unknown[]): T =>
  signFor(DataManager.userValue, request, ...more);
