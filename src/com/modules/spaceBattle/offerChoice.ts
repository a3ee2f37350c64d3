import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { Image, Node } from "@engine";

/** Lets the player highlight one of the cards, none at first. Confirming only reminds them while none is chosen. */
export function offerChoice(view: Node, cards: readonly Image[], confirm: Node, reminder: TextKey): void {
  let chosen: Image | null = null;
  const choose = (card: Image | null): void => {
    chosen = card;
    for (const it of cards) it.skin = GameConfig.getImagePath("Common", it === card ? "card_select" : "card");
  };
  choose(null);
  for (const card of cards) view.onTap(card, () => choose(card));
  view.onTap(confirm, () => chosen || LabelAlert.Show(text(reminder)));
}
