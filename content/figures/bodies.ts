// Bodies below the head: chests, skirts, arms, legs and capes. Chests hang from the hips at the origin.
import { at, darker, ink, lighter, type Point, patch, shape, stroke } from "@tools/figures/svg.ts";
import type { Look } from "./look.ts";

/** Height of the shoulders above the hips, and of the neck. */
export const shoulder: Record<"near" | "far", Point> = { near: [-8.6, -16.6], far: [8.2, -17.2] };
/**
 * Measured from the hips like the shoulders; y grows downwards, so this lies about 3 units above
 * them.
 */
export const neck: Point = [0.6, -20];

/** The side away from the light. */
const shade = (d: string) => patch(d, "#24102a", 0.2);

const fur = (y: number, width: number, colour: string) => {
  // Seven points stand at the middle of seven equal parts, in turn 5.5 and 3 deep. With a width of
  // 10.6 the first is at about -9.1.
  const teeth = Array.from(
    { length: 7 },
    (_, i) => `L${(-width + ((i + 0.5) * 2 * width) / 7).toFixed(1)} ${y + (i % 2 ? 3 : 5.5)}`,
  );
  // The path goes along the upper edge to the right, so the teeth must be reversed to come back
  // from right to left.
  return shape(
    `M${-width} ${y - 3}Q0 ${y - 6} ${width} ${y - 3}L${width} ${y}${teeth.reverse().join("")}L${-width} ${y}Z`,
    colour,
    1.3,
  );
};

/**
 * The shadow goes on after the garment, or the cloth would cover it.
 */
export const chest = (look: Look, back: boolean, turn: number): string =>
  garment(look, back, turn) + shade("M-9.4 -16.8L-5.4 -18Q-6.6 -9 -5 2L-9 1.4Q-10.8 -9 -9.4 -16.8Z");

const lapels = (x: number, colour: string) =>
  shape(`M${x - 7} -18.6L${x + 1} -7L${x + 7} -18.8L${x + 4.4} -19.4L${x + 0.6} -11.4L${x - 4} -19.4Z`, colour, 1.1) +
  patch(`M${x - 3} -18.6L${x + 0.6} -12.4L${x + 3.4} -18.6Z`, "#fbf5e6");

const disc = (x: number, y: number, r: number, colour: string) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${colour}" stroke="${ink}" stroke-width="1.1"/>`;

