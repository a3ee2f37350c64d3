// The music of the game: scores in numbered notation (see the player's head comment).
import { bell, block, cymbal, drum, fiddle, flute, gong, lute, strings, zither } from "@tools/sounds/instruments.ts";
import type { Piece } from "@tools/sounds/score.ts";

/**
 * The space after each copy keeps the last note of one from running into the first of the next: "5
 * 6" twice gives "5 6 5 6 " and not "5 65 6". Drum patterns get the spaces too, and there they
 * count for no time: in riders, 14 copies of 32 signs make 448, which is exactly four signs for
 * each of its 112 beats.
 */
const repeat = (text: string, times: number): string => `${text} `.repeat(times);

/** Arpeggios of one bar each, by the step they stand on. */
const one = "1,_ 5,_ 1_ 3_ 5_ 3_ 1_ 5,_";
/**
 * A bar is eight notes of half a beat, so four beats. Every bar of this set must keep that sum:
 * home joins sixteen of them into 64 beats, and its next two zither voices start at beat 64. One
 * note too many here would push all later bars of the accompaniment behind the flute.
 */
const two = "2,_ 6,_ 2_ 3_ 6_ 3_ 2_ 6,_";
/**
 * The first note has two commas, where the bars on 1 and 2 have one. That puts it a fourth below
 * the 1, of the first bar, so the bass stays under the other notes. With a single comma it would
 * stand above the second note, 2, and the bar would lose its low start.
 */
const five = "5,,_ 2,_ 5,_ 6,_ 2_ 6,_ 5,_ 2,_";
/**
 * Like the others, this bar leaps up a fifth from its lowest note, climbs to the fifth note and
 * returns by the same way: 6,, 3, 6, 1 3 and back over 1 6, 3, again. It ends on its second note
 * and not on the bass, so the low note is struck once, at the head of the bar.
 */
const six = "6,,_ 3,_ 6,_ 1_ 3_ 1_ 6,_ 3,_";

/** Evening at the city gate: a flute over long zither strings. */
const home: Piece = {
  tempo: 74,
  key: 293.66,
  beats: 80,
  room: 0.95,
  voices: [
    {
      plays: flute,
      level: 0.24,
      side: 0.12,
      far: 0.75,
      bound: true,
      score: `
        3 5_ 6_ 1' - | 6_ 1'_ 6_ 5_ 3 - | 2 3_ 5_ 6_ 5_ 3_ 2_ | 1 - - 0 |
        3 5_ 6_ 1' 2'_ 1'_ | 6 5_ 6_ 3 - | 2_ 3_ 5_ 3_ 2_ 1_ 6, | 2 - - 0 |
        5 6_ 1'_ 2' - | 1'_ 2'_ 3'_ 2'_ 1'_ 6_ 5 | 6 1'_ 6_ 5_ 3_ 2_ 3_ | 5 - - 0 |
        3'_ 2'_ 1' 6_ 1'_ 5 | 6_ 5_ 3 2_ 3_ 5 | 2 3_ 5_ 3_ 2_ 1_ 6,_ | 1 - - 0`,
    },
    {
      plays: zither,
      level: 0.6,
      side: -0.3,
      far: 0.4,
      score: [one, six, two, one, one, six, two, five, five, one, six, five, one, six, two, one].join(" "),
    },
    {
      plays: zither,
      level: 0.75,
      side: -0.1,
      far: 0.55,
      start: 64,
      score: "5_ 6_ 1'_ 2'_ 3' - | 2'_ 1'_ 6_ 5_ 6 - | 3_ 5_ 6_ 1'_ 5_ 3_ 2_ 3_ | 1 5_ 3_ 1 -",
    },
    {
      plays: zither,
      level: 0.45,
      side: 0.35,
      far: 0.4,
      start: 64,
      score: "1, - 5, - | 6,, - 3, - | 2, - 5,, - | 1, - - 0",
    },
    {
      plays: strings,
      level: 0.1,
      side: 0.4,
      far: 0.8,
      octave: -1,
      score: `1 - - - | 6, - - - | 2 - - - | 1 - - - | 1 - - - | 6, - - - | 2 - - - | 5, - - - |
        5, - - - | 1 - - - | 6, - - - | 5, - - - | 1 - - - | 6, - - - | 2 - - - | 1 - - - | 1 - - - | 6, - - - | 5, - - - | 1 - - -`,
    },
    {
      plays: strings,
      level: 0.07,
      side: -0.5,
      far: 0.8,
      score: repeat("5, - - - | 3 - - - | 6, - - - | 5, - - - |", 5),
    },
  ],
  drums: [
    {
      hit: drum(54, 0.7, 1.3),
      level: 0.3,
      far: 0.6,
      pattern: repeat(`X...............${"................".repeat(3)}`, 5),
    },
    {
      hit: bell(1174.7, 0.5, 0.9),
      level: 0.14,
      side: 0.5,
      far: 0.9,
      start: 14,
      pattern: repeat(`x${".".repeat(63)}`, 4),
    },
    { hit: block(880, 0.6), level: 0.07, side: -0.5, far: 0.8, start: 32, pattern: repeat("........o...o...", 8) },
  ],
};

