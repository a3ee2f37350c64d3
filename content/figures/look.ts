// From the description of a hero to the colours and parts of his small figure.
import { darker, lighter, mix } from "@tools/figures/svg.ts";
import type { Hair, HeroLook, Skin } from "../pictures/heroes.ts";

export interface Look extends Pick<HeroLook, "head" | "beard" | "outfit" | "mood" | "weapon"> {
  /** Colours. */
  skin: string;
  hair: string;
  cloth: string;
  /** Armour plates and helmet. */
  metal: string;
  /** Edges, belts, plumes, ornaments. */
  trim: string;
  cape?: string;
  woman: boolean;
  /** Height and width of the body; 1 is ordinary. */
  size: number;
  bulk: number;
}

const skins: Record<Skin, string> = {
  fair: "#ffdfc0",
  warm: "#f6cc9f",
  tan: "#e2a878",
  dark: "#bd7d50",
  red: "#d2795a",
};

const hairs: Record<Hair, string> = {
  black: "#2a2028",
  brown: "#5a3420",
  grey: "#8d8890",
  white: "#ece8e0",
  red: "#8f3a20",
};

/** Those who fight with the heaviest weapons, or without any, are giants. */
const heavy = new Set(["axe", "hammer", "fists", "twinHalberds"]);

export function lookOf({ skin, hair, cloth, trim, sex, ...rest }: HeroLook): Look {
  const { outfit, weapon, mood } = rest;
  const woman = sex === "f";
  const giant = !woman && heavy.has(weapon) && outfit !== "light";
  const armoured = outfit === "armour" || outfit === "royal";
  return {
    ...rest,
    skin: skins[skin],
    hair: hairs[hair],
    cloth: outfit === "armour" ? darker(mix(cloth, trim, 0.25), 0.3) : cloth,
    metal: outfit === "armour" ? mix(cloth, "#c8ccd4", 0.22) : lighter(mix(cloth, "#9aa0a8", 0.4), 0.15),
    trim,
    cape: armoured && !giant ? darker(cloth, 0.12) : undefined,
    woman,
    size: giant ? 1.06 : woman ? 0.97 : 1,
    bulk: giant ? 1.2 : mood === "wild" ? 1.1 : 1,
  };
}