function garment(look: Look, back: boolean, turn: number): string {
  const { cloth, metal, trim, skin, woman } = look;
  // Only details such as lapels, discs and the buckle move sideways with the turn; the trunk keeps
  // its place.
  const x = turn * 2.4;
  const trunk = woman
    ? "M-8.6 -17.4Q0 -20.6 8.6 -17.4Q9.4 -9 7.8 2H-7.8Q-9.4 -9 -8.6 -17.4Z"
    : "M-9.6 -17.6Q0 -21.4 9.6 -17.6Q11 -9 9.4 2H-9.4Q-11 -9 -9.6 -17.6Z";
  // Seen from behind the belt has no buckle. It is added after the trunk in the outfits that use
  // it, so it covers the lower edge of what lies above.
  const belt = (colour: string) =>
    shape("M-10.4 -3Q0 0 10.4 -3L10.2 2.4Q0 5 -10.2 2.4Z", colour, 1.4) +
    (back ? "" : disc(x, 0.6, 2.6, lighter(colour, 0.45)));
  // Each case returns and there is no default, so under strict checks an outfit added to Look
  // without a case here fails to compile.
  switch (look.outfit) {
    case "armour":
      return (
        shape(trunk, cloth) +
        shape("M-9.4 -16.6Q0 -18.6 9.4 -16.6Q11.2 -9 9.6 -2Q0 1 -9.6 -2Q-11.2 -9 -9.4 -16.6Z", metal, 1.5) +
        (back
          ? stroke("M0 -17V0M-9 -11Q0 -9 9 -11M-9.4 -6Q0 -4 9.4 -6", darker(metal, 0.35), 1.1)
          : patch("M5 -16.6Q9 -16 9 -15.6Q10.4 -9 9 -3.4Q6.6 -2.6 5.4 -2.6Q8 -9 5 -16.6Z", lighter(metal, 0.5), 0.7) +
            disc(x - 4, -10, 3.6, lighter(metal, 0.35)) +
            disc(x + 5.2, -10, 3.2, lighter(metal, 0.35))) +
        belt(trim)
      );
    case "light":
      return (
        shape(trunk, cloth) +
        (back ? "" : lapels(x, trim)) +
        shape("M-9.6 -11Q0 -8 9.6 -11L9.4 -2Q0 1 -9.4 -2Z", metal, 1.4) +
        stroke("M-9 -6.6Q0 -3.8 9 -6.6", darker(metal, 0.4), 1.1) +
        belt(trim)
      );
    case "robe":
      return shape(trunk, cloth) + (back ? "" : lapels(x, trim)) + belt(trim);
    case "royal":
      return (
        shape(trunk, cloth) +
        (back ? "" : lapels(x, trim) + disc(x + 0.6, -7.6, 3.4, "#e8b84a") + disc(x + 0.6, -7.6, 1.3, "#b8322a")) +
        belt("#d9a441")
      );
    case "taoist":
      return (
        shape(trunk, cloth) +
        stroke("M-7 -17.6V1M7 -17.6V1", trim, 3) +
        disc(x * 0.6, -8.4, 4, "#f6f0e0") +
        patch(
          `M${x * 0.6} -12.4A4 4 0 0 1 ${x * 0.6} -4.4A2 2 0 0 1 ${x * 0.6} -8.4A2 2 0 0 0 ${x * 0.6} -12.4Z`,
          ink,
        ) +
        belt(trim)
      );
    case "silk":
      return (
        shape(trunk, cloth) +
        (back
          ? ""
          : patch(
              `M${x - 5} -17.8Q${x} -20 ${x + 5} -17.8Q${x + 3} -13 ${x} -12Q${x - 3.4} -13 ${x - 5} -17.8Z`,
              skin,
            ) + stroke(`M${x - 5.4} -18Q${x - 3} -12 ${x} -11.6Q${x + 3.4} -12 ${x + 5.4} -18`, trim, 1.8)) +
        shape("M-8.6 -5.4Q0 -3 8.6 -5.4L8.2 0.6Q0 3 -8.2 0.6Z", trim, 1.3) +
        shape(`M${x - 1.6} 0H${x + 1.8}L${x + 3.4} 12L${x + 0.4} 10L${x - 2.8} 12Z`, lighter(trim, 0.3), 1.1)
      );
    case "furs": {
      // The muscles are drawn for men seen from the front; the slanting cloth is worn by men on
      // both sides, and women get a band across the chest instead.
      const muscles = `M${x - 5.6} -10Q${x - 2} -7.4 ${x} -10Q${x + 3} -7.4 ${x + 6} -10M${x} -8V-3`;
      return (
        shape(trunk, skin) +
        (woman
          ? shape("M-9 -14Q0 -11 9 -14L9 -6.4Q0 -4 -9 -6.4Z", cloth, 1.4)
          : (back ? "" : stroke(muscles, darker(skin, 0.35), 1.1)) +
            shape("M-10 -17.4L-4 -19.4L9.8 -3L9 3.4Z", cloth, 1.4)) +
        fur(-15.4, 10.6, trim) +
        belt(darker(cloth, 0.3))
      );
    }
  }
}

/** Robes reach down to the shoes and hide the legs. */
const long = new Set<Look["outfit"]>(["robe", "royal", "taoist", "silk"]);

