import { TraitRowUI } from "@generated/ui/controls/heroes/TraitRowUI.ts";

export interface Trait {
  name: string;
  info: string;
  /** An unlocked talent, or a bond whose members are all there. */
  active?: boolean;
  icon?: string;
}

const ICON_ROOM = 68;

/** A skill, talent or bond of a hero; as high as its description needs. */
export class TraitRow extends TraitRowUI {
  constructor({ name, info, active = false, icon }: Trait) {
    super();
    if (icon) {
      Object.assign(this.Icon, { skin: icon, visible: true });
      this.Name.x += ICON_ROOM - 4;
      this.Info.x += ICON_ROOM;
      this.Info.width -= ICON_ROOM;
    }
    this.Name.text = name;
    this.Info.text = info;
    this.Info.color = active ? "#00ff00" : "#ffffff";
    this.height = Math.max(icon ? 84 : 56, this.Info.height + 22);
  }
}
