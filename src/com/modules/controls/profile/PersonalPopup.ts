import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TOP_PLAYER_LEVEL } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { bodyOf } from "@com/modules/controls/people/PlayerHead.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { PersonalPopupUI } from "@generated/ui/controls/profile/PersonalPopupUI.ts";
import { CreatePopup } from "./CreatePopup.ts";
import { FeedbackPlace, PersonalFeedbackPopup } from "./PersonalFeedbackPopup.ts";
import { PersonalGNamePopup } from "./PersonalGNamePopup.ts";
import { PersonalSettingPopup } from "./PersonalSettingPopup.ts";
import { Stamina } from "./Stamina.ts";

const TOP_TIER = 82;
const { formatNumber } = StringHelper;

/** The player's own profile, and the way to the name, the head, the settings, the feedback form and logging out. */
export class PersonalPopup extends popup("PersonalPopup", PersonalPopupUI) {
  readonly #stamina = new Stamina(this);

  constructor() {
    super();
    this.Feedback.visible = GameConfig.isFeeback;
    this.onTap(this.Gaim, () => CreatePopup.Show());
    this.onTap(this.Ghtx, () => CreatePopup.Show(true));
    this.onTap(this.Setting, () => PersonalSettingPopup.Show());
    this.onTap(this.Feedback, () => PersonalFeedbackPopup.Show(FeedbackPlace.Game));
    this.onTap(this.Logout, this.onLogout);
    this.listen(GlobalModel.instance, "PersonalPlayerEvent", this.PersonalCallback);
    this.listen(GlobalModel.instance, "UpdatePushResources", this.users);
  }

  onShow(): void {
    this.users();
    this.#stamina.refresh();
  }

  users(): void {
    const { vip, id, nickname, battleNum, gold, silver, level, exp, max_exp, fashionId, fsiege, godjade } =
      DataManager.userValue;
    const tier = godjade > 0 ? DataManager.getJsonItem("JsonRankMatchLevel", Math.min(godjade, TOP_TIER)) : null;
    const rank = DataManager.getJsonItem("JsonTarget", DataManager.officerLevel);
    this.Head.show({ fashionId });
    this.Body.skin = bodyOf(fashionId);
    this.Vip.text = DataManager.getJsonItem("JsonVipLevelup", vip)?.display_name ?? `Vip${vip}`;
    this.Name.text = nickname;
    this.Bhid.text = text("personal_bh", id);
    this.Fighting.text = text("personal_zdl", formatNumber(battleNum));
    this.Glo1.text = text("personal_zs", formatNumber(gold));
    this.Glo2.text = text("personal_jb", formatNumber(silver));
    this.Live.text = `Lv.${level}`;
    this.JdtNum.text = level < TOP_PLAYER_LEVEL ? `${exp}/${max_exp}` : `${max_exp}/Max`;
    this.Jdt.value = level < TOP_PLAYER_LEVEL && max_exp > 0 ? exp / max_exp : 1;
    this.Gh.text = fsiege === 0 ? text("personal_wpm") : text("personal_gh", fsiege);
    this.Ch.text = text("personal_ch", tier ? tier.name : text("personal_wdw"));
    this.Official.text = rank ? text("personal_official") + rank.name : "";
  }

  /** Confirms here what the popups above have sent: they may have been closed before the reply. */
  PersonalCallback(change: number): void {
    if (change === 1) {
      PersonalGNamePopup.Hide();
      LabelAlert.Show(text("personal_ggcg"));
    } else if (change === 2) {
      PersonalFeedbackPopup.Hide();
      LabelAlert.Show(text("personal_fkcg"));
    } else if (change === 4) {
      LabelAlert.Show(text("personal_xgcg"));
    }
  }

  onLogout(): void {
    const question =
      GameConfig.LOGIN_PLATFORM === "sokim_qq"
        ? text("QQ小游戏注销后将会退出游戏，再次进入时即可进入选服界面，是否确定退出？")
        : text("注销后将返回选服界面，是否确定注销？");
    CustomAlert.Show(question, {
      title: text("personal_ts"),
      ask: true,
      yes: text("personal_qd"),
      no: text("personal_qx"),
      onClose: (yes) => GlobalModel.instance.returnLogout(yes),
    });
  }
}
