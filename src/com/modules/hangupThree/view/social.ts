/*
 * Gives the home screen its chat preview, the folding of its social buttons, and the tap handlers
 * that open friends, chat and mail. The members work on the view itself through `this`, so labels,
 * buttons and `_featuState` are all reached there. The preview takes its message from the global
 * model at the moment of the call.
 */
import { HtmlTranslator } from "@com/component/helper/HtmlTranslator.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { Tween } from "@engine";
import { area } from "./area.ts";

/** So many characters of a message fit the line. */
const PREVIEW = 9;
/**
 * Greatest text width at full scale; a text 608 wide is halved.
 */
const LINE = 304;

/** Mail, friends and chat, with the last thing that somebody said. */
export const socialArea = area({
  /** 1 shown, 2 folded away. */
  _featuState: 1 as 1 | 2,

  /** Shows the chat message that came last. */
  onChatMessage(): void {
    const chat = GlobalModel.instance.chatMessage;
    if (!chat?.message) return;
    const { type, channel, ownPlayer } = chat;
    const texts = channel === 1 ? "chat_world" : channel === 2 ? "chat_privatechat" : null;
    const key = type === 1 ? texts : type === 5 ? "chat_union" : null;
    // Other types, and type 1 outside channels 1 and 2, leave the last preview standing.
    if (!key) return;
    // By whole characters: some are two units long.
    const letters = [...chat.message];
    const message = letters.length > PREVIEW ? `${letters.slice(0, PREVIEW).join("")}...` : chat.message;
    const isOwn = ownPlayer?.id === DataManager.userValue.id;
    const color = isOwn ? "#1ce701" : "#FB893D";
    // The name keeps its full length, so a long one makes the whole line shrink below.
    const speaker = HtmlTranslator.escape(ownPlayer?.nickname ?? "");
    const style = "font:bold 22px py;stroke:2;strokeColor:#000000";
    this.ChatInputLabel.text =
      `<span style="${style};color:${color}">[${text(key)}]${speaker}</span>` +
      `<span style="${style};color:#ffffff">:&nbsp;${HtmlTranslator.escape(message)}</span>`;
    this.ChatInputLabel.scale = Math.min(1, LINE / this.ChatInputLabel.textWidth);
  },

  /** Folds mail, friends and chat into their button, and brings them back. */
  onBtnFeatures(): void {
    const fold = this._featuState === 1;
    // Flipped before the tweens run, so a tap during the animation turns it round.
    this._featuState = fold ? 2 : 1;
    const ways = [
      { button: this.Friend, shown: { x: 403, y: 0 }, folded: { x: 554, y: 0 } },
      { button: this.Mail, shown: { x: 516, y: 0 }, folded: { x: 590, y: 0 } },
      { button: this.BtnChat, shown: { x: 600, y: -136 }, folded: { x: 600, y: -40 } },
    ];
    for (const { button, shown, folded } of ways) {
      // A fold still running would otherwise hide the button at its end, even after it was
      // unfolded.
      Tween.clearAll(button);
      if (fold) {
        Tween.to(button, { ...folded, alpha: 0 }, 100, { complete: () => (button.visible = false) });
      } else {
        // Undoes what the fold left, invisible and with alpha 0; only the position is animated on
        // the way back.
        Object.assign(button, { visible: true, alpha: 1, scale: 1 });
        Tween.to(button, shown, 200, { ease: "backOut" });
      }
    }
  },

  onClickBtnFriend(): void {
    void ModuleManager.openByClass("Friend");
  },
  onClickChatFrame(): void {
    void ModuleManager.openByClass("Chat");
  },
  onClickBtnMail(): void {
    void ModuleManager.openByClass("Mail");
  },
});
