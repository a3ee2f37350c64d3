// What a small figure looks like. A figure is put together from these parts; the motions are the same for all.

export type Hat =
  | "none"
  | "topknot"
  | "crown"
  | "helmet"
  | "plumedHelmet"
  | "feathers"
  | "wings"
  | "horns"
  | "scarf"
  | "hat"
  | "beads"
  | "buns"
  | "longHair"
  | "pins"
  | "bald"
  | "wild";

export type Beard = "none" | "moustache" | "goatee" | "long" | "full" | "bushy";

export type Dress = "armour" | "robe" | "gown" | "hide";

export type Arm =
  | "sword"
  | "twinSwords"
  | "blade"
  | "glaive"
  | "spear"
  | "serpentSpear"
  | "halberd"
  | "twinHalberds"
  | "axe"
  | "hammer"
  | "bow"
  | "fan"
  | "staff"
  | "scroll"
  | "zither"
  | "whip"
  | "fists";

export interface Look {
  skin: string;
  hair: string;
  /** Robe or what shows under the armour. */
  cloth: string;
  /** Armour plates and helmet. */
  metal: string;
  /** Edges, belts, plumes, ornaments. */
  trim: string;
  cape?: string;
  hat: Hat;
  beard: Beard;
  dress: Dress;
  arm: Arm;
  woman?: boolean;
  /** 1 is an ordinary person. */
  size?: number;
  /** Width of the body; 1 is ordinary. */
  bulk?: number;
}