/** What hangs from the belt; `sway` moves its hem. */
export function skirt(look: Look, sway: number, hem: number): string {
  const { cloth, metal, trim, outfit } = look;
  // A positive sway moves the hem to the left, at most 5.4 units, as it counts up to 30. Points at
  // the waist do not get this shift, so the skirt stays on the belt.
  const s = -Math.min(sway, 30) * 0.18;
  if (outfit === "armour") {
    // The plates swing by 0.4 of the sway, up to 12 degrees, besides their own slant. The middle
    // one is drawn last and lies over the two at the sides.
    const flap = (x: number, turn: number) =>
      at(
        x,
        1,
        shape("M-5 0H5L5.8 10.4Q0 13 -5.8 10.4Z", metal, 1.4) +
          stroke("M-5 3.6Q0 5.4 5 3.6M-5.4 7Q0 9 5.4 7", darker(metal, 0.4), 1) +
          stroke("M-5.4 10.6Q0 12.8 5.4 10.6", trim, 1.5),
        turn + Math.min(sway, 30) * 0.4,
      );
    return shape(`M-9 0H9L${10 + s} 9Q0 12 ${-10 + s} 9Z`, cloth, 1.4) + flap(7.6, -12) + flap(-7.6, 12) + flap(0, 0);
  }
  if (outfit === "furs") {
    const d = `M-9.4 0H9.4L${11 + s} 8L7 6.6L${5 + s} 11L1 8L${-2 + s} 11.6L-5 7.6L${-9 + s} 10.6L${-11 + s} 6Z`;
    return shape(d, cloth, 1.5) + stroke(`M-6 2L${-6 + s} 6M0 2L${s} 7M6 2L${7 + s} 5`, trim, 1.6, 0.8);
  }
  if (outfit === "light") {
    const d = `M-9 0H9Q10.4 6 ${12 + s} 11.4L${4 + s} 12.8L${1 + s * 0.6} 5L${-2 + s} 13L${-12 + s} 11.4Q-10.4 6 -9 0Z`;
    return (
      shape(d, cloth, 1.5) + stroke(`M${-11.4 + s} 10.4L${-2.4 + s} 11.8M${4.4 + s} 11.6L${11.4 + s} 10.4`, trim, 2)
    );
  }
  // Only the long outfits come this far; the three short ones have returned, and their length does
  // not depend on `hem`.
  const wide = outfit === "silk" ? 15 : 13;
  const shadow = shade(`M-8 1H-4.4Q-6 9 ${-8 + s} ${hem}L${1 - wide + s} ${hem - 1.8}Q-10 8.6 -8 1Z`);
  // The folds begin a third of the way down and stop 4 units above the hem, with their lower ends
  // moving along with it.
  const folds = `M-4 ${hem / 3}Q-5 ${hem / 2} ${-6 + s} ${hem - 4}M4 ${hem / 3}Q5.6 ${hem / 2} ${7 + s} ${hem - 4}`;
  return (
    shape(
      `M-8.6 0H8.6Q10.6 8.6 ${wide + s} ${hem - 1.4}Q0 ${hem + 3} ${-wide + s} ${hem - 1.4}Q-10.6 8.6 -8.6 0Z`,
      cloth,
    ) +
    (outfit === "silk"
      ? shape(
          `M-8 0H8Q9.4 4 ${10.4 + s * 0.6} 9Q5 13 0 10Q-5 13 ${-10.4 + s * 0.6} 9Q-9.4 4 -8 0Z`,
          lighter(cloth, 0.3),
          1.2,
        )
      : "") +
    stroke(
      `M${0.8 - wide + s} ${hem - 3.4}Q0 ${hem + 0.8} ${wide - 0.8 + s} ${hem - 3.4}`,
      outfit === "royal" ? "#e8b84a" : trim,
      2.3,
    ) +
    shadow +
    stroke(folds, darker(cloth, 0.28), 1.3, 0.8)
  );
}

const bent = ([ax, ay]: Point, [bx, by]: Point, [cx, cy]: Point): string =>
  `M${ax.toFixed(1)} ${ay.toFixed(1)}L${bx.toFixed(1)} ${by.toFixed(1)}L${cx.toFixed(1)} ${cy.toFixed(1)}`;

/**
 * The point at `share` of the way from the first to the second: 0 gives the first, 1 the second,
 * and 0.5 the middle.
 */
const toward = ([ax, ay]: Point, [bx, by]: Point, share: number): Point => [
  ax + (bx - ax) * share,
  ay + (by - ay) * share,
];

/**
 * A wider ink line under the coloured one leaves an outline of 1.5 on both sides.
 */
const tube = (d: string, colour: string, width: number): string => stroke(d, ink, width + 3) + stroke(d, colour, width);

export function arm(look: Look, from: Point, elbow: Point, to: Point, far: boolean): string {
  const dim = (colour: string) => (far ? darker(colour, 0.22) : colour);
  const { cloth, metal, trim, skin } = look;
  if (long.has(look.outfit)) {
    // Wide sleeves hang down from the wrist.
    const wrist = toward(elbow, to, 0.86);
    const drop = look.outfit === "silk" ? 11 : 9;
    const [wx, wy] = wrist;
    // The sleeve hangs back towards the elbow: with the wrist 10 units ahead of it, the lower edge
    // trails by 3.5.
    const lag = (elbow[0] - wx) * 0.35;
    const d = `M${from[0]} ${from[1] - 3.6}Q${elbow[0]} ${elbow[1] - 4.6} ${wx} ${wy - 3.4}Q${wx + 1 + lag} ${wy + drop * 0.5} ${wx + lag} ${wy + drop}Q${elbow[0] + lag} ${elbow[1] + drop * 0.72} ${from[0] - 1} ${from[1] + 5}Z`;
    const hem = `M${wx} ${wy - 2.6}Q${wx + 1 + lag} ${wy + drop * 0.5} ${wx + lag} ${wy + drop - 0.8}`;
    return shape(d, dim(cloth)) + stroke(hem, dim(trim), 2.1);
  }
  const bare = look.outfit === "furs";
  // The bracer covers the forearm from 0.28 to 0.82 of its length, clear of elbow and hand, and is
  // drawn after the arm to lie over it. Bare arms get one in the trim colour instead of metal.
  const band = toward(elbow, to, 0.28);
  const cuff = toward(elbow, to, 0.82);
  return (
    tube(bent(from, elbow, to), dim(bare ? skin : cloth), bare && !look.woman ? 6 : 5.4) +
    tube(`M${band[0]} ${band[1]}L${cuff[0]} ${cuff[1]}`, dim(bare ? trim : metal), 5)
  );
}

