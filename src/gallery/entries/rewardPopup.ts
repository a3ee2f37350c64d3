import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

export default {
  name: "RewardPopup",
  async show() {
    await startGame();
    const things = ResourceHelper.itemStrToValue("9,99901,25000|6,12061,12|13,4104,10|9,99902,100|7,10004,1|6,12071,3");
    RewardPopup.Show(things, "恭喜获得", "活动奖励已放入背包", { onClose: () => LabelAlert.Show("已关闭") });
    RewardPopup.Show(things!.slice(0, 1), "升级奖励");
    const many = DataManager.getRows("JsonItemDirect").slice(0, 30);
    const text = "三十种道具已经放入背包，请主公尽快查看；背包放不下的部分会通过邮件送到。";
    RewardPopup.Show(
      many.map(({ id }) => new ResourceValue({ bid: 6, id, num: id })),
      "活动大奖",
      text,
    );
  },
} satisfies Entry;
