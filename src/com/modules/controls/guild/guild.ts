import { priceIn } from "@com/component/helper/prices.ts";
import { GameConfig } from "@com/config/GameConfig.ts";

const priceRows = { attempt: 7016, boost: 7017, founding: 7018, recruiting: 7019 } as const;

/** In gold; 0 where the table lacks the row, which leaves the check to the server. */
export const guildPrice = (what: keyof typeof priceRows): number => priceIn(priceRows[what])?.num ?? 0;

/** These editions give away more, so their thresholds and price steps are higher. */
export const isGenerousEdition = (): boolean => ["cn_bt", "cn_bt_pellum", "cn_kestra"].includes(GameConfig.DATASET);