/**
 * The five strokes from here on are built once, when the module loads, and shared by several
 * pieces. This one sounds in riders, siege and victory, so a new pitch changes all three, while
 * level and side belong to each piece. They must stand above the pieces, whose objects read them
 * at once.
 */
const bigDrum = drum(72, 1, 0.8);
/**
 * In riders, siege and armies its patterns leave the first sign of every bar empty, so the deeper
 * drum has that place to itself. The second bar of victory is different: there it strikes on every
 * sign up to the last blow.
 */
const midDrum = drum(118, 0.9, 0.4);
/**
 * In riders it marks the second and fourth beats, signs 4 and 12 of sixteen. In siege it strikes
 * every half beat, and the faster pulse comes from the pattern alone. Home has a softer block of
 * its own, so changes here don't reach it.
 */
const clack = block(1250, 0.8);
/**
 * Its pattern in the battle pieces is one stroke and 127 dots, 128 signs or 32 beats. Siege holds
 * four of these in its 128 beats. Riders has 112, which 32 does not divide, so three copies fill
 * 96 beats and 64 more dots fill the last 16. If the beats of riders change, that tail must change
 * with them.
 */
const crash = cymbal(0.8, 2.2, 0.5);
/**
 * Used in riders and siege, each time on the other side from clack. In siege both strike on the
 * same signs, so those places are what keeps the two apart to the ear.
 */
const tick = cymbal(0.5, 0.4, 0.07);

/** The first of the battle pieces: horsemen. */
const riders: Piece = {
  tempo: 138,
  key: 261.63,
  beats: 112,
  room: 0.6,
  voices: [
    {
      plays: lute,
      level: 0.45,
      side: -0.35,
      far: 0.25,
      octave: -1,
      score: repeat(
        "6_ 6= 6= 3'_ 6_ 5'_ 6_ 3'_ 5_ | 6_ 6= 6= 3'_ 6_ 5'_ 6_ 3'_ 2'_ | 5_ 5= 5= 2'_ 5_ 3'_ 5_ 2'_ 3_ | 3_ 3= 3= 1'_ 3_ 2'_ 3_ 5_ 3_ |",
        7,
      ),
    },
    {
      plays: fiddle,
      level: 0.24,
      side: 0.15,
      far: 0.5,
      bound: true,
      start: 16,
      score: `
        6 6_ 5_ 6 1' | 2'_ 1'_ 6 5_ 6_ 3 | 5 5_ 3_ 5 6 | 3 - - 0 |
        6 6_ 5_ 6 1' | 2' 3'_ 2'_ 1'_ 6_ 1' | 5_ 6_ 5_ 3_ 2_ 3_ 5 | 6 - - 0 |
        0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 0 0 0 |
        6 6_ 5_ 6 1' | 2'_ 1'_ 6 5_ 6_ 3 | 5 5_ 3_ 5 6 | 3' - 2' 1' |
        6 6_ 5_ 6 1' | 2' 3'_ 2'_ 1'_ 6_ 1' | 5_ 6_ 5_ 3_ 2_ 3_ 5 | 6 - - 0`,
    },
    {
      plays: flute,
      level: 0.22,
      side: 0.3,
      far: 0.6,
      bound: true,
      octave: 1,
      start: 48,
      score: `3 - 2_ 1_ 2 | 1 - 6, 5, | 6, 1_ 6,_ 5,_ 3,_ 5, | 6, - - 0 |
        3 - 5_ 3_ 2 | 3 - 1 6, | 1_ 2_ 3_ 2_ 1_ 6,_ 5, | 6, - - 0 |
        6, - - - | 1 - - - | 2 - - - | 3 - 2 1 | 6, - - - | 1 - 2 - | 5, - - - | 6, - - 0`,
    },
    {
      plays: strings,
      level: 0.13,
      side: -0.1,
      far: 0.5,
      octave: -2,
      score: repeat("6 - - - | 6 - - - | 5 - - - | 3 - - - |", 7),
    },
  ],
  drums: [
    { hit: bigDrum, level: 0.36, pattern: repeat("X.....x.X...x... X.....x.X..x..x.", 14) },
    { hit: midDrum, level: 0.26, side: 0.3, pattern: repeat("..x.x..x..x.x.xx ..x.x..x..xxx.xx", 14) },
    { hit: clack, level: 0.16, side: -0.4, pattern: repeat("....x.......x...", 28) },
    { hit: tick, level: 0.12, side: 0.5, pattern: repeat("x.o.x.o.x.o.x.oo", 28) },
    { hit: crash, level: 0.3, side: -0.2, far: 0.6, pattern: repeat(`X${".".repeat(127)}`, 3) + ".".repeat(64) },
  ],
};

