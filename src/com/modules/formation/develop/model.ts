// What the folders below this one use of the lineup's model; imports may climb only one folder.
export { Evolve, type FormationModel } from "../FormationModel.ts";
export type { HeroIntimacyData } from "../intimacy.ts";
