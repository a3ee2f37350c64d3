import { FirstFlag } from "@com/data/UserValue.ts";
import { core } from "@com/server/operations/index.ts";
import { DAY_MS } from "@com/utils/durations.ts";
import { increasingGift } from "@content/tables/charges.ts";
import { GiftValue } from "@generated/proto/com/data/vo/pulist.ts";
import { expects, handle, refuse } from "../operations.ts";
import { giftFor, sells } from "../payments.ts";
import type { Player } from "../player.ts";
import { row, table } from "../tables.ts";
import { forVeterans } from "../veteran.ts";
import { perPlayer } from "../world.ts";

// Progress gifts: for a new character, for new levels, and the series of increasing gifts.

const CREATION_GIFT = 20001;
const OFFERED_FOR = DAY_MS;
/** The payment parameter of a level gift is its id plus this. */
const LEVEL_GIFT = 330300;

const creation = perPlayer(() => ({ isClaimed: false }));

handle(core.doCreatGift, (player) => {
  const { extFirst } = player.record;
  const isUnmarked = player.world.takes("giftUnmarked") && !creation(player).isClaimed;
  if (extFirst[FirstFlag.CreationGift] !== 1 && !isUnmarked) refuse("57_10_1");
  extFirst[FirstFlag.CreationGift] = 0;
  creation(player).isClaimed = true;
  return { values: player.give(row("JsonGifts", CREATION_GIFT)!.drop_fix) };
});

/** When each gift's offer expires; buying a gift expires it. */
const offers = perPlayer(() => new Map<number, number>());

const secondsLeft = (player: Player, gift: number): number =>
  Math.ceil(((offers(player).get(gift) ?? 0) - player.world.now) / 1000);

/** Starts the offers of all levels that the player has reached. */
function offerLevelGifts(player: Player): void {
  for (const [id, { level }] of Object.entries(table("JsonUpgradeGift"))) {
    const gift = Number(id);
    const isNew = level <= player.record.level && !offers(player).has(gift);
    if (isNew) offers(player).set(gift, player.world.now + OFFERED_FOR);
  }
}

handle(core.doActUpgradeGift, (player, request) => {
  expects(request, { characterId: player.id, type: 1 });
  offerLevelGifts(player);
});
forVeterans(offerLevelGifts);

handle(core.doGetUpgradeGift, (player) => ({
  values: [...offers(player).keys()]
    .map((giftId) => new GiftValue({ giftId, actTime: secondsLeft(player, giftId) }))
    .filter((it) => it.actTime > 0),
}));

// Only what costs nothing can be claimed.
handle(core.doGetUpgradeGiftRew, (player, { giftId }) => {
  if (secondsLeft(player, giftId) <= 0 || row("JsonUpgradeGift", giftId)!.pirce > 0) refuse("57_7_1");
  offers(player).set(giftId, 0);
  return { values: player.give(row("JsonUpgradeGift", giftId)!.reward) };
});

sells((player, payment) => {
  const gift = payment.params - LEVEL_GIFT;
  if (!row("JsonUpgradeGift", gift) || !giftFor(payment)) return null;
  if (secondsLeft(player, gift) <= 0) refuse("57_7_1");
  offers(player).set(gift, 0);
  return row("JsonUpgradeGift", gift)!.reward;
});

const stage = perPlayer(() => ({ number: 1 }));
/** The gift on offer; 0 after the last one. */
const increasing = (player: Player): number => {
  const id = increasingGift(stage(player).number);
  return row("JsonChargeGift", id) ? id : 0;
};

handle(core.doGetIncreaseGift, (player) => ({ stageId: increasing(player) }));

sells((player, payment) => {
  const isStage = payment.params > increasingGift(0) && payment.params < increasingGift(100);
  const gift = isStage && giftFor(payment);
  if (!gift) return null;
  if (payment.params !== increasing(player)) refuse("57_7_1");
  stage(player).number++;
  return gift.rewards;
});
