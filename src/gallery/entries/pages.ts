/*
 * Two entries described as scene nodes: a full page of offers and tasks, and a board of smaller
 * parts such as buttons, prices, meters and tags. The helpers says, task and offer only return
 * plain objects; build and showBoard turn them into something displayed. Both entries await
 * startGame first.
 */
import type { SceneNode } from "../../engine/scene/format.ts";
import { build, showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

/**
 * Wraps a text for one named part: says("任务", "title") gives { title: { text: "任务" } }. With no
 * name given, the part is "text".
 */
const says = (text: string, part = "text") => ({ [part]: { text } });

/**
 * The goal is fixed at five, both in the meter and in its text: a value of 2 fills 2 / 5 = 0.4 and
 * reads "2/5". action is spread last, so its own right: 40 replaces the default 22.
 */
const task = (y: number, name: string, value: number, action: SceneNode) => ({
  is: "row",
  x: 20,
  y,
  width: 600,
  height: 116,
  children: [
    { is: "heading", x: 26, y: 16, text: name },
    { is: "meter.green", x: 26, y: 64, width: 200, value: value / 5, parts: says(`${value}/5`) },
    { is: "amount", x: 246, centerY: 18, thing: "9,99901,20000" },
    { right: 22, centerY: 0, ...action },
  ],
});

/**
 * Each card is 192 wide, so x values of 20, 224 and 428 leave gaps of 12 and end at 620, level
 * with the 600 wide sections that start at 20.
 */
const offer = (x: number, is: string, name: string, cost: string, tag: string) => ({
  is,
  x,
  y: 250,
  width: 192,
  height: 260,
  children: [
    { is: "Image", skin: "images/Common/gift.png", width: 104, height: 104, centerX: 0, top: 34 },
    { is: "heading", centerX: 0, top: 146, text: name },
    { is: "priceButton.small", centerX: 0, bottom: 18, parts: { price: { thing: cost } } },
    { is: tag, x: -2, y: 14, parts: says("限时") },
  ],
});

export default [
  {
    name: "Page",
    async show() {
      const layer = await startGame();
      // Positions are set by hand. Tasks are 116 high and 122 apart, which leaves 6 between them;
      // a change in height needs new y values here.
      const children = [
        { is: "tabs", x: 20, y: 140, labels: "日常,成就,主线", selectedIndex: 0 },
        { is: "section", x: 20, y: 200, width: 600, parts: says("今日特惠") },
        offer(20, "card", "进阶礼盒", "9,99902,0", "tag"),
        offer(224, "card.selected", "精炼礼盒", "9,99902,680", "tag.gold"),
        offer(428, "card", "元宝袋", "9,99901,1250000", "tag.green"),
        { is: "section", x: 20, y: 524, width: 600, parts: says("每日任务") },
        task(574, "挑战关卡5次", 5, { is: "button.claim", label: "领取" }),
        task(696, "强化装备5次", 2, { is: "button.go", label: "前往" }),
        task(818, "招募武将5次", 5, { is: "claimed", right: 40 }),
        { is: "priceButton", centerX: 0, y: 1000, label: "刷新", parts: { price: { thing: "9,99902,50" } } },
      ];
      const parts = { place: { skin: "sprites/Place/market.jpg" }, ...says("任务", "title") };
      layer.addChild(build({ is: "Box", width: 640, height: 1136, children: [{ is: "page", parts, children }] }));
    },
  },
  {
    name: "Layout",
    // The board goes on the stage passed in, whereas the page above is added to the layer that
    // startGame returns.
    async show(stage) {
      await startGame();
      showBoard(stage, {
        "领取、前往、完成": [
          { is: "button.claim", label: "领取" },
          { is: "button.go", label: "前往" },
          { is: "button.claim", label: "未达成", disabled: true, note: "disabled" },
          ...["claimed", "soldOut"].map((is) => ({ is })),
        ],
        价格: [
          { is: "amount", thing: "9,99901,123456789012" },
          { is: "price", thing: "9,99902,50" },
          { is: "price.need", thing: "6,12071,20" },
          { is: "priceButton", label: "招募一次", parts: { price: { thing: "6,12082,1" } } },
          { is: "priceButton.small", parts: { price: { thing: "9,99903,0" } } },
        ],
        进度: ["gold", "green", "red", "blue"].map((color) => ({
          is: `meter.${color}`,
          width: 280,
          value: 0.55,
          parts: says("110/200"),
        })),
        标签: ["tag", "tag.gold", "tag.green", "tag.blue"].map((is) => ({ is, parts: says("推荐") })),
        小标题: [{ is: "section", width: 280, parts: says("奖励预览") }],
        空列表: [{ is: "Box", width: 280, height: 170, note: "emptyHint", children: [{ is: "emptyHint" }] }],
      });
    },
  },
] satisfies Entry[];
