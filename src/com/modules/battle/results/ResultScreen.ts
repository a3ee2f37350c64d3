import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isOpened } from "@com/data/openings.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { FIRST_FLOOR, NORMAL } from "@com/modules/controls/home/HomeModel.ts";
import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { type Advice, adviceFor, followAdvice } from "@com/modules/controls/progress/advice.ts";
import { type Node, sound } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { BattleHeroValue, BattleRewardResponse } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleResultViewUI } from "@generated/ui/battle/results/BattleResultViewUI.ts";
import type { BattleModel } from "../BattleModel.ts";
import { BattleDefeaRender } from "./BattleDefeaRender.ts";
import { closeAfter } from "./closeAfter.ts";

const tiles = { across: 5, mostRows: 2, width: 110, height: 124 };
const adviceRows = { across: 2, most: 7, height: 70 };
/** Where the panel begins: below the hero after a victory, below the title alone after a defeat. */
const panelTop = { win: 470, defeat: 110 };
/** The title overlaps this much of the panel. */
const UNDER_TITLE = 64;
const GAP = 10;

/** Things with a count, equal ones added up at the place of the first. */
export const merged = (rewards: readonly ResourceValue[]): ResourceValue[] =>
  ResourceHelper.rewardOverlay(rewards.filter((it) => it.num > 0));

/**
 * The screen that ends a battle: a victory with its rewards, or a defeat with advice on becoming stronger. As it is, it
 * ends a fight for a mine; the other kinds of battle change what differs.
 */
export class ResultScreen extends BattleResultViewUI {
  protected readonly battle: BattleModel;
  protected readonly result: BattleRewardResponse;
  /** Seconds after which it closes by itself; 0 leaves that to the player. */
  protected readonly seconds: number = 3;
  protected closesByBackground = true;
  /** Whether it leads on to the idle campaign, with the heroes who fought there last. */
  protected readonly leadsToFloor: boolean = true;
  /** The home screen's model. */
  protected readonly home = GlobalModel.instance.isUboThreeModel();
  #hasLeft = false;

  constructor(battle: BattleModel, result: BattleRewardResponse) {
    super();
    this.battle = battle;
    this.result = result;
    this.onTap(this.Confirm, () => this.onClickConfirm());
    this.onTap(this.background1, () => this.closesByBackground && this.onClickConfirm());
    this.onTap(this.Replay, this.onClickReplay);
  }

  show(): void {
    const { isWin } = this.result;
    sound.playMusic(GameConfig.getMusicPath(isWin ? "bgm_win" : "bgm_lose"), false);
    this.TitleBg2.skin = GameConfig.getSpritePath("Battle", isWin ? "wins" : "loseb");
    this.isWins.visible = this.Laurels.visible = this.BaseRewardImg.visible = isWin;
    this.DefeatImg.visible = !isWin;
    this.CloseLabel.visible = this.closesByBackground;
    if (isWin) {
      this.#showHero();
      this.showVictory();
      this.ani1.play();
    } else {
      this.#showAdvice();
    }
    const heroes = this.leadsToFloor && !isTutorialPending() && this.lastHeroes;
    if (heroes && this.home?.curFloorValue) {
      this.IdleFloor.visible = true;
      this.onTap(this.IdleFloor, () => {
        this.battle.goesOn = true;
        if (this.onClickConfirm()) this.fightFloor(heroes);
      });
    }
    this.#layOut();
    this.entrance.play(0, false);
    if (this.seconds === 0) return;
    const write = (left: number) => (this.CloseLabel.text = text("common_zxcgtime", left));
    closeAfter(this, this.seconds, write, () => this.onClickConfirm());
  }

  /** Whether it has left the battle. */
  onClickConfirm(): boolean {
    return this.leave();
  }

  onClickReplay(): void {
    const { BattleKey } = this.battle;
    if (this.leave()) this.battle.doCheckBattleRecord(BattleKey);
  }

