import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { core, mysteriousShop } from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { checkIn } from "@com/server/operations/welfare.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// A price is paid once, and as it was shown, whatever happens between the quotation and the tap.

interface Sale {
  name: string;
  /** Opens the dialog, up to the tap that pays. */
  open: () => Promise<void>;
  pay: string;
  request: Pick<Operation, "dest" | "cmd">;
}

const item = (id: number) => game.tap(["BagList", { row: (it: GoodsData) => it.resourceValue.id === id }]);

let slot = 0;

const dialogs: Sale[] = [
  {
    name: "the shop",
    open: async () => {
      await game.open("Shop");
      await game.tap("TabList/2");
      await game.tap("ShopList/1");
    },
    pay: "ShopBuyGoodsView/Buy",
    request: core.doGetBuyShop,
  },
  {
    name: "a choice box",
    open: async () => {
      await game.open("Bag");
      await item(13021);
      await game.tap("UseButton");
      await game.tap("SelectList/0/BottombBar");
    },
    pay: "BagDirectSelectPopup/BtnConfirm",
    request: core.doGetUseDirect,
  },
  {
    name: "the merchant",
    open: async () => {
      await game.open("MysteriousShop");
      await game.tap(`Render${++slot}`);
    },
    pay: "CustomAlert/BtnConfirm",
    request: mysteriousShop.MysteriousShopBuyReq,
  },
  {
    name: "a missed day",
    open: async () => {
      await game.open("CheckIn");
      await game.tap("可补签");
    },
    pay: "CustomAlert/BtnCancel",
    request: checkIn.signNorma,
  },
];

let outdated = 0;

beforeAll(async () => {
  await game.enter({ veteran: true });
  GlobalModel.instance.subscribe("outdated", () => outdated++);
});

test.each(dialogs)(
  "$name: after a lost answer, and on a new day, its dialog is gone",
  async ({ open, pay, request }) => {
    await open();
    const [sent, before] = [game.sent(request), outdated];
    await game.disturb({ kind: "lose", on: `${request.dest}-${request.cmd}` });
    await game.tap(pay);
    await game.until(() => outdated > before);
    await game.settle();
    expect([game.sent(request), game.shows(pay)]).toEqual([sent + 1, false]);
    await game.closeAll();

    await open();
    await game.sees(pay);
    await game.later({ days: 1 });
    await game.gone(pay);
    await game.sees("数据已更新，请重新确认");
    await game.closeAll();
  },
);