/** The plate on a shoulder. */
export function pauldron(look: Look, [x, y]: Point, far: boolean): string {
  // Other outfits give an empty string, which adds nothing when the parts are joined.
  if (look.outfit !== "armour" && look.outfit !== "light") return "";
  const colour = far ? darker(look.metal, 0.22) : look.metal;
  return at(
    x,
    y,
    shape("M-6.4 3.6Q-7.6 -5.4 0 -6Q7.4 -5.4 6.2 3.6Q0 7 -6.4 3.6Z", colour, 1.5) +
      stroke("M-5.6 2.6Q0 5.6 5.4 2.6", look.trim, 1.5) +
      (far ? "" : patch("M0 -4.6Q4.6 -4 5 0Q3 -2 0 -4.6Z", "#fff", 0.55)),
  );
}

export const fist = (look: Look, [x, y]: Point, far: boolean): string =>
  `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="3.7" fill="${far ? darker(look.skin, 0.12) : look.skin}" stroke="${ink}" stroke-width="1.5"/>`;

export function leg(look: Look, from: Point, knee: Point, to: Point, far: boolean, turn: number): string {
  const dim = (colour: string) => (far ? darker(colour, 0.25) : colour);
  const trousers = look.outfit === "furs" ? look.skin : darker(look.cloth, 0.3);
  const boot = look.outfit === "silk" ? look.trim : darker(look.outfit === "armour" ? look.metal : look.cloth, 0.45);
  // The leg ends 3 units above the given point, and the shoe drawn around that point covers the
  // join.
  const ankle: Point = [to[0], to[1] - 3];
  // The boot begins 0.35 of the way from knee to ankle, over the trouser leg.
  const shin = toward(knee, ankle, 0.35);
  // Lengthens the toe with the turn: at 0 the sole ends at 4, at 1 it ends at 7.2.
  const tip = turn * 3.2;
  return (
    tube(bent(from, knee, ankle), dim(trousers), 6) +
    tube(`M${shin[0]} ${shin[1]}L${ankle[0]} ${ankle[1]}`, dim(boot), 5.6) +
    at(
      to[0],
      to[1],
      shape(`M-4.4 -4.6Q-5.4 0.4 -4 0.4H${4 + tip}Q${5.4 + tip} -3.2 ${2 + tip} -4.2Q0 -6 -4.4 -4.6Z`, dim(boot), 1.4),
    )
  );
}

/** Hangs from the shoulders; the hem trails by `sway`. */
export function cape(look: Look, sway: number, length: number, back: boolean): string {
  // Without a cape colour nothing is drawn, and the colour is known to be there for the lines
  // below.
  if (!look.cape) return "";
  const angle = (sway * Math.PI) / 180;
  // The hem swings like a pendulum around -3, -17. A length of 30 puts it at -3, 13 with no sway,
  // and at about -18, 9 with a sway of 30 degrees.
  const [hx, hy] = [-3 - Math.sin(angle) * length, Math.cos(angle) * length - 17];
  // The middle lies at half the length but takes just 0.55 of the angle, so the cape curves on its
  // way down instead of swinging like a board.
  const [mx, my] = [-3 - Math.sin(angle * 0.55) * length * 0.5, Math.cos(angle * 0.55) * length * 0.5 - 17];
  const w = back ? 13 : 11;
  return (
    shape(
      `M-9 -18Q0 -21 9 -18Q${mx + w + 2} ${my} ${hx + w + 3} ${hy - 1}Q${hx + w * 0.4} ${hy + 3.6} ${hx} ${hy + 0.6}T${hx - w} ${hy + 1}Q${mx - w - 1} ${my} -9 -18Z`,
      look.cape,
    ) +
    stroke(
      `M-4 -14Q${mx - 3} ${my} ${hx - 4} ${hy - 3}M3 -14Q${mx + 5} ${my} ${hx + 5} ${hy - 4}`,
      darker(look.cape, 0.35),
      1.4,
      0.8,
    ) +
    stroke(
      `M${hx - w + 1} ${hy - 1.4}Q${hx - 4} ${hy - 1.6} ${hx} ${hy - 2}T${hx + w + 1} ${hy - 3}`,
      lighter(look.cape, 0.35),
      1.3,
      0.8,
    )
  );
}
