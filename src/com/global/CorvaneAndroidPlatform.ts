/*
 * Answers the game's platform calls by sending named requests to the native shell and turning its
 * text answers into accounts, notices or receipts. Payment takes the longest path: the goods are
 * looked up in the charge tables, an order with its own id is built from the player and login
 * data, `receipts` is told of it, and only then is the shell asked to pay. Redelivered purchases
 * end in the same `receipts`. The only state kept here is the time used for the newest order id.
 */
import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { IPlatform, NativeRecord, StoreAccount } from "@com/platform/IPlatform.ts";
import { askShell, readAnswer } from "@com/platform/shell.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { Logger } from "@com/utils/Logger.ts";
import { asTexts } from "@com/utils/lists.ts";
import { serverTime } from "@com/utils/time.ts";
import { host } from "@engine";
import { makeOrderId, receipts } from "./receipts.ts";

/**
 * The store whose native shell hosts this build. It is installed at start-up, because it depends on layers that
 * `platform` must not import.
 */
export class CorvaneAndroidPlatform implements IPlatform {
  /**
   * In milliseconds; zero until the first order, so that one takes the server time as it is.
   */
  #lastOrder = 0;

  async PlatformInit(): Promise<NativeRecord | null> {
    return readAnswer<NativeRecord>(await askShell("enterPlatform", "platform_enterPlatform"));
  }

  async PlatformLogin(): Promise<StoreAccount | null> {
    const answer = await askShell("login", "platform_login");
    const account = readAnswer<StoreAccount & { result: number | string }>(answer);
    // `Number` lets both 1 and "1" pass. A missing account gives NaN and so null, which is why the
    // `!` holds.
    return Number(account?.result) === 1 ? asTexts(account!) : null;
  }

  async PlatformLogout(): Promise<void> {
    // Any answer that does not parse to 1, such as "0" or plain text, leaves the session and the
    // page as they are.
    if (Number.parseInt(await askShell("logout", "platform_logout"), 10) !== 1) return;
    // The page may be out of reach, as on a phone that is just waking. Nobody plays on without an account.
    connectionState.end(text("login_signedout"), text("common_tipslabel"), () => host.reload());
    host.reload();
  }

  async PlatformPay(chargeId: string, parameter: string, packageId: string, goodsName: string): Promise<void> {
    const goods = this.#goods(chargeId, parameter, packageId, goodsName);
    if (typeof goods === "string") {
      hooks.notice(text(goods));
      return;
    }
    Logger.log("角色充值下单成功");
    const order = this.#order(chargeId, parameter, packageId, goods);
    // Noted before the shell is asked, so that no answer can reach `receipts.take` ahead of its
    // order.
    receipts.ordered(order.game_orderid);
    const take = (answer: string) => receipts.take(answer, order.game_orderid);
    take(await askShell("pay", JSON.stringify(order), take));
  }

  async PlatformInfo(argument: string): Promise<void> {
    // No order id is at hand here, so the answer alone has to tell what was bought.
    receipts.take(await askShell("redeliver", argument));
  }

  PlatformExtraFuntion(kind: string): void {
    if (kind === "1" || kind === "2") void askShell("roleReport", JSON.stringify(this.#role(Number(kind))));
  }

  PlatformShare(text: string): void {
    // "a,b,c,d,e" shares the first four parts, "a,b,c" nothing. The parameter hides the imported
    // `text` in this method.
    const texts = text.split(",").slice(0, 4);
    if (texts.length === 4) void askShell("share", JSON.stringify(texts));
  }

  async PlatformCopy(content: string): Promise<void> {
    // Empty content never reaches the shell; every answer except "0" counts as copied.
    if (content && (await askShell("copy", content)) !== "0") {
      hooks.notice(text("recommendnumber_copysuccessenjoy"));
    }
  }

  /** The goods' name for the store and their count, or the text key of the reason why they cannot be bought. */
  #goods(
    chargeId: string,
    parameter: string,
    packageId: string,
    name: string,
  ): { name: string; count: number } | TextKey {
    const charge = DataManager.getJsonItem("JsonCharge", chargeId);
    if (!charge) return "charge_nochargelabel";
    if (charge.is_month === 1) return { name: text("charge_monthlabel"), count: 1 };
    // A package goes before a gift when both ids are positive. An empty id parses to NaN, fails
    // the comparison and falls through to the next case.
    const isPackage = Number.parseInt(packageId, 10) > 0;
    if (isPackage) return { name, count: charge.coins_num };
    if (Number.parseInt(parameter, 10) > 0) {
      const gift = DataManager.getJsonItem("JsonChargeGift", parameter);
      return gift ? { name: gift.name, count: 1 } : "charge_nogiftchargelabel";
    }
    return { name: text("charge_chargenumlabel", charge.coins_num), count: charge.coins_num };
  }

  #order(chargeId: string, parameter: string, packageId: string, goods: { name: string; count: number }) {
    const { userValue } = DataManager;
    const login = ModuleManager.getModelByName("Login");
    // Present, because `#goods` has already turned an unknown charge into a text key and
    // `PlatformPay` stopped there.
    const charge = DataManager.getJsonItem("JsonCharge", chargeId)!;
    // Whole seconds, as the servers expect them, but never the same twice.
    this.#lastOrder = Math.max(serverTime() * 1000, this.#lastOrder + 1000);
    // With the server time at 100 seconds, two orders in a row get 100000 and 101000; if the clock
    // then falls back to 99, the next gets 102000.
    const id = makeOrderId(this.#lastOrder, charge.id, parameter, packageId);
    return {
      goodsname: goods.name,
      count: goods.count,
      game_orderid: id,
      game_sign: "",
      game_price: charge.price.toFixed(2),
      game_area: login?.channelData.name,
      game_area_id: login?.channelData.serverId,
      game_level: String(userValue.level),
      game_role_id: String(userValue.id),
      game_role_name: userValue.nickname,
      notify_id: "-1",
      extends_info_data: id,
      game_guid: login?.accountValue.pId,
      productId: chargeId,
    };
  }

  /**
   * Without a Login model its fields are undefined, and `JSON.stringify` leaves them out of the
   * report.
   */
  #role(type: number) {
    const { userValue: user } = DataManager;
    const login = ModuleManager.getModelByName("Login");
    return {
      type,
      serverid: login?.channelData.serverId,
      servername: login?.channelData.name,
      nickname: user.nickname,
      characterid: String(user.id),
      level: String(user.level),
      vip: String(user.vip),
      gold: String(user.gold),
      familyname: user.family_name || "0",
      createtime: String(user.endu_full_time),
      familyid: String(user.family_id),
      sex: user.sex === 1 ? "男" : "女",
      battlenum: String(user.battleNum),
      fashionid: String(user.fashionId),
      pid: login?.accountValue.pId,
    };
  }
}
