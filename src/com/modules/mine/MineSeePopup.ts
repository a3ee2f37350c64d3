import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { closeQuotes } from "@com/modules/controls/quotes.ts";
import type { OreHolePageInfoValue } from "@generated/proto/com/modules/mine/data/vo.ts";
import { MineSeePopupUI } from "@generated/ui/mine/MineSeePopupUI.ts";
import { isSamePosition, type Position, SILVER_TIME } from "./MineConst.ts";
import { MineDirectSelectPopup } from "./MineDirectSelectPopup.ts";
import { MineGainPopup } from "./MineGainPopup.ts";
import { holePicture } from "./MineSlot.ts";
import { occupy } from "./occupation.ts";

/** Milliseconds between two looks at the counters; shorter than their second, so that none is skipped. */
const COUNT_INTERVAL = 250;

/** One hole: its output, its holder and what it has produced. It has no buttons until the hole's own reply is there. */
export class MineSeePopup extends popup("MineSeePopup", MineSeePopupUI, { module: "Mine" }) {
  #position!: Position;

  override initialize(): void {
    this.onTap(this.Occupy, this.#occupy);
    this.onTap(this.Retreat, () => this.model.doGetRetreatMine(this.#position));
    this.onTap(this.AddGain, () => MineDirectSelectPopup.Show());
    this.onTap(this.AddProtect, () => MineGainPopup.Show());
    this.listen(this.model, ["getSeeMineSuccessEvent", "getMineGainOrProtectSuccessEvent"], this.#fill);
    this.listen(this.model, "seeMineFailed", this.close);
    this.listen(this.model, "holeRefused", this.#ask);
    this.listen(this.model, "getMineSuccessEvent", this.#checkHolder);
    this.listen(GlobalModel.instance, "reconnected", this.#ask);
    this.every(COUNT_INTERVAL, this.#count);
  }

  onShow(position: Position): void {
    this.#position = position;
    const row = this.model.rowOf(position);
    this.Title.text = row ? row.name : text("mine_ore");
    this.Hole.skin = holePicture(position.regionId);
    this.#ask();
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.MineOpenDetail);
  }

  #ask(): void {
    this.model.doGetSeeMine(this.#position);
    this.#fill();
  }

  /** The page behind the popup keeps reloading, and so tells when the hole has changed hands. */
  #checkHolder(): void {
    const { pageValue: hole, mine, ownInfo } = this.model;
    if (!hole) return;
    const listed = mine.pageInfo.find((it) => isSamePosition(it, hole)) ?? hole;
    const isLost = this.model.isOwn(hole) && !isSamePosition(hole, ownInfo);
    if (isLost) {
      // What they use or sell is meant for it.
      for (const Cards of [MineDirectSelectPopup, MineGainPopup]) Cards.Hide();
      closeQuotes();
    }
    if (isLost || listed.roleValue?.id !== hole.roleValue?.id) this.#ask();
  }

  #fill(): void {
    const hole = this.model.pageValue;
    const holder = hole?.roleValue;
    const isOwn = hole !== null && this.model.isOwn(hole);
    const { rates } = this.model;
    this.Num1.text = text("mine_perhour", rates ? Math.round(rates.output) : "?");
    this.Num2.text = text("mine_perhour", rates ? Math.round(rates.stones) : "?");
    this.Waiting.visible = !hole;
    this.Details.visible = Boolean(hole);
    this.Occupy.visible = Boolean(hole) && !isOwn;
    for (const node of [this.Retreat, this.AddGain, this.AddProtect, this.GainTime]) node.visible = isOwn;
    this.Occupied.visible = Boolean(holder);
    this.Free.visible = !holder;
    if (holder) {
      this.Head.show(holder);
      this.HolderName.text = holder.nickname;
      this.HolderServer.text = serverName(holder.serverId);
      this.BattleNum.text = StringHelper.formatNumber7(Number(holder.battleNum ?? 0));
    }
    this.#count();
  }

  #count(): void {
    const hole = this.model.pageValue;
    if (!hole) return;
    const { gainTime } = this.model;
    const colorWhile = (isRunning: boolean) => (isRunning ? ColorHelper.YellowString : ColorHelper.GreenString);
    this.Time.text = StringHelper.formatTime1(hole.hasTime);
    this.ProtectionTime.text = StringHelper.formatTime1(hole.pretactNum);
    this.ProtectionTime.color = colorWhile(hole.pretactNum > 0);
    this.Gain.text = text("mine_gain", hole.addNum);
    this.Gain.color = colorWhile(hole.addNum > 0);
    this.GainTime.text = StringHelper.formatTime1(gainTime);
    this.GainTime.color = colorWhile(gainTime > 0);
    this.SilverNum.text = Math.floor(hole.silverNum);
    this.ItemNum.text = Math.floor(hole.itemNum);
    AnimHelper.planAndStopAnim("AnimButtonRetreat", hole.hasTime >= SILVER_TIME, this);
  }

  #occupy(): void {
    const hole = this.model.pageValue;
    if (!hole) return;
    if (!this.model.ownInfo) {
      occupy(this.model, hole);
      if (hole.roleValue) this.close();
    } else if (hole.pretactNum !== 0) refuse("mine_protected");
    else this.#askToMove(hole);
  }

  /** The server gives up the old hole by itself. */
  #askToMove(hole: OreHolePageInfoValue): void {
    const { model } = this;
    CustomAlert.Show(text(hole.roleValue ? "mine_ifgiveup" : "mine_occupyed"), {
      ask: true,
      yes: text("mine_confirm"),
      no: text("mine_cancel"),
      onClose(yes) {
        if (!yes) return;
        occupy(model, hole);
        MineSeePopup.Hide();
      },
    });
  }
}
