import { CharacterPanel } from "../panels/CharacterPanel.ts";

/** The character page, which replaces without asking. */
export class FormationDChaView extends CharacterPanel {
  constructor() {
    super();
    this.Hero.isDevelop = true;
    this.Stats.isShort = true;
    this.Tshi.visible = false;
  }
}
