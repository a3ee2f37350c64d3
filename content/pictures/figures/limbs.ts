// Arms, hands and legs. Each piece is drawn hanging down from its joint and then turned into place.
import { at, type Point, turned } from "@tools/figures/svg.ts";
import type { HeroLook } from "../heroes.ts";
import { type Brush, lightOf, shadeOf } from "./brush.ts";
import { skinShade } from "./face.ts";
import type { Wind } from "./hair.ts";
import { beast } from "./headwear.ts";
import { along, band, distance, hang, oval, plus, times, tufts, xy } from "./shapes.ts";

/** Shoulder, elbow and wrist, or hip, knee and ankle. */
export type Limb = readonly [Point, Point, Point];

/**
 * Three drawings branch on this: `arm` hands over to `wideSleeve`, `leg` stops after the foot, and
 * `pauldron` draws nothing unless the outfit is "royal". An outfit added here changes all three.
 */
export const robed = ({ outfit }: HeroLook): boolean => ["robe", "royal", "taoist", "silk"].includes(outfit);

/** Places a piece that was drawn `length` long between two joints. */
const piece = (from: Point, to: Point, length: number, width: number, drawing: string): string =>
  at(from[0], from[1], drawing, hang(from, to), [width, distance(from, to) / length]);

/**
 * Only the upper arm and the raised cuff go through `piece` and turn with the limb. The drape is
 * built directly in the figure's coordinates, where y grows downwards, so the cloth hangs towards
 * the ground however the arm is bent.
 */
function wideSleeve(b: Brush, look: HeroLook, [shoulder, elbow, wrist]: Limb, wind: Wind): string {
  const [colour, edge] = look.outfit === "silk" ? [look.trim, look.cloth] : [look.cloth, look.trim];
  const width = look.sex === "f" ? 0.82 : 1;
  const cuff = along(elbow, wrist, 0.8);
  // Below a raised forearm the sleeve opens outwards; otherwise it would hang as a thin strip.
  const raised = cuff[1] < elbow[1] - 25;
  // Decides which way the cloth swells: 1 is right, -1 left. A raised arm is judged by wrist
  // against shoulder, so the opening faces away from the shoulder; otherwise the forearm's own
  // direction counts.
  const side = (raised ? wrist[0] < shoulder[0] : cuff[0] < elbow[0]) ? -1 : 1;
  // A raised cuff gets more cloth below it. With the elbow at y -40 and the cuff at -90, the full
  // finish gives 88 + 50 * 0.7 = 123. `Math.max` keeps a cuff below the elbow from shortening the
  // sleeve.
  const drop = (b.finish === "quick" ? 54 : 88) + Math.max(0, elbow[1] - cuff[1]) * 0.7;
  const blown = 6 + wind.force * 22 + Math.sin(wind.phase) * 5;
  // A positive turn swings a downward vector to the left. When raised, a `blown` of 17 gives 6.8 -
  // 12 = -5.2 on the right side and 18.8 on the left, so the tip leans outwards on both.
  const tip = plus(cuff, turned([0, drop], raised ? blown * 0.4 - side * 12 : blown));
  const start = plus(elbow, [-17 * side, -6]);
  const belly = plus(elbow, [-side * 24 - wind.force * 10, b.finish === "quick" ? 40 : 64]);
  const top = plus(cuff, raised ? [side * 8, -4] : [0, -15]);
  const bulge = plus(along(cuff, tip, 0.4), [side * (raised ? 36 : 16), 0]);
  const drape = `M${xy(start)}Q${xy(plus(elbow, [0, -22]))} ${xy(top)}Q${xy(bulge)} ${xy(tip)}Q${xy(belly)} ${xy(start)}Z`;
  const folds = `M${xy(along(elbow, cuff, 0.6))}Q${xy(along(cuff, belly, 0.5))} ${xy(along(tip, belly, 0.3))}`;
  // The rounded lower end passes y 56, where `piece` puts the elbow, and reaches about 68, so no
  // gap opens at the joint when the arm bends.
  const upper = b.part("M-16 0C-14 -20 14 -20 17 0L21 56Q0 80 -21 56Z", colour);
  return (
    piece(shoulder, elbow, 56, width, upper) +
    b.part(drape, colour, { depth: 9, over: b.line(folds, shadeOf(colour, 0.5), 1.6, 0.7) }) +
    b.part(band([top, along(along(top, tip, 0.5), bulge, 0.5), tip], [11, 15, 3]), edge, { depth: 3 }) +
    (raised ? piece(elbow, cuff, 44, width, b.part("M-17 30Q0 24 17 30L15 46H-15Z", edge, { depth: 3 })) : "")
  );
}