/** The second: storming a wall. */
const siege: Piece = {
  tempo: 150,
  key: 349.23,
  beats: 128,
  room: 0.55,
  voices: [
    {
      plays: lute,
      level: 0.45,
      side: 0.35,
      far: 0.25,
      octave: -1,
      score: repeat(
        "6,= 6,= 6_ 6,= 6,= 5_ 6,= 6,= 3_ 6,= 6,= 5_ | 6,= 6,= 6_ 6,= 6,= 1'_ 6,= 6,= 6_ 5_ 3_ | 2,= 2,= 2_ 2,= 2,= 3_ 2,= 2,= 5_ 2,= 2,= 3_ | 3,= 3,= 3_ 3,= 3,= 5_ 3,= 3,= 6_ 5_ 3_ |",
        8,
      ),
    },
    {
      plays: flute,
      level: 0.22,
      side: -0.15,
      far: 0.55,
      bound: true,
      start: 16,
      score: `
        3' 2'_ 3'_ 1'_ 2'_ 6 | 1'_ 6_ 5_ 6_ 3 - | 6_ 1'_ 2'_ 3'_ 2' 1' | 2' - 3' - |
        3' 2'_ 3'_ 5'_ 3'_ 2' | 1'_ 2'_ 1'_ 6_ 5 - | 6_ 1'_ 2'_ 3'_ 2'_ 1'_ 5 | 6 - - 0`,
    },
    {
      plays: fiddle,
      level: 0.23,
      side: 0.1,
      far: 0.5,
      bound: true,
      octave: -1,
      start: 48,
      score: `
        6 - 1' 2' | 3' - 2'_ 1'_ 2' | 6 - 5 6 | 3 - - 0 | 6 - 1' 2' | 3' - 5' 3' | 2' 1'_ 2'_ 6 5 | 6 - - 0 |
        3'_ 3'_ 2'_ 3'_ 5' 3' | 2'_ 2'_ 1'_ 2'_ 3' - | 1'_ 1'_ 6_ 1'_ 2' 1' | 6 - 5 3 |
        6_ 6_ 5_ 6_ 1' 6 | 2'_ 2'_ 1'_ 2'_ 3' 5' | 3'_ 2'_ 1'_ 6_ 5 3 | 6 - - 0`,
    },
    {
      plays: flute,
      level: 0.14,
      side: -0.3,
      far: 0.7,
      bound: true,
      start: 112,
      score: "6' - 5' 3' | 2' - 3' - | 1'_ 2'_ 3'_ 2'_ 1' 5 | 6 - - 0",
    },
    { plays: strings, level: 0.13, far: 0.5, octave: -2, score: repeat("6 - - - | 6 - - - | 2 - - - | 3 - - - |", 8) },
  ],
  drums: [
    { hit: bigDrum, level: 0.36, pattern: repeat("X..x..X...x.X... X..x..X...x.X.xx", 16) },
    { hit: midDrum, level: 0.27, side: -0.3, pattern: repeat("....x.x.....x.xx ....x.x.x.x.xxxx", 16) },
    { hit: clack, level: 0.14, side: 0.45, pattern: repeat("x.x.x.x.x.x.x.x.", 32) },
    { hit: tick, level: 0.12, side: -0.5, pattern: repeat("o.x.o.x.o.x.o.x.", 32) },
    { hit: crash, level: 0.3, side: 0.2, far: 0.6, pattern: repeat(`X${".".repeat(127)}`, 4) },
  ],
};

