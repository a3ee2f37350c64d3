// Plays scores in the numbered notation that Chinese musicians use.
//   1 to 7   steps of the scale, 0 a rest; ' above and , below the middle octave: 6, 1 1'
//   3 3_ 3=  one beat, half a beat, a quarter of a beat; * makes it half as long again
//   -        holds the note for one more beat; | is there for the eye
import { echo } from "./room.ts";
import { filter, noiseSource, rate, type Signal, silence } from "./signal.ts";

/** Gives a note; `from` is the pitch before it when the notes are bound. */
export type Instrument = (pitch: number, seconds: number, level: number, from?: number) => Signal;

export interface Voice {
  plays: Instrument;
  score: string;
  level: number;
  /** -1 is left, 1 is right. */
  side?: number;
  /** Share that goes into the room. */
  far?: number;
  octave?: number;
  /** Notes slide into each other. */
  bound?: boolean;
  /** Beat at which it comes in. */
  start?: number;
}

/** A drum or another instrument without pitch: one letter a quarter beat, X loud, x middle, o soft, . nothing. */
export interface Beat {
  hit: Signal;
  pattern: string;
  level: number;
  side?: number;
  far?: number;
  start?: number;
}

export interface Piece {
  /** Beats a minute. */
  tempo: number;
  /** Pitch of step 1. */
  key: number;
  beats: number;
  voices: Voice[];
  drums?: Beat[];
  /** Ends instead of beginning anew. */
  once?: boolean;
  room?: number;
}

const semitones = [0, 0, 2, 4, 5, 7, 9, 11];

interface Note {
  step: number | null;
  beat: number;
  beats: number;
}

export function read(score: string): Note[] {
  const notes: Note[] = [];
  let beat = 0;
  for (const sign of score.split(/[\s|]+/).filter(Boolean)) {
    if (sign === "-") {
      notes.at(-1)!.beats++;
      beat++;
      continue;
    }
    const parts = /^([0-7])('*)(,*)([_=]?)(\*?)$/.exec(sign);
    if (!parts) throw new Error(`"${sign}" is no note`);
    const [, step, up, down, short, dotted] = parts;
    const beats = (short === "_" ? 0.5 : short === "=" ? 0.25 : 1) * (dotted ? 1.5 : 1);
    const octave = up!.length - down!.length;
    notes.push({ step: step === "0" ? null : semitones[Number(step)]! + 12 * octave, beat, beats });
    beat += beats;
  }
  return notes;
}

/** Adds a note; in a looping piece what sounds beyond the end goes on at the beginning. */
function place(whole: Signal, note: Signal, at: number, level: number, once: boolean): void {
  const start = Math.round(at * rate);
  let to = (start + whole.length) % whole.length;
  for (let i = 0; i < note.length; i++) {
    whole[to]! += note[i]! * level;
    if (++to < whole.length) continue;
    if (once) return;
    to = 0;
  }
}

export function play(piece: Piece): [left: Signal, right: Signal] {
  const { tempo, key, beats, voices, drums = [], once = false, room = 0.8 } = piece;
  const beat = 60 / tempo;
  const tail = once ? 2.5 : 0;
  const dry = [silence(beats * beat + tail), silence(beats * beat + tail)] as const;
  const wet = [silence(beats * beat + tail), silence(beats * beat + tail)] as const;
  const random = noiseSource(5);

  const put = (sound: Signal, at: number, level: number, side: number, far: number) => {
    const angle = ((side + 1) * Math.PI) / 4;
    [Math.cos(angle), Math.sin(angle)].forEach((share, i) => {
      place(dry[i]!, sound, at, level * share, once);
      if (far > 0) place(wet[i]!, sound, at, level * share * far, once);
    });
  };

  for (const { plays, score, level, side = 0, far = 0.5, octave = 0, bound = false, start = 0 } of voices) {
    let before: number | undefined;
    for (const { step, beat: at, beats: length } of read(score)) {
      if (step === null) {
        before = undefined;
        continue;
      }
      const pitch = key * 2 ** (step / 12 + octave);
      // Nobody plays like a machine.
      const touch = 0.9 + 0.1 * random() + (at % 4 === 0 ? 0.08 : 0);
      const sound = plays(pitch, length * beat, touch, bound ? before : undefined);
      put(sound, (start + at) * beat + 0.004 * (1 + random()), level, side, far);
      before = pitch;
    }
  }
  const loud: Record<string, number> = { X: 1, x: 0.62, o: 0.34 };
  for (const { hit, pattern, level, side = 0, far = 0.35, start = 0 } of drums) {
    [...pattern.replaceAll(/[\s|]/g, "")].forEach((sign, i) => {
      if (loud[sign])
        put(
          hit,
          (start + i / 4) * beat + 0.002 * (1 + random()),
          level * loud[sign] * (0.94 + 0.06 * random()),
          side,
          far,
        );
    });
  }
  const [left, right] = wet.map((signal, i) => echo(signal, { size: room, spread: i * 23, round: !once }));
  return master(
    dry[0].map((value, i) => value + left![i]!),
    dry[1].map((value, i) => value + right![i]!),
    once,
  );
}

/** Even loudness for all pieces, as the small speaker of a phone gives them; peaks are rounded off softly. */
function master(left: Signal, right: Signal, once: boolean): [Signal, Signal] {
  const power = [left, right]
    .map((side) => filter(side, "high", 180).reduce((sum, value) => sum + value * value, 0))
    .reduce((sum, value) => sum + value, 0);
  const gain = 0.11 / Math.sqrt(power / (2 * left.length));
  const soft = (value: number) =>
    Math.abs(value) < 0.5 ? value : Math.sign(value) * (0.5 + 0.42 * Math.tanh((Math.abs(value) - 0.5) / 0.42));
  const fade = (i: number) => (once ? Math.min(1, i / 200, (left.length - i) / rate) : 1);
  return [left.map((value, i) => soft(value * gain) * fade(i)), right.map((value, i) => soft(value * gain) * fade(i))];
}
