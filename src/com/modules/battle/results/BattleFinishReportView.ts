import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { modelOf } from "@com/modules/controls/battle/army/BattleBodyRoleItem.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import type { BattleRewardResponse, BattleUserValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleFinishReportViewUI } from "@generated/ui/battle/results/BattleFinishReportViewUI.ts";
import type { BattleModel } from "../BattleModel.ts";
import { closeAfter } from "./closeAfter.ts";

const SECONDS = 3;
/** What the panel holds above the names: the title, and after a victory who has won. */
const ABOVE_NAMES = { won: 122, drawn: 76 };
const Winner = { Attackers: 1, Defenders: 2 } as const;

function serverLine(leader: BattleUserValue | undefined): string {
  const name = leader && serverName(leader.serverId);
  return name ? `S${leader.serverId}-${name}` : "";
}

function pictureOf(leader: BattleUserValue | undefined): string {
  const model = leader && modelOf(leader);
  return model ? GameConfig.getBackgroundImagePath(`${model}`) : "";
}

/** Ends a replay or a fight against the world boss: it only tells who won, with the winner on the left. */
export class BattleFinishReportView extends BattleFinishReportViewUI {
  readonly #battle: BattleModel;
  readonly #win: number;

  constructor(battle: BattleModel, { win }: BattleRewardResponse) {
    super();
    this.#battle = battle;
    this.#win = win;
    this.onTap(this.background1, this.onClickConfirm);
  }

  show(): void {
    const [attacker, defender] = [this.#leader(1), this.#leader(2)];
    const [left, right] = this.#win === Winner.Defenders ? [defender, attacker] : [attacker, defender];
    const isDecided = this.#win === Winner.Attackers || this.#win === Winner.Defenders;
    const outcome = this.#win === Winner.Attackers ? "result_attackerswin" : "result_defenderswin";
    this.EndLabel.text = text(isDecided ? outcome : "result_draw");
    this.WinLabel.visible = this.LoseLabel.visible = this.Rays.visible = this.DefPicture.grey = isDecided;
    [this.AtkName.text, this.DefName.text] = [left?.nickname, right?.nickname];
    [this.AtkPicture.skin, this.DefPicture.skin] = [pictureOf(left), pictureOf(right)];

    const servers = [serverLine(left), serverLine(right)];
    if (servers.every(Boolean) && GlobalConst.PlotBattle !== 1) [this.AtkServer.text, this.DefServer.text] = servers;
    if (!this.AtkServer.text) this.Names.height = this.AtkServer.top!;
    this.Sides.height = (isDecided ? ABOVE_NAMES.won : ABOVE_NAMES.drawn) + this.Names.height + this.Names.bottom!;

    this.entrance.play(0, false);
    const write = (seconds: number) => (this.CloseLabel.text = text("common_zxcgtime", seconds));
    closeAfter(this, SECONDS, write, () => this.onClickConfirm());
  }

  onClickConfirm(): void {
    this.#battle.dispatchEvent("ExitBattleEvent");
  }

  /** A side without a captain is named after its first player. */
  #leader(side: 1 | 2): BattleUserValue | undefined {
    const { isAttacker, ownerUsers, enemyUsers } = this.#battle;
    return this.#battle.getPlayerCaptain(side) ?? ((side === 1) === isAttacker ? ownerUsers : enemyUsers)[0];
  }
}
