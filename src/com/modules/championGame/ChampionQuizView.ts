import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { EditTextPopup } from "@com/modules/controls/alerts/EditTextPopup.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { ChangeNumPopup } from "@com/modules/controls/counts/ChangeNumPopup.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { noteChange } from "@engine";
import type { GuessInfo, PinnacleGuessInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { ChampionQuizViewUI } from "@generated/ui/championGame/ChampionQuizViewUI.ts";
import type { Barrage } from "./Barrage.ts";
import { ChampionGameGuessPopup } from "./ChampionGameGuessPopup.ts";
import type { ChampionGameModel } from "./ChampionGameModel.ts";
import { ChampionGameReplayPopup } from "./ChampionGameReplayPopup.ts";
import { guessPhaseOf, idleNotice, isKnockout, type Moment, phaseName, Stage, stageName } from "./phases.ts";

/** Milliseconds after the countdown's end by which the server has closed the bets too. */
const CLOSING = 1000;

const pairingOf = (guess: GuessInfo | null): string => `${guess?.atkInfo?.characterId} ${guess?.defInfo?.characterId}`;

/** Why no match is shown. */
function noticeOf(moment: Moment): string {
  if (moment.curStage === Stage.Preliminaries) return text("champion_preliminarynotice");
  if (!isKnockout(moment)) return idleNotice(moment);
  return text(guessPhaseOf(moment) === "rest" ? "champion_restnotice" : "champion_nomatch");
}

/** The match that is offered for guessing, with the bet, the barrage's buttons and the way to the replays. */
export class ChampionQuizView extends ChampionQuizViewUI {
  declare readonly model: ChampionGameModel;
  readonly #barrage: Barrage;
  /** What the model held before this view's first reply may belong to an earlier round. */
  #isAnswered = false;
  readonly #countdown = new Countdown(
    this,
    (seconds) => {
      this.Time.text = seconds > 0 ? StringHelper.formatTime2(seconds) : text("champion_ended");
    },
    // In a function of its own, since the same handler would end the question of each minute.
    () => (this.#guess?.remainTime ?? 0) > 0 && this.after(CLOSING, () => this.#ask()),
  );

  constructor(barrage: Barrage) {
    super();
    this.#barrage = barrage;
    this.onTap(this.PlaceLab1, () => this.#chooseStake(this.#guess?.atkInfo));
    this.onTap(this.PlaceLab2, () => this.#chooseStake(this.#guess?.defInfo));
    this.onTap(this.BtnAgainst, this.#showDetails);
    this.onTap(this.BtnRecording, () => ChampionGameGuessPopup.Show());
    this.onTap(this.BtnExplanation, () => ExplainPopup.Show("championgame_info"));
    this.onTap(this.BtnBarrage, this.#switchBarrage);
    this.onTap(this.BtnSend, this.#writeLine);
  }

  override initialize(): void {
    this.watch(GlobalModel.instance, "outdated", this.#ask);
    // Nothing tells when a phase begins.
    this.every(MINUTE_MS, this.#ask);
    this.watch(this.model, ["FullChampionshipInfoEvent", "PinnacleBettingEvent"], this.commitData);
    this.listen(this.model, "FullChampionshipMeetHeroUpEvent", () => {
      this.#isAnswered = true;
      this.#countdown.start(this.#guess?.remainTime ?? 0);
      this.commitData();
    });
    this.#labelBarrage();
  }

  override commitData(): void {
    const info = this.model.fullChampionshipInfo;
    const phase = info && guessPhaseOf(info);
    const hasMatch = phase === "guess" || phase === "battle";
    const guess = hasMatch ? this.#guess : null;
    this.Heading.visible = Boolean(phase);
    this.RoundDesc.text = phase && stageName(info.curStage);
    this.TypesDesc.text = phaseName(phase);
    this.Notice.visible = Boolean(info) && (!hasMatch || (this.#isAnswered && !guess));
    this.IsDesc.text = info && noticeOf(info);
    this.Fight.visible = Boolean(guess);
    this.Place.visible = phase === "guess";
    this.HboxDb.visible = hasMatch && this.#isAnswered;
    this.DbNum.text = StringHelper.formatNumber(this.#coins);
    if (guess) this.#showMatch(guess);
  }

  get #guess(): GuessInfo | null {
    return (this.#isAnswered && this.model.pinnacleGuessInfo?.guessInfo) || null;
  }

  get #coins(): number {
    return this.model.pinnacleGuessInfo?.guessCurrency ?? 0;
  }

  #ask(): void {
    this.model.doPinnacleGuess();
  }

  #showMatch({ atkInfo, defInfo, betPlayer }: GuessInfo): void {
    for (const [side, figure, button] of [
      [atkInfo, this.Side1, this.PlaceLab1],
      [defInfo, this.Side2, this.PlaceLab2],
    ] as const) {
      const isBacked = betPlayer !== 0 && betPlayer === side?.characterId;
      figure.show(side, isBacked);
      button.visible = Boolean(side);
      button.label = text(isBacked ? "champion_betplaced" : "champion_bet");
    }
    const [first = 0, second = 0] = [atkInfo?.allBetNum, defInfo?.allBetNum];
    const percent = first + second > 0 ? Math.round((100 * first) / (first + second)) : 50;
    this.QuizProgr.value = percent / 100;
    this.Share1.text = `${percent}%`;
    this.Share2.text = `${100 - percent}%`;
  }

  /** Tells the player when not. */
  #mayBet(): boolean {
    const guess = this.#guess;
    if (!guess || guess.remainTime <= 0) LabelAlert.Show(text("champion_betclosed"));
    else if (guess.betPlayer !== 0) LabelAlert.Show(text("champion_hasbet"));
    else if (this.#coins <= 0) LabelAlert.Show(text("champion_nocoins"));
    else return true;
    return false;
  }

  #chooseStake(side: PinnacleGuessInfo | null | undefined): void {
    if (!side || !this.#mayBet()) return;
    const pairing = pairingOf(this.#guess);
    ChangeNumPopup.Show({
      title: text("champion_bettitle"),
      text: text("champion_bettext"),
      item: text("champion_coins"),
      itemNum: this.#coins,
      max: this.#coins,
      onChoose: (stake) => {
        // The next round may have begun while the player chose.
        if (pairingOf(this.#guess) !== pairing) LabelAlert.Show(text("champion_betclosed"));
        else if (this.#mayBet()) this.model.doPinnAcleBetting(side.characterId, stake);
      },
    });
  }

  #showDetails(): void {
    const guess = this.#guess;
    if (!guess) return;
    if (guess.remainTime > 0) LabelAlert.Show(text("champion_detailslater"));
    else ChampionGameReplayPopup.Show(guess.atkInfo, guess.defInfo, guess.pinnacleBattleInfo);
  }

  #switchBarrage(): void {
    const { model } = this;
    model.isSendBool = !model.isSendBool;
    noteChange(this.BtnBarrage);
    if (model.isSendBool) model.doPinnacleGetBarrageInfo();
    this.#barrage.switch(model.isSendBool);
    this.#labelBarrage();
  }

  #labelBarrage(): void {
    this.BarrageDesc.text = text(this.model.isSendBool ? "champion_barrageoff" : "champion_barrageon");
  }

  #writeLine(): void {
    const title = text("champion_send");
    EditTextPopup.Show((line) => this.model.doPinnacleGetBarrageGet(line), title, title);
  }
}
