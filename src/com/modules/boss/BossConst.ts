/** The two inspirations: the `type` of the request, and the price, which the server doesn't tell. */
export const inspirations = {
  normal: { type: 1, currency: "9,99901", price: 5000 },
  high: { type: 2, currency: "9,99902", price: 20 },
} as const;

export type Inspiration = (typeof inspirations)[keyof typeof inspirations];
