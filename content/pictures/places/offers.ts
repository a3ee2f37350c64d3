// The banners of what is sold for money, and of the gifts for newcomers.
import { goodPicture } from "../goods/index.ts";
import { chest, hoard } from "../props/index.ts";
import { asPrize, banner } from "../scenes/banner.ts";

/**
 * Goods come as finished drawings and need asPrize before banner can take them; props such as
 * chest and hoard are passed as they are.
 */
const prize = (good: string) => asPrize(goodPicture(good));

/**
 * Each entry gives a banner its name, hero, texts and prize; four leave out the silk and so rely
 * on banner's own choice. The texts state terms, such as double ingots on the first purchase of a
 * tier, three days in a row or seven days of gifts, so they must change together with the offer.
 * The part of a good's name after the underscore is its colour or metal, as in seal_gold.
 */
export default [
  banner("recharge", { hero: "孙权", title: "招财进宝", motto: "每档首充 双倍元宝", prize: hoard(110), silk: "amber" }),
  banner("vip", {
    hero: "曹操",
    title: "尊享特权",
    motto: "等级越高 特权越多",
    prize: prize("seal_gold"),
    silk: "violet",
  }),
  banner("fullVip", { hero: "吕布", title: "满V礼包", motto: "一步登顶 尽享尊荣", prize: chest(true) }),
  banner("firstRecharge", { hero: "赵云", title: "超级首充", motto: "名将神兵 连领三天", prize: chest(true) }),
  banner("levelGift", {
    hero: "马超",
    title: "升级贺礼",
    motto: "限时特惠 过时不候",
    prize: prize("gift-box_red"),
    silk: "blue",
  }),
  banner("packages", {
    hero: "周瑜",
    title: "直冲大礼包",
    motto: "军需齐备 一次到手",
    prize: prize("chest_red"),
    silk: "violet",
  }),
  banner("online", {
    hero: "小乔",
    title: "在线有礼",
    motto: "稍坐片刻 好礼自来",
    prize: prize("gift-box_red"),
    silk: "jade",
  }),
  banner("newcomer", { hero: "刘备", title: "初入三国", motto: "共图大业 自今日始", prize: chest(true), silk: "jade" }),
  banner("loginGift", {
    hero: "关羽",
    title: "七日豪礼",
    motto: "天天登录 名将来投",
    prize: prize("token-recruit_gold"),
  }),
  banner("recommend", {
    hero: "张飞",
    title: "呼朋唤友",
    motto: "结义同行 共领好礼",
    prize: prize("knot_red"),
    silk: "amber",
  }),
  banner("customized", {
    hero: "诸葛亮",
    title: "量身打造",
    motto: "天下无双 只此一份",
    prize: prize("jade-disc_jade"),
    silk: "blue",
  }),
  banner("silver", {
    hero: "鲁肃",
    title: "银库聚宝",
    motto: "兵马未动 粮饷先行",
    prize: prize("silver-chest_silver"),
    silk: "blue",
  }),
  banner("increasing", { hero: "孙尚香", title: "步步高升", motto: "一档更比一档厚", prize: prize("open-chest_red") }),
];
