// Frame animations and sounds that skills and buffs play. The pictures are drawn for exactly these ids
// (`res/atlas/animation/<id>.atlas`), the sounds made for exactly these (`audio/sound/<id>.wav`).

/**
 * `cast` stands where a skill is cast, `flight` travels to its target (drawn pointing up), `hit` lands on a hero,
 * `buff` loops on one, `halo` loops in the slot of a halo.
 */
export type EffectUse = "cast" | "flight" | "hit" | "buff" | "halo";

export interface Effect {
  id: number;
  use: EffectUse;
  /** What the pictures show. */
  shows: string;
}

export const effects = {
  // Loaded before every battle, so the everyday blows use them.
  strike: { id: 130121, use: "hit", shows: "a white spark of steel" },
  burst: { id: 130155, use: "hit", shows: "a violet burst of magic" },
  mend: { id: 130156, use: "hit", shows: "green light rising" },

  slash: { id: 5101, use: "cast", shows: "one crescent cut" },
  crossSlash: { id: 5102, use: "cast", shows: "two crossing cuts" },
  thrust: { id: 5103, use: "cast", shows: "a straight stab of light" },
  whirl: { id: 5104, use: "cast", shows: "a spinning ring of blades" },
  smash: { id: 5105, use: "cast", shows: "a blow that cracks the ground" },
  rally: { id: 5106, use: "cast", shows: "a golden war banner and its shine" },
  spell: { id: 5107, use: "cast", shows: "a turning circle of runes" },

  arrow: { id: 5201, use: "flight", shows: "an arrow" },
  bladeWave: { id: 5202, use: "flight", shows: "a flying crescent of light" },
  fireball: { id: 5203, use: "flight", shows: "a ball of fire" },
  talisman: { id: 5204, use: "flight", shows: "a yellow paper charm" },
  note: { id: 5205, use: "flight", shows: "a sounding note" },

  fire: { id: 5301, use: "cast", shows: "a wall of flames" },
  thunder: { id: 5302, use: "cast", shows: "lightning from above" },
  ice: { id: 5303, use: "cast", shows: "spikes of ice" },
  wind: { id: 5304, use: "cast", shows: "a whirlwind" },
  flood: { id: 5305, use: "cast", shows: "a great wave" },
  rocks: { id: 5306, use: "cast", shows: "falling boulders" },
  arrowRain: { id: 5307, use: "cast", shows: "a rain of arrows" },
  venom: { id: 5308, use: "cast", shows: "a green cloud" },
  heal: { id: 5309, use: "cast", shows: "green light and petals" },

  burning: { id: 5401, use: "buff", shows: "small flames" },
  stunned: { id: 5402, use: "buff", shows: "stars circling the head" },
  confused: { id: 5403, use: "buff", shows: "a spinning spiral" },
  shielded: { id: 5404, use: "buff", shows: "a golden shell" },
  taunting: { id: 5405, use: "buff", shows: "a red mark of anger" },
  stronger: { id: 5406, use: "buff", shows: "red arrows rising" },
  weaker: { id: 5407, use: "buff", shows: "blue arrows sinking" },
  healing: { id: 5408, use: "buff", shows: "green crosses" },

  dragonHalo: { id: 5501, use: "halo", shows: "a blue orb with a dragon" },
  tigerHalo: { id: 5502, use: "halo", shows: "a white orb with a tiger" },
  phoenixHalo: { id: 5503, use: "halo", shows: "a red orb with a phoenix" },
  tortoiseHalo: { id: 5504, use: "halo", shows: "a black orb with a tortoise" },
  qilinHalo: { id: 5505, use: "halo", shows: "a golden orb with a qilin" },
  craneHalo: { id: 5506, use: "halo", shows: "a pale green orb with a crane" },
  horseHalo: { id: 5507, use: "halo", shows: "an orange orb with a horse" },
  bearHalo: { id: 5508, use: "halo", shows: "a brown orb with a bear" },
  plainHalo: { id: 5509, use: "halo", shows: "a white wisp of mist" },
} satisfies Record<string, Effect>;

export type EffectName = keyof typeof effects;

export const sounds = {
  blade: 601,
  spear: 602,
  blunt: 603,
  bow: 604,
  magic: 605,
  fire: 606,
  thunder: 607,
  ice: 608,
  wind: 609,
  water: 610,
  music: 611,
  heal: 612,
  horn: 613,
  hit: 614,
};

export type SoundName = keyof typeof sounds;
