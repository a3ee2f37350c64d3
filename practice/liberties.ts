/**
 * Where the protocol leaves a choice, this server has a usual way, and takes the other one only when it is told to:
 *
 *     const floor = world.takes("floorAsked") ? asked : asked + 1;
 *
 * Clients must get along with either. All are taken with the environment variable `LIBERTIES=1`.
 */
export const liberties = [
  /** A battle comes before the reply that starts it, and the changes that a request makes come last. */
  "battlesFirst",
] as const;

export type Liberty = (typeof liberties)[number];
