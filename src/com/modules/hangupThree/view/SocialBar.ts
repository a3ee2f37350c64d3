/*
 * Opens the friends, mail and chat modules on taps, previews the latest chat message in one line
 * of HTML, and folds the three buttons away or back. The chat handler gets no message passed in:
 * it reads the current one from the global model when the event fires. Folding depends only on
 * `_featuState`, which flips on each tap.
 */
import { HtmlTranslator } from "@com/component/helper/HtmlTranslator.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { noteChange, shorten, Tween, ViewPart } from "@engine";
import type { HangupThreeView } from "../HangupThreeView.ts";

/** So many characters of a message fit the line. */
const PREVIEW = 9;
/**
 * Greatest text width drawn at full scale; a text 516 wide is scaled by 258 / 516 = 0.5.
 */
const LINE = 258;
/** Room for any name that can be chosen here. */
const LONGEST_NAME = 12;

/** The mail, friends and chat buttons, with the latest chat message. */
export class SocialBar extends ViewPart<HangupThreeView> {
  /** 1 shown, 2 folded away. */
  _featuState: 1 | 2 = 1;

  constructor(view: HangupThreeView) {
    super(view);
    this.onTap(view.Friend, () => ModuleManager.openByClass("Friend"));
    this.onTap(view.Mail, () => ModuleManager.openByClass("Mail"));
    this.onTap([view.ChatFrame, view.BtnChat], () => ModuleManager.openByClass("Chat"));
    this.onTap(view.BtnFeatures, this.onBtnFeatures);
    this.watch(GlobalModel.instance, "GetChatSuccessEvent", this.onChatMessage);
  }

  /** Shows the chat message that came last. */
  onChatMessage(): void {
    const chat = GlobalModel.instance.chatMessage;
    if (!chat?.message) return;
    const { type, channel, ownPlayer } = chat;
    const texts = channel === 1 ? "chat_world" : channel === 2 ? "chat_privatechat" : null;
    // The channel counts for type 1 only. Type 1 on channel 3 has no key, so the label keeps its
    // former message.
    const key = type === 1 ? texts : type === 5 ? "chat_union" : null;
    if (!key) return;
    // By whole characters: some are two units long.
    const letters = [...chat.message.replaceAll(/\s+/g, " ")];
    // Nine letters stay whole; ten become the first nine and three dots.
    const message = letters.slice(0, PREVIEW).join("") + (letters.length > PREVIEW ? "..." : "");
    const isOwn = ownPlayer?.id === DataManager.userValue.id;
    const color = isOwn ? "#1ce701" : "#FB893D";
    // Shortened before it is escaped, since a later cut could split an entity such as `&amp;`.
    const speaker = HtmlTranslator.escape(shorten(ownPlayer?.nickname ?? "", LONGEST_NAME));
    const style = "font:bold 22px py;stroke:2;strokeColor:#000000";
    this.view.ChatInputLabel.text =
      `<span style="${style};color:${color}">[${text(key)}]${speaker}</span>` +
      `<span style="${style};color:#ffffff">:&nbsp;${HtmlTranslator.escape(message)}</span>`;
    // Must follow the new text, whose width it measures.
    this.view.ChatInputLabel.scale = Math.min(1, LINE / this.view.ChatInputLabel.textWidth);
  }

  /** Folds mail, friends and chat into their button, and brings them back. */
  onBtnFeatures(): void {
    const fold = this._featuState === 1;
    this._featuState = fold ? 2 : 1;
    noteChange(this.view.BtnFeatures);
    const ways = [
      { button: this.view.Friend, shown: { x: 403, y: 0 }, folded: { x: 554, y: 0 } },
      { button: this.view.Mail, shown: { x: 516, y: 0 }, folded: { x: 590, y: 0 } },
      { button: this.view.BtnChat, shown: { x: 30, y: 0 }, folded: { x: 70, y: 0 } },
    ];
    for (const { button, shown, folded } of ways) {
      // Otherwise the end of an unfinished fold could hide a button that was just brought back.
      Tween.clearAll(button);
      if (fold) {
        this.tween(button, { ...folded, alpha: 0 }, 100, { complete: () => (button.visible = false) });
      } else {
        Object.assign(button, { visible: true, alpha: 1, scale: 1 });
        this.tween(button, shown, 200, { ease: "backOut" });
      }
    }
  }
}
