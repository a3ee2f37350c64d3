import { AnnouncementPopup } from "@com/modules/controls/alerts/AnnouncementPopup.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { EditTextPopup } from "@com/modules/controls/alerts/EditTextPopup.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { MoneyAlert } from "@com/modules/controls/alerts/MoneyAlert.ts";
import { MarqueePopup } from "@com/modules/controls/hud/MarqueePopup.ts";
import { DropForwardAlert } from "@com/modules/controls/sources/DropForwardAlert.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { WayIntroductionPopup } from "@com/modules/controls/sources/WayIntroductionPopup.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

const tell = (yes: boolean): unknown => LabelAlert.Show(yes ? "是" : "否", 3000);
const announcement = `<font color="#7a2e12">各位主公：</font><br/>　　虎牢关前战鼓已响，今夜八点开战，请提前整顿兵马。`;

/** Notices, alerts and questions. */
const notices: Record<string, () => void> = {
  AlertNotice: () => CustomAlert.Show("网络连接已断开，请重新进入游戏。", { title: "网络提示", closable: false }),
  AlertQuestion: () =>
    CustomAlert.Show("分解后将得到将魂2000、银币3万，武将的装备会退回背包。确定要分解这三名武将吗？", {
      ask: true,
      warning: "其中有橙色武将，分解后无法找回！",
      wait: 4,
      onClose: tell,
    }),
  Toasts() {
    LabelAlert.Show("背包已满，多出的道具会通过邮件送到，请及时领取", 60_000);
    const name = (text: string, color: string) => `<span style="color:${color};font-weight:bold">${text}</span>`;
    MarqueePopup.Show(`${name("恭喜", "#ffffff")}${name("赵子龙", "#00ff00")}${name("招募到诸葛亮！", "#ffffff")}`);
  },
  MoneyAlert: () => MoneyAlert.Show(),
  ExplainPopup: () => ExplainPopup.Show("common_falseworld"),
  EditTextPopup: () => EditTextPopup.Show((text) => LabelAlert.Show(text), "修改宣言", "公会宣言："),
  AnnouncementPopup: () => AnnouncementPopup.Show({ content: announcement, reward: "0#1" }),
  DropForwardAlert: () => UseItemAlert.CheckShow(UseItemAlert.NIUDANBI, 1),
  WayIntroductionPopup: () => WayIntroductionPopup.Show(new ResourceValue({ bid: 6, id: 12071 })),
  WholeKindMissing: () => DropForwardAlert.Show(new ResourceValue({ bid: 7, id: 5 })),
};

export default Object.entries(notices).map(([name, open]) => ({
  name,
  async show() {
    await startGame();
    open();
  },
})) satisfies Entry[];