/** The third: two great armies walk towards each other. */
const armies: Piece = {
  tempo: 112,
  key: 233.08,
  beats: 96,
  room: 0.9,
  voices: [
    {
      plays: fiddle,
      level: 0.27,
      side: -0.1,
      far: 0.6,
      bound: true,
      start: 16,
      score: `
        6 - - 5_ 6_ | 1' - 6 - | 5 - 3_ 5_ 6 | 3 - - 0 | 6 - - 5_ 6_ | 1' - 2' 3' | 2' 1'_ 6_ 5 - | 6 - - 0 |
        3' - - 2'_ 1'_ | 2' - 6 - | 1' - 6_ 5_ 3 | 5 - - 0 | 3' - - 5'_ 3'_ | 2' - 1' 6 | 5 6_ 5_ 3 2 | 3 - - 0 |
        6 - 1' - | 5 - 3 - | 2 - 3 5 | 6 - - 0`,
    },
    {
      plays: zither,
      level: 0.51,
      side: 0.35,
      far: 0.4,
      octave: -1,
      score: repeat("6,_ 3_ 6_ 1'_ 3'_ 1'_ 6_ 3_ | 5,_ 2_ 5_ 6_ 2'_ 6_ 5_ 2_ |", 12),
    },
    {
      plays: strings,
      level: 0.18,
      side: 0.2,
      far: 0.7,
      octave: -1,
      score: repeat("6, - - - | 5, - - - | 2, - - - | 3, - - - |", 6),
    },
    {
      plays: strings,
      level: 0.12,
      side: -0.4,
      far: 0.7,
      score: repeat("3 - - - | 2 - - - | 6, - - - | 6, - 7, - |", 6),
    },
  ],
  drums: [
    { hit: drum(62, 1, 1.1), level: 0.46, far: 0.5, pattern: repeat("X.......x...x... X.......x.x.X...", 12) },
    { hit: midDrum, level: 0.27, side: 0.3, pattern: repeat("......x.......xx ......x...x.x.xx", 12) },
    { hit: clack, level: 0.14, side: -0.45, pattern: repeat("....x.......x.x.", 24) },
    { hit: gong(82, 0.8, 5), level: 0.34, side: -0.1, far: 0.6, pattern: repeat(`X${".".repeat(127)}`, 3) },
  ],
};

/** Heard while the game loads and at the gate: the curtain rises. */
const opening: Piece = {
  tempo: 80,
  key: 196,
  beats: 64,
  room: 1,
  voices: [
    {
      plays: fiddle,
      level: 0.25,
      side: 0.1,
      far: 0.8,
      bound: true,
      octave: 1,
      start: 8,
      score: `6, 1_ 2_ 3 - | 5_ 3_ 2_ 3_ 1 - | 6, 1_ 2_ 3_ 5_ 6 | 5 - - 0 |
        6 5_ 6_ 1' - | 6_ 5_ 3_ 5_ 2 - | 3 5_ 3_ 2_ 1_ 6, | 1 - - 0`,
    },
    {
      plays: flute,
      level: 0.19,
      side: -0.2,
      far: 0.9,
      bound: true,
      octave: 1,
      start: 40,
      score: "1' - 6_ 1'_ 5 | 6 - 3 - | 2_ 3_ 5_ 6_ 5_ 3_ 2 | 3 - - 0 | 2 3_ 5_ 6 - | 1 - - 0",
    },
    {
      plays: zither,
      level: 0.63,
      side: -0.35,
      far: 0.5,
      score: repeat("6,_ 3_ 6_ 1'_ 3'_ 1'_ 6_ 3_ | 1,_ 5,_ 1_ 3_ 5_ 3_ 1_ 5,_ |", 8),
    },
    { plays: strings, level: 0.16, side: 0.4, far: 0.8, score: repeat("6, - - - | 1 - - - | 5, - - - | 1 - - - |", 4) },
    { plays: strings, level: 0.12, side: -0.3, far: 0.8, octave: -1, score: repeat("6, - - - | 1 - - - |", 8) },
  ],
  drums: [
    { hit: drum(60, 1, 1.2), level: 0.36, far: 0.6, pattern: repeat("X.............x. X.........x...x.", 8) },
    { hit: gong(92, 0.8, 5), level: 0.34, far: 0.7, pattern: repeat(`X${".".repeat(127)}`, 2) },
    { hit: bell(1568, 0.5, 1), level: 0.12, side: 0.5, far: 0.9, start: 6, pattern: repeat(`x${".".repeat(31)}`, 7) },
  ],
};

