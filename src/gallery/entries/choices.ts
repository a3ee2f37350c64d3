/*
 * Shows tabs, side tabs, radio buttons and check boxes on one board, most of them variations of
 * two shared base nodes.
 */
import { showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";

const box = { is: "CheckBox", skin: "images/Common/checkbox.png" };
/**
 * The empty note keeps showBoard from writing the word Tab under each row. The index starts at 0,
 * so the second label is the chosen one.
 */
const row = { is: "Tab", selectedIndex: 1, note: "" };

export default {
  name: "Choices",
  isComponent: true,
  show: (stage) =>
    showBoard(stage, {
      标签: [
        { ...row, skin: "images/Common/sy_tab.png", space: 6, labels: "英雄,装备,道具" },
        { ...row, skin: "images/Common/tab_small.png", space: 6, labels: "全部,攻击,防御,辅助", labelSize: 18 },
      ],
      页边: [
        { is: "tab.side", label: "侧边" },
        { is: "tab.side", label: "侧边", selected: true, note: "selected" },
      ],
      单选: [{ ...row, skin: "images/Common/radio.png", radio: true, space: 30, labels: "建议,错误反馈,其他问题" }],
      勾选: [
        { ...box, label: "音乐", note: "普通" },
        { ...box, label: "音效", selected: true, note: "selected" },
        { ...box, label: "推送", disabled: true, note: "disabled" },
      ],
    }),
} satisfies Entry;
