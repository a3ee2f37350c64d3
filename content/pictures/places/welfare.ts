// The banner of gifts that have none of their own.
import { chest } from "../props/index.ts";
import { banner } from "../scenes/banner.ts";

export default [banner("welfare", { hero: "貂蝉", title: "福利活动", motto: "每日登录 好礼相赠", prize: chest(true) })];
