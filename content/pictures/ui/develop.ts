// Pictures of the hero tabs.
import { type Picture, svg } from "../style.ts";

const sockets = "135,54 325,54 430,190 325,326 135,326 30,190";

/** The disc on which a hero's six rune stones lie. */
export const stoneStage: Picture = {
  name: "stone_stage",
  svg: svg(
    460,
    390,
    `<polygon points="${sockets}" fill="#101a22" fill-opacity="0.82" stroke="#c9a04e" stroke-width="4" stroke-linejoin="round"/>
    <path d="M135 54L430 190L135 326ZM325 54L30 190L325 326Z" fill="none" stroke="#5bb8ff" stroke-opacity="0.4" stroke-width="2"/>
    <circle cx="230" cy="190" r="104" fill="#16283a" stroke="#c9a04e" stroke-width="2"/>
    <circle cx="230" cy="190" r="94" fill="none" stroke="#5bb8ff" stroke-opacity="0.6" stroke-width="5" stroke-dasharray="22 6 8 6"/>`,
  ),
};