  /** False if the battle was left already. */
  protected leave(): boolean {
    if (this.#hasLeft) return false;
    this.#hasLeft = true;
    this.battle.dispatchEvent("ExitBattleEvent");
    return true;
  }

  protected showVictory(): void {
    this.showRewards(merged(this.result.rewards));
  }

  /** The tiles appear one after the other. */
  protected showRewards(rewards: readonly ResourceValue[]): void {
    const list = this.RewardList.of(GoodsItemRender);
    const across = Math.min(tiles.across, rewards.length);
    const rows = Math.min(tiles.mostRows, Math.ceil(rewards.length / tiles.across));
    this.ItemRewardImg.visible = rewards.length > 0;
    if (rewards.length === 0) return;
    list.size(across * tiles.width - list.spaceX, rows * tiles.height);
    this.ItemRewardImg.height = list.top! + list.height;
    list.array = rewards;
    for (const [i, cell] of list.cells.entries()) {
      cell.BoxWin.alpha = 0;
      cell.BoxWin.y = 40;
      this.tween(cell.BoxWin, { alpha: 1, y: 0 }, 260, { ease: "backOut", delay: 400 + i * 90 });
    }
  }

  /** Puts a button that leads on beside Confirm, as the main one. */
  protected offer(button: Node, tapped: () => void): void {
    button.visible = true;
    this.Confirm.skin = GameConfig.getImagePath("Common", "btn_white_big");
    this.Confirm.width = 190;
    this.Confirm.centerX = -70;
    this.onTap(button, tapped);
  }

  /** Those who were sent to the last fight for a floor. */
  protected get lastHeroes(): string | null | undefined {
    return GlobalModel.instance.isUboThreeView()?.challenge.curFightHeroStr;
  }

  /** Goes on with the floor that comes next, or claims its gift if it is won. */
  protected fightFloor(heroes: string): void {
    const { home } = this;
    const next = home?.curFloorValue;
    if (next?.ispass) home?.doHangupFloorGift(next.floor - FIRST_FLOOR);
    else if (next) home?.doHangupFloorFight(next.floor, NORMAL, heroes);
  }

  /** The hero who stands above the rewards. */
  protected get featured(): BattleHeroValue | undefined {
    return this.battle.ownerHeros.toSorted((a, b) => b.quality - a.quality || b.level - a.level)[0];
  }

  protected isAdvised(advice: Advice): boolean {
    return isOpened(advice.open_Id);
  }

  #showHero(): void {
    const model = DataManager.getJsonItem("JsonHero", this.featured?.heroId ?? 0)?.model_id;
    this.Hero.skin = model ? GameConfig.getHeroBreandImagePath(model) : "";
  }

  #showAdvice(): void {
    const advice = adviceFor((it) => this.isAdvised(it));
    const list = this.DefeaList.of(BattleDefeaRender, { tap: (it) => it.module && followAdvice(it) });
    list.height = Math.min(adviceRows.most, Math.ceil(advice.length / adviceRows.across)) * adviceRows.height;
    list.array = advice;
    this.DefeatImg.height = list.top! + list.height + 2 * GAP;
  }

  /** Stacks the parts that are shown, and fits the whole into the screen. */
  #layOut(): void {
    const { ResTitle, ExpBox, SilverBox, ItemRewardImg, StarBox, GainRewardImg, LuckyBox } = this;
    const parts = [ResTitle, ExpBox, SilverBox, ItemRewardImg, StarBox, GainRewardImg, LuckyBox];
    this.Cheer.visible = parts.every((it) => !it.visible);
    let y = UNDER_TITLE;
    for (const part of [this.Cheer, ...parts].filter((it) => it.visible)) {
      part.y = y;
      y += part.height + GAP;
    }
    this.BaseRewardImg.height = y + GAP;

    const { isWin } = this.result;
    this.Panels.y = isWin ? panelTop.win : panelTop.defeat;
    this.Title.y = this.Panels.y - 2 * GAP;
    this.Footer.y = (isWin ? this.BaseRewardImg : this.DefeatImg).height + 2 * GAP;
    this.Panels.height = this.Footer.y + this.Footer.height;
    this.BoxFrame.height = this.Panels.y + this.Panels.height;
    this.BoxFrame.scale = Math.min(1, GameConfig.gameHeight / this.BoxFrame.height);
  }
}
