import type { FamilyMainInfoResponse } from "@generated/proto/com/modules/unionJoin/data/vo.ts";

/** What the models of members, boss and envelopes need of the hall's model. */
export interface Hall {
  readonly familyMainInfo: FamilyMainInfoResponse | null;
}
