import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import type { BossHurtPushResponse, BossInfoResponse } from "@generated/proto/com/modules/boss/data/vo.ts";
import { BossModuleUI } from "@generated/ui/boss/BossModuleUI.ts";
import { type Inspiration, inspirations } from "./BossConst.ts";
import type { BossModel } from "./BossModel.ts";
import { BossRankPopup } from "./BossRankPopup.ts";

/** Where the number of a blow appears, and how far it rises. */
const blowPath = { y: 340, rise: 70, ms: 1400 };

/** The boss with his health and his hours, and the player's attacks on him. */
export class BossView extends BossModuleUI {
  declare readonly model: BossModel;
  readonly #opening = new Countdown(
    this,
    (seconds) => this.#showTime(seconds),
    // A reply that has no time left must not cause another request at once.
    () => Number(this.model.bossInfo?.nextTime) > 0 && this.#ask(),
  );
  readonly #revival = new Countdown(this, (seconds) => {
    this.Fallen.visible = seconds > 0;
    this.ResuTime.text = text("boss_resutimelabel") + seconds + text("common_seclabel");
  });
  readonly #coolDown = new Countdown(this, (seconds) => {
    this.InspireCD.text = seconds > 0 ? text("boss_spirecdlabel") + seconds : "";
  });

  override initialize(): void {
    const { model } = this;
    const { normal, high } = inspirations;
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    this.NormalConsNum.show(normal.currency, normal.price);
    this.HignConsNum.show(high.currency, high.price);
    this.onTap(this.Close, () => ModuleManager.openByClass("Play"));
    this.onTap(this.BtnRank, () => BossRankPopup.Show());
    this.onTap(this.BtnAttack, this.#attack);
    this.onTap(this.BtnRelife, this.#revive);
    this.onTap(this.BtnNormalIns, () => this.#inspire(normal));
    this.onTap(this.BtnHighIns, () => this.#inspire(high));
    this.watch(GlobalModel.instance, ["outdated", "battleFinish", "battleError", "PushBossStateEvent"], this.#ask);
    this.listen(model, ["BossFightSuccessEvent", "BossInsprieSuccessEvent", "BossFightResuSuccessEvent"], this.#ask);
    this.listen(model, "BossInfoSuccessEvent", this.commitData);
    this.listen(model, "BossRankSuccessEvent", this.#showRank);
    this.listen(model, "PushBossHurtEvent", this.#showBlow);
  }

  override commitData(): void {
    const { bossInfo: info, isOpen } = this.model;
    if (info) {
      this.AttackImg.visible = this.CTime.visible = isOpen;
      this.InfoImg.visible = !isOpen;
      for (const button of [this.BtnAttack, this.BtnNormalIns, this.BtnHighIns]) button.disabled = !isOpen;
      if (isOpen) this.#showEfforts(info);
      else this.#showHours(info);
      this.#showBoss(info);
      this.#opening.start(info.nextTime);
      this.#revival.start(isOpen ? info.ctimeResu : 0);
      this.#coolDown.start(isOpen ? info.ctimeInspire : 0);
    }
    advanceTutorialAt(TutorialStep.WorldBossOpen);
  }

  #ask(): void {
    this.model.doBossInfo();
  }

  #showEfforts({ attackNum, hurtAddRate, totalHurt, ctimeResuGold }: BossInfoResponse): void {
    this.AttackNum.text = attackNum;
    this.HurtAdd.text = `${hurtAddRate}%`;
    this.TotalHurt.text = totalHurt;
    this.RelifeConsNum.amount = ctimeResuGold;
    // Only the ranking tells the player's place.
    if (totalHurt > 0) this.model.doBossRank();
    else this.HurtRank.text = text("rank_none");
  }

  #showRank(): void {
    this.HurtRank.text = this.model.ownRank?.rank ?? text("rank_none");
  }

  #showHours({ openTimes, lastKillRole: killer }: BossInfoResponse): void {
    this.StartTimeLbl.text = text("boss_starttimelabel") + openTimes.join(",");
    const name = killer ? `${killer.nickname}-S${killer.serverId}` : text("common_nonelabel");
    this.LastKillLbl.text = text("boss_lastkilllabel") + name;
  }

  #showTime(seconds: number): void {
    const full = StringHelper.formatTime1(seconds);
    this.CTime.text = text("boss_ctimelabel") + (seconds < HOUR_SECONDS ? StringHelper.formatTime4(seconds) : full);
    this.NextStartTimeLbl.text = text("boss_nextstarttimelabel") + full;
  }

  /** A boss who is in no table keeps the silhouette, but has his level and health. */
  #showBoss({ bossHeroId, bossLevel }: BossInfoResponse): void {
    const hero = bossHeroId > 0 ? DataManager.getJsonItem("JsonHero", bossHeroId) : null;
    const name = hero?.name ?? "";
    this.BossName.text = bossHeroId > 0 ? `BOSS${name}Lv.${bossLevel}` : text("boss_bosscomminglabel");
    this.BossBody.skin = hero ? GameConfig.getHeroBreandImagePath(hero.model_id) : "";
    this.BossImg.visible = !hero;
    const [shown, hidden] = hero ? [this.BossStandAnim, this.BossImagAnim] : [this.BossImagAnim, this.BossStandAnim];
    hidden.stop();
    if (!shown.isPlaying) shown.play(0, true);
    this.#showHealth();
  }

  #showHealth(): void {
    const { bossHeroId = 0, bossHp = 0, bossHpMax = 0 } = this.model.bossInfo ?? {};
    this.BossHp.text = bossHeroId > 0 ? `${bossHp}/${bossHpMax}` : "???/???";
    this.HpProgress.value = bossHeroId > 0 ? bossHp / Math.max(1, bossHpMax) : 1;
  }

  #showBlow({ hurt }: BossHurtPushResponse): void {
    if (!this.model.isOpen || hurt <= 0) return;
    this.#showHealth();
    Object.assign(this.Blow, { text: `-${StringHelper.formatNumber7(hurt)}`, y: blowPath.y, alpha: 1 });
    this.tween(this.Blow, { y: blowPath.y - blowPath.rise, alpha: 0 }, blowPath.ms);
  }

  #attack(): void {
    const info = this.model.bossInfo;
    if (!info) {
      refuse("list_waiting");
      return;
    }
    HeroFightSelectPopup.Show((heroes) =>
      this.model.doBossFight(info.bossHeroId, BattleHelper.getFightHeroListStr(heroes)),
    );
  }

  #revive(): void {
    if (UseItemAlert.CheckShow(UseItemAlert.GOLD, this.RelifeConsNum.amount)) this.model.doBossFightResu();
  }

  #inspire({ type, currency, price }: Inspiration): void {
    if (UseItemAlert.CheckShow(currency, price)) this.model.doBossInspirePorc(type);
  }
}