export function arm(b: Brush, look: HeroLook, limb: Limb, wind: Wind): string {
  if (robed(look)) return wideSleeve(b, look, limb, wind);
  const [shoulder, elbow, wrist] = limb;
  const { skin, cloth, plate, metal, bulk } = look;
  const shade = skinShade(skin);
  const upper =
    look.outfit === "furs"
      ? b.part("M-16 -4C-14 -22 16 -22 19 0Q20 12 16 18Q23 36 13 58Q0 70 -13 58Q-20 36 -16 20Q-20 8 -16 -4Z", skin, {
          shade,
          over: b.line("M16 18Q6 24 -4 18M4 28Q8 40 3 50", shade, 2),
        }) + b.metal("M-17 22Q0 28 18 22L19 30Q0 36 -18 30Z", metal)
      : b.part("M-15 0C-14 -18 14 -18 16 0Q24 36 17 58Q0 72 -17 58Q-22 34 -15 0Z", cloth, {
          over: b.line("M-14 42Q0 52 14 44M-8 54Q2 58 12 53", shadeOf(cloth, 0.6)),
        });
  // The drawing stops at 48 of the 54 units that `piece` spans, which leaves the last stretch
  // before the wrist to the hand.
  const lower =
    b.part("M-14 0Q0 -16 14 0L10 48H-10Z", look.outfit === "furs" ? skin : cloth, { depth: 2 }) +
    b.metal("M-17 8L0 0L17 8Q14 30 11 46H-11Q-14 30 -17 8Z", plate, { depth: 6 }) +
    b.metal("M-18 6L0 -4L18 6L16 14L0 6L-16 14ZM-13 39H13V47H-13Z", metal);
  return piece(shoulder, elbow, 56, bulk, upper) + piece(elbow, wrist, 54, bulk, lower);
}

/** A fist around something that runs at `angle`; without an angle, an open hand that continues the arm. */
export function hand(b: Brush, look: HeroLook, [, elbow, wrist]: Limb, angle?: number): string {
  const shade = skinShade(look.skin);
  // Bulk 1.3 would give 1.365 and is capped at 1.25. The quick finish enlarges after the cap, so
  // its hands can reach about 1.44.
  const size = Math.min(1.25, look.bulk * 1.05) * (b.finish === "quick" ? 1.15 : 1);
  const side = wrist[0] < elbow[0] ? -1 : 1;
  // Compared with `undefined` because 0 is a real angle, that of something upright, and must still
  // give a fist.
  if (angle === undefined) {
    const palm =
      "M-8 -10Q-12 2 -11 12L-12 26Q-9 29 -7 26L-5 17L-4 31Q-1 34 1 31L2 17L5 29Q8 31 10 27L9 10L17 13Q21 10 17 7L8 -10Z";
    return at(wrist[0], wrist[1], b.part(palm, look.skin, { shade, depth: 2, line: 1.4 }), hang(elbow, wrist), [
      size * side,
      size,
    ]);
  }
  const fist =
    b.part("M-13 -8Q-10 -15 2 -14L10 -13Q15 -10 14 -6Q17 0 14 3Q16 9 12 12Q2 16 -8 13Q-16 6 -13 -8Z", look.skin, {
      shade,
      depth: 3,
    }) + b.line("M14 -6H2M14 1H2M13 7H2M-7 -7Q0 -3 4 -9", shadeOf(shade, 0.4), 1.3);
  return at(wrist[0], wrist[1], fist, angle, [size * side, size]);
}