/**
 * Played once. The voices add up to 10 beats and the piece has 14, which leaves four beats, about
 * 1.9 seconds at this tempo, for the last notes to ring. Flute, fiddle and strings reach their
 * long final note at beat 6, and the drums and the crash strike there too: sign 24 of their
 * patterns, at four signs a beat. If a bar changes its length, the patterns must follow.
 */
const victory: Piece = {
  tempo: 126,
  key: 293.66,
  beats: 14,
  once: true,
  room: 0.8,
  voices: [
    {
      plays: flute,
      level: 0.22,
      side: 0.2,
      far: 0.6,
      bound: true,
      octave: 1,
      score: "5,_ 5,= 5,= 1 3_ 2_ 3_ 5_ | 6 5_ 6_ 1' - - -",
    },
    {
      plays: fiddle,
      level: 0.22,
      side: -0.2,
      far: 0.5,
      bound: true,
      score: "5_ 5= 5= 1' 3'_ 2'_ 3'_ 5'_ | 6' 5'_ 6'_ 5' - - -",
    },
    {
      plays: zither,
      level: 0.6,
      side: -0.1,
      far: 0.5,
      score: "1,_ 5,_ 1_ 3_ 5_ 6_ 1'_ 3'_ | 2'= 3'= 5'= 6'= 1''_ 0_ 1 5 1' -",
    },
    { plays: strings, level: 0.18, far: 0.7, octave: -1, score: "1 - 5 - | 6 - 1 - - -" },
  ],
  drums: [
    { hit: bigDrum, level: 0.45, pattern: "X.x.X...x.x.X.X. X.xxX.xxX......." },
    { hit: midDrum, level: 0.3, side: 0.3, pattern: "..xx..xx..xx..xx xxxxxxxxX......." },
    { hit: crash, level: 0.5, far: 0.7, pattern: "X............... ........X......." },
  ],
};

/**
 * Also played once, with little room at the end: fiddle and zither fill 7 beats, the strings 8,
 * and the piece has 9. All three come down to a low 6 at beat 6. The drum, which strikes every
 * second beat, has its last blow there as sign 24, while the gong gets there by its start of 6. A
 * start counts beats and a pattern counts quarters of a beat, so moving the ending means changing
 * both.
 */
const defeat: Piece = {
  tempo: 66,
  key: 220,
  beats: 9,
  once: true,
  room: 1,
  voices: [
    { plays: fiddle, level: 0.27, side: 0.1, far: 0.8, bound: true, score: "3' 2'_ 1'_ 6 - | 5_ 3_ 2_ 3_ 6," },
    { plays: zither, level: 0.6, side: -0.3, far: 0.6, score: "6,_ 3_ 6_ 1'_ 6,_ 3_ 6_ 3_ | 2,_ 6,_ 3,_ 2_ 6,," },
    { plays: strings, level: 0.16, far: 0.8, octave: -1, score: "6 - - - | 2 3 6, -" },
  ],
  drums: [
    { hit: drum(58, 1, 1.3), level: 0.4, far: 0.7, pattern: "X.......x....... X.......X" },
    { hit: gong(74, 0.8, 5), level: 0.3, far: 0.7, start: 6, pattern: "X" },
  ],
};

/** By file name. */
export const music: Record<string, Piece> = {
  loadin_bg: opening,
  main_bg: home,
  fight_bg1: riders,
  fight_bg2: siege,
  fight_bg3: armies,
  bgm_win: victory,
  bgm_lose: defeat,
};
