// The ranked match.
import { type MaterialName, materials, thing } from "../icons.ts";
import { at, colours, mirrored, propDefs, solid, times } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { linear, type Picture, radial, svg } from "../style.ts";
import { edged } from "../ui/badge.ts";

/**
 * Builds six emblems that share this outline and differ in colours, icon and number of feathers.
 * emblem takes its gradients from the materials, draws everything around the origin from back to
 * front, and moves the result to the middle of a 300 square. The outline is used twice, in full
 * for the rim and at 0.84 for the field, so the rim is what the smaller one leaves uncovered.
 */
const shield = "M0-86Q30-62 72-68 80 48 0 96-80 48-72-68-30-62 0-86Z";

/** The emblem of the levels of one quality: the higher, the more feathers. */
function emblem(quality: number, field: MaterialName, rim: MaterialName, icon: string): Picture {
  const [light, middle, shade, edge] = materials[rim];
  const metal = linear("rim", [
    [0, light],
    [0.5, middle],
    [1, shade],
  ]);
  const enamel = radial("enamel", [
    [0, materials[field][1]],
    [1, materials[field][2]],
  ]);
  const outline = `stroke="${edge}" stroke-width="2.500" stroke-linejoin="round"`;
  const feather = `<path d="M0 0Q40-22 98-16 70 14 0 14Z" fill="url(#rim)" ${outline}/>`;
  // Quality 2 gets no feathers and quality 7 five on a side. Each further one sits 12 higher, is
  // 0.06 larger and turns 17 degrees more, from 24 down to -44, so the wing opens like a fan.
  const wings = mirrored(times(quality - 2, (i) => at(44, 30 - 12 * i, feather, 0.8 + 0.06 * i, 24 - 17 * i)));
  const sash = mirrored(solid("M0 70L84 62 112 108 84 102 76 128 44 92Z", colours.red, "down"));
  const body = `${at(0, 0, tokens.halberds, 4.4)}${wings}${sash}<path d="${shield}" fill="url(#rim)" ${outline}/>
    <path d="${shield}" transform="scale(0.84)" fill="url(#enamel)" ${outline}/>${thing(icon, -46, -46, 92, rim)}`;
  return { name: `emblem_${quality}`, svg: svg(300, 300, edged(at(150, 152, body)), metal + enamel + propDefs) };
}

export default [
  emblem(2, "jade", "bronze", "broadsword"),
  emblem(3, "blue", "silver", "crossed-swords"),
  emblem(4, "purple", "silver", "horse-head"),
  emblem(5, "orange", "gold", "wolf-head"),
  emblem(6, "yellow", "gold", "tiger-head"),
  emblem(7, "red", "gold", "dragon-head"),
] satisfies Picture[];