/** What covers a shoulder, drawn for the near one. The rarer the hero, the more it carries. */
export function pauldron(b: Brush, look: HeroLook): string {
  const { outfit, plate, metal, quality, jewel } = look;
  if (outfit === "furs")
    return look.sex === "f" ? "" : b.part(tufts(0, -8, 29, 20, 11), lightOf(look.cloth, 0.55), { depth: 5 });
  if (robed(look) && outfit !== "royal") return "";
  const lame = (i: number): string =>
    at(
      -4 - i * 5,
      i * 13 - 2,
      b.metal("M18 -12Q-10 -20 -26 6Q-4 18 20 8Z", plate, { depth: 3, pattern: "plates" }) +
        b.metal("M-28 3Q-4 14 20 5V11Q-4 21 -29 9Z", metal),
      -i * 7,
    );
  const lames = outfit === "armour" ? (quality > 3 ? 2 : 1) : 0;
  const cap =
    quality > 4 ? "M20 -18Q4 -30 -18 -20Q-30 -18 -42 -28Q-40 -4 -26 6Q0 14 22 2Z" : "M20 -16Q-14 -32 -28 4Q0 14 22 2Z";
  // The count runs backwards, 2 then 1 for two lames, so the lowest plate is painted first and the
  // higher one overlaps it, with the cap on top.
  return (
    times(lames, (i) => lame(lames - i)) +
    b.metal(cap, plate, { depth: 5, over: b.line(cap, metal, 9) }) +
    (quality > 4 && outfit === "armour"
      ? at(-6, -6, beast(b, metal, jewel), -14, 0.8)
      : b.gem(-4, -6, 4.5, quality > 3 ? jewel : metal))
  );
}

export function leg(b: Brush, look: HeroLook, [hip, knee, ankle]: Limb, toes: 1 | -1): string {
  const { plate, metal, outfit } = look;
  // Legs take only half of the extra bulk: 1.2 gives 1.1, or 1.0 for a woman.
  const width = (look.bulk + 1) / 2 - (look.sex === "f" ? 0.1 : 0);
  const leather = "#3a2a34";
  // The foot is placed without a turn, so the sole stays level whatever the shin does. A negative
  // `toes` mirrors it and also shortens it to 0.8.
  const foot = at(
    ankle[0],
    ankle[1],
    b.part(
      "M-13 -10H12Q16 2 30 5Q36 4 39 -1Q42 14 32 17H-15Q-17 4 -13 -10Z",
      robed(look) ? shadeOf(look.cloth) : leather,
      { depth: 4 },
    ) + b.part("M-16 14H35L32 20H-16Z", outfit === "armour" ? metal : "#e8dcc4", { depth: 0 }),
    0,
    [toes * width * (toes < 0 ? 0.8 : 1) * (robed(look) ? 0.8 : 1), 1],
  );
  if (robed(look)) return foot;
  const trousers =
    outfit === "armour" ? shadeOf(look.cloth, 0.45) : outfit === "light" ? lightOf(look.trim, 0.3) : look.skin;
  const thigh = b.part("M-22 -8H22Q32 50 22 88Q0 112 -22 88Q-32 50 -22 -8Z", trousers, {
    depth: 10,
    ...(outfit === "furs"
      ? { shade: skinShade(look.skin) }
      : { over: b.line("M-20 66Q-4 82 18 74M-14 84Q0 90 14 86", shadeOf(trousers, 0.6)) }),
  });
  const shin =
    b.part("M-19 4Q0 -8 19 4Q22 36 13 86H-13Q-23 36 -19 4Z", leather) +
    (outfit === "furs"
      ? b.line("M-17 32L15 46L-14 58L12 72", look.trim, 4) +
        b.part(tufts(0, 12, 27, 16, 10), lightOf(look.cloth, 0.55), { depth: 4 })
      : b.metal("M-14 10H18Q19 40 11 78L2 84L-8 78Q-16 40 -14 10Z", plate, { depth: 5 }) +
        b.metal("M-15 72Q0 78 15 72V81Q0 87 -15 81Z", metal) +
        b.metal("M2 -16Q12 -6 21 -4Q20 16 2 26Q-18 16 -19 -4Q-8 -6 2 -16Z", metal, { depth: 3 }) +
        b.fill(oval(2, 5, 6, 7), plate));
  // The shin comes after the thigh so that the knee piece hides the thigh's rounded end, and it
  // also covers the top of the foot.
  return foot + piece(hip, knee, 94, width, thigh) + piece(knee, ankle, 88, width, shin);
}
