/**
 * Where the protocol leaves a choice, this server has a usual way, and takes the other one only when it is told to:
 *
 *     const floor = world.takes("floorAsked") ? asked : asked + 1;
 *
 * Clients must get along with either. All are taken with the environment variable `LIBERTIES=1`, and some of them with
 * their names in it, joined by commas.
 */
export const liberties = [
  // How everything is answered
  /** A battle comes before the reply that starts it, and the changes that a request makes come last. */
  "battlesFirst",
  /** Some requests take a while, and later ones are answered before them. The test driver sees to it, in game time. */
  "slowRequests",
  /** Fields that hold 0 or an empty text are left out. */
  "bareMessages",
  /** Pushes come from a machine whose clock is some hours ahead. */
  "pushesAhead",

  // Belongings
  /** What has changed is pushed twice. */
  "pushesTwice",
  /** All numbers of the player's record are pushed when they change, also those that replies tell. */
  "everyNumber",
  /** How a trained piece of equipment, halo or rune stone has changed is told by the reply, and not pushed besides. */
  "trainingUnpushed",
  /** Lists of belongings begin with the latest. */
  "latestFirst",
  /** New pieces of equipment can be traded until a hero has worn them. */
  "unboundPieces",
  /** Each kind of belongings is numbered from 1, and everything else from near the highest number there is. */
  "otherIds",
  /** A batch of merges takes things as they are stored, and not the ordinary ones first. */
  "anyMaterial",

  // Prices and limits
  /** Days begin at five in the morning. */
  "lateDays",
  /** Prices rise with each purchase of the day. */
  "risingPrices",
  /** The system takes no equipment that nobody buys, so a listing of it needs no second answer. */
  "piecesUnwanted",
  /** The message about a payment in a store names its price, but not the offer. */
  "unnamedPayments",

  // Battles
  /** A turn is announced before the courses that lead to it. */
  "turnsFirst",
  /** A battle comes half a second after the reply that starts it, or somewhat later. If some come before it, every other. */
  "battlesLate",
  /** A battle begins without courses. They come in pieces, once the client is ready. */
  "coursesLater",
  /** The opening push of a battle comes twice. */
  "battlesTwice",
  /** The result comes by itself as soon as the battle is decided, and doesn't name it. */
  "resultsUnclaimed",
  /** Only the player's own turns are announced. */
  "opponentsUnannounced",
  /** No course marks the end of a battle. */
  "endsUnmarked",

  // Single features
  /** The notice of a closed server is only its mark. */
  "wordlessRepairs",
  /** Every absence is paid, also one of some seconds. */
  "shortAbsences",
  /** A guide's task is listed when its level has come. Before that, the client hears nothing of it. */
  "guidesLater",
  /** The gift for a new character is not marked among the first times. */
  "giftUnmarked",
  /** A floor is described as asked, also when the player stands elsewhere; its gift need not be claimed to go on. */
  "floorAsked",
  /** The login of an account without a character names one all the same. */
  "strayCharacter",
  /** What players write is passed on at any length. */
  "longTexts",
  /** Growth raises a hero's quality. */
  "growthGrades",
  /** Claims of the battle pass don't list what they bring. */
  "bareReceipts",
  /** Whoever is queued for a ranked match when the season ends is no longer queued, and can't cancel. */
  "endedQueues",
] as const;

export type Liberty = (typeof liberties)[number];

/** Those that the environment names. */
export function libertiesOf({ LIBERTIES = "" }: NodeJS.ProcessEnv): readonly Liberty[] {
  if (LIBERTIES === "1") return liberties;
  const names = LIBERTIES.split(",").filter(Boolean);
  const unknown = names.find((it) => !liberties.includes(it as Liberty));
  if (unknown) throw new Error(`There is no liberty "${unknown}".`);
  return names as Liberty[];
}
