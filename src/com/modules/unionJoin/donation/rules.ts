// The guild's donation, which each member makes once a day for silver or gold, and the chests for what all have given.
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { FamilyMainInfoResponse } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import type { Tables } from "@generated/tables.ts";

const CHESTS = 3;

export type Tier = Tables["JsonFamilyDonate"];

export const costsSilver = (tier: Tier): boolean => tier.type === 1;

/** Whether the player can make it without gold. */
export const canDonate = (tier: Tier): boolean => costsSilver(tier) && DataManager.userValue.silver >= tier.donate_num;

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

/** Whether a chest waits, or a donation that takes no gold. */
export const marksDonation = (info: FamilyMainInfoResponse): boolean =>
  donationChests(info).some((it) => it.state === ClaimState.Ready) ||
  (info.isDonate === 0 && DataManager.getRows("JsonFamilyDonate").some(canDonate));
