import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { medalOf } from "@com/modules/controls/ranks/RankRow.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import type { FamilyCopyInfoResponse, FamilyHurtValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionCopyLeaderUI } from "@generated/ui/unionJoin/UnionCopyLeaderUI.ts";
import { UnionCopyPopupUI } from "@generated/ui/unionJoin/UnionCopyPopupUI.ts";
import type { UnionJoinModel } from "../UnionJoinModel.ts";
import { BossActions } from "./BossActions.ts";
import { type BossRow, damageReward, lookOf } from "./bosses.ts";
import { Looking } from "./UnionBossModel.ts";
import { UnionCopyRankingPopup } from "./UnionCopyRankingPopup.ts";
import { UnionCopyRankPopup } from "./UnionCopyRankPopup.ts";
import { UnionCopyRender } from "./UnionCopyRender.ts";

/** One of the three who have dealt the most damage. */
class UnionCopyLeader extends UnionCopyLeaderUI<FamilyHurtValue | null> {
  draw(index: number): void {
    const entry = this.Data;
    this.Medal.skin = medalOf(index + 1);
    this.Name.text = entry ? entry.role?.nickname : text("union_scxyyd");
    this.BattckNum.text = entry ? StringHelper.formatNumber7(Number(entry.hurtNum)) : "";
  }
}

/** The hall's page with the ladder of bosses and the boss of the viewed floor. */
export class UnionCopyPopup extends UnionCopyPopupUI {
  declare readonly model: UnionJoinModel;
  readonly #floors = this.CopyList.of(UnionCopyRender, {
    render: (cell) => cell.draw(this.model.boss),
    tap: (row) => row && this.#look(row),
  });
  readonly #leaders = this.Leaders.of(UnionCopyLeader, { render: (cell, index) => cell.draw(index) });
  readonly #boost = new Countdown(this, (seconds) => this.#showBoost(seconds));
  readonly #rally = new Countdown(this, (seconds) => {
    this.JjTime.text = seconds > 0 ? StringHelper.formatTime1(seconds) : "";
  });

  override initialize(): void {
    const { boss } = this.model;
    this.watch(GlobalModel.instance, "outdated", this.#ask);
    // Nothing tells when others have hurt or killed the boss.
    this.every(MINUTE_MS, this.#ask);
    this.listen(boss, "familyCopyEvent", this.#showFloors);
    this.listen(
      boss,
      ["familyCopyEvent", "familyCopyFightEvent", "familyCopyMopupEvent", "familyCopyBuyEvent", "familyCopyActiEvent"],
      this.initData,
    );
    this.onTap(this.BtnRlok, () => UnionCopyRankPopup.Show());
    this.onTap(this.ReakLevel, () => UnionCopyRankingPopup.Show());
    new BossActions(this, boss);
  }

  initData(): void {
    const { familyCopyInfo: state, isFloot, guildFloor } = this.model.boss;
    const row = DataManager.getJsonItem("JsonFamilyBOSS", isFloot);
    if (!state || !row) return;
    const isAlive = isFloot === guildFloor && Number(state.remHp) > 0;
    const damage = isAlive ? Number(state.isBattleNum) : 0;
    this.Floor.visible = true;
    this.Waiting.visible = false;
    this.#showBoss(row, isAlive);
    this.#leaders.array = [0, 1, 2].map((i) => state.values[i] ?? null);
    this.Item2.show(row.killRew);
    this.Item1.show(damage > 0 ? damageReward(row.battleRew, damage) : null);
    this.ShText.visible = damage > 0;
    this.Btntz.disabled = !isAlive;
    this.Btns.disabled = damage <= 0;
    for (const node of [this.Bfb, this.Morale, this.isBuy]) node.visible = isAlive;
    if (isAlive) this.#showFight(state);
  }

  /** The page opens on the guild's floor. Later a passed floor stays in view, since its ranking may be open. */
  #ask(): void {
    const { boss } = this.model;
    if (this.Floor.visible && boss.isFloot < boss.guildFloor) boss.doFamilyCopyInfo(boss.isFloot, Looking.AtPassed);
    else boss.doFamilyCopyInfo();
  }

  #showFloors(hasMoved: number): void {
    const isFirst = this.#floors.array.length === 0;
    const rows = DataManager.getRows("JsonFamilyBOSS").filter((it) => it.id > 0);
    this.#floors.array = [...rows, null];
    if (isFirst || hasMoved) this.#floors.scrollTo(this.model.boss.guildFloor - 1);
    if (isFirst) ControlsHelper.startListAnimation(this.#floors, 0);
  }

  #showBoss(row: BossRow, isAlive: boolean): void {
    const { name, grade, body, race } = lookOf(row);
    this.Body.skin = body;
    this.Body.tint = isAlive ? 0xffffff : 0x777777;
    this.RaceImg.skin = race;
    this.Relive.text = text("union_dsj", row.hero_level);
    this.StarBox.count = row.boss_quality;
    this.BoosName.text = text("union_scdjzmz", row.id, name);
    this.BoosName.color = ColorHelper.GetColorStr(grade);
    this.Istg.visible = !isAlive;
  }

  #showFight({ hp, remHp, battleNum, buyNum }: FamilyCopyInfoResponse): void {
    const percent = hp ? (Number(remHp) * 100) / Number(hp) : 0;
    this.Bfb.value = percent / 100;
    this.JdlText.text = `${Math.ceil(percent)}%`;
    this.Num.text = battleNum;
    this.BuyNum.text = buyNum;
    this.#boost.start(this.model.boss.boostSeconds);
    this.#rally.start(this.model.boss.rallySeconds);
  }

  #showBoost(seconds: number): void {
    const level = this.model.boss.familyCopyInfo?.isac ?? 0;
    this.BattckText.text =
      seconds > 0 ? text("union_scqygjlsxsj", level, StringHelper.formatTime1(seconds)) : text("union_scqygjlzj", 0);
    this.BattckText.color = seconds > 0 ? ColorHelper.GreenString : ColorHelper.WhiteString;
  }

  #look({ id }: BossRow): void {
    const { boss } = this.model;
    if (id > boss.guildFloor) refuse("union_scxytgboss");
    else boss.doFamilyCopyInfo(id, id === boss.guildFloor ? Looking.AtCurrent : Looking.AtPassed);
  }
}
