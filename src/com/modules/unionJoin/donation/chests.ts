import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { FamilyMainInfoResponse } from "@generated/proto/com/modules/unionJoin/data/vo.ts";

const CHESTS = 3;

/** The chests for what all members have donated today. */
export const donationChests = ({ donateNum, donateValues }: FamilyMainInfoResponse) =>
  DataManager.getRows("JsonFamilyDonateRew")
    .slice(0, CHESTS)
    .map(({ id, donate_today: need }) => {
      const isClosed = donateValues.find((it) => it.type === id)?.state === 0;
      return {
        id,
        need,
        state: !isClosed ? ClaimState.Claimed : donateNum < need ? ClaimState.NotYet : ClaimState.Ready,
      };
    });
