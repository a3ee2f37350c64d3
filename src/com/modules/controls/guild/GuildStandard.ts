import { GameConfig } from "@com/config/GameConfig.ts";
import { GuildStandardUI } from "@generated/ui/controls/guild/GuildStandardUI.ts";

const COLOURS = 5;

/** A guild's standard: the first character of its name, on a colour that follows from its id. */
export class GuildStandard extends GuildStandardUI {
  show({ id, name }: { id: number; name: string | null }): void {
    this.Cloth.skin = GameConfig.getSpritePath("Guild", `standard_${Math.abs(id) % COLOURS}`);
    this.Initial.text = [...(name ?? "")][0];
  }
}
