import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";

/** The two inspirations: the `type` of the request, and the price, which the server doesn't tell. */
export const inspirations = {
  normal: { type: 1, currency: UseItemAlert.SILVER, price: 5000 },
  high: { type: 2, currency: UseItemAlert.GOLD, price: 20 },
} as const;

export type Inspiration = (typeof inspirations)[keyof typeof inspirations];
