// The storeys that the tower's list stacks up.
import { lattice, roof } from "../props/buildings.ts";
import { lantern } from "../props/furnishings.ts";
import { at, box, colours, darker, fill, haze, mirrored, mix, pole, propDefs, times } from "../props/paint.ts";
import { type Picture, svg } from "../style.ts";

/**
 * Draws one storey twice, lit and dark, from the same shapes. This height sets the canvas as well
 * as the posts, rail and lower ledge, so both pictures stack at the same step. The facade runs
 * from y 0 to the bottom, and the roof, plaque and doorway are laid over it.
 */
const HEIGHT = 187;

/** It has a blank plaque for the floor's number, and a doorway for the boss's head. */
function storey(name: string, isLit: boolean): Picture {
  // Dark colours are mixed from the lit ones with a night blue, so the two pictures stay in step
  // when a colour changes.
  const tone = (colour: string) => (isLit ? colour : mix(colour, "#1d2444", 0.55));
  const [red, gold] = [tone(colours.red), tone(colours.gold)];
  const window = lattice(51, 88, 22, 58, isLit ? "#ffd98c" : "#39436a");
  const posts = box(42, 50, 8, HEIGHT - 50, red, "round") + box(76, 50, 8, HEIGHT - 50, red, "round");
  // Five balusters stand 11 apart, from 48 to 92, and end at y 164, where the gold handrail runs.
  // Only the right side is described; mirrored adds the left.
  const rail =
    times(5, (i) => pole(`M${48 + i * 11} ${HEIGHT - 3}v-20`, red, 3)) + pole(`M44 ${HEIGHT - 23}H94`, gold, 3);
  const lamp = isLit ? haze(98, 84, 20, 26, colours.fire, 0.8) + at(98, 56, lantern(6).svg, 0.5) : "";
  const body = `${box(-82, 0, 164, HEIGHT, tone(colours.lacquer))}${fill("M-82 50H82V76H-82Z", colours.ink, 0.4)}
    ${box(-42, 70, 84, HEIGHT - 79, isLit ? "#e8a04c" : "#232a48", "down")}${mirrored(window + posts + rail + lamp)}
    ${box(-96, HEIGHT - 11, 192, 11, tone(colours.stone), "down")}${at(0, 50, roof(112, 46, tone("#c9923a")))}
    ${box(-54, 30, 108, 36, gold)}${box(-51, 33, 102, 30, darker(colours.blue, 0.55))}`;
  return { name, svg: svg(236, HEIGHT, at(118, 0, body), propDefs) };
}

export default [storey("storey_lit", true), storey("storey_dark", false)] satisfies Picture[];
