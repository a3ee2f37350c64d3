/*
 * Builds the engine's own controls in code, at fixed places on the stage, instead of describing
 * them as scene nodes for a board. Each function fills the stage for one entry and needs no
 * started game. The list entry brings its own row class, which turns a plain number into a line of
 * text.
 */
import {
  CheckBox,
  HBox,
  Label,
  List,
  type Node,
  ProgressBar,
  RichText,
  Slider,
  Tab,
  TextInput,
  View,
} from "../../engine/index.ts";
import type { Entry } from "../entry.ts";

class Row extends View {
  /**
   * Field initialisers run as soon as super() returns, so the label exists when the constructor
   * places it.
   */
  readonly #label = this.addChild(new Label());

  constructor() {
    super();
    this.size(600, 60).drawRect(0, 0, 600, 60, "#4a3a28");
    this.#label.anchorTo({ left: 20, centerY: 0 });
  }

  /**
   * The data is the bare number from the list's array, so the first row reads 第1行.
   */
  override commitData(): void {
    this.#label.text = `第${this.dataSource}行`;
  }
}

function choices(stage: Node): void {
  const tab = stage.addChild(new Tab()).pos(20, 20);
  tab.skin = "images/Common/sy_tab.png";
  tab.space = 6;
  tab.labels = "英雄,装备,道具,碎片";
  tab.selectedIndex = 1;
  const radio = stage.addChild(new Tab()).pos(20, 90);
  radio.skin = "images/Common/radio.png";
  radio.radio = true;
  radio.space = 30;
  radio.labels = "建议,错误反馈,疑问或其他问题";
  radio.selectedIndex = 0;
  const boxes = stage.addChild(new HBox()).pos(20, 140);
  boxes.space = 30;
  for (const text of ["音乐", "音效", "推送"]) boxes.addChild(new CheckBox("images/Common/checkbox.png", text));
  // With the third one disabled below, the row shows a selected, a plain and a disabled box side
  // by side.
  (boxes.children[0] as CheckBox).selected = true;
  (boxes.children[2] as CheckBox).disabled = true;
}

function amounts(stage: Node): void {
  // The index picks both the picture and the height: 0.3, at index 2, gets progress_3.png at y =
  // 20 + 2 * 24 = 68.
  [0, 0.03, 0.3, 1].forEach((value, i) => {
    const bar = stage.addChild(new ProgressBar(`images/Common/progress_${i + 1}.png`)).pos(20, 20 + i * 24);
    bar.width = 400;
    bar.value = value;
  });
  const slider = stage.addChild(new Slider("images/Common/hslider.png")).pos(20, 140);
  slider.width = 400;
  slider.value = 40;
}

function texts(stage: Node): void {
  // The empty field is there to show its prompt, the other to show text. At 310 apart and 290
  // wide, they leave a gap of 20.
  for (const [i, text] of ["", "曹孟德"].entries()) {
    const input = stage.addChild(new TextInput()).pos(20 + i * 310, 20);
    input.size(290, 44).drawRect(0, 0, 290, 44, "#111111");
    input.prompt = "点击这里输入";
    input.text = text;
  }
  const rich = stage.addChild(new RichText()).pos(20, 90);
  rich.width = 600;
  // One text mixes a styled span, coloured fonts, a forced line break, a non-breaking space and a
  // link.
  rich.text =
    "<span style='stroke:2;color:#fff;font:26px py;font-weight:bold'>恭喜</span><font color='#00ff00'size='26'>曹孟德</font>" +
    "获得神将<font color='#fdf88d'>关羽</font>，天下大势，分久必合，合久必分。<br/>招募成员，快来加入！&nbsp;<a color='#ff5c5a'>申请加入</a>";
}

function list(stage: Node): void {
  const rows = stage.addChild(new List()).pos(20, 20);
  rows.size(600, 900);
  rows.spaceY = 8;
  rows.itemRender = Row;
  // A row takes 60 + 8 = 68 in height, so about 13 of the 5,000 fit into the 900 of the list and
  // the rest must be scrolled to.
  rows.array = Array.from({ length: 5000 }, (_, i) => i + 1);
}

export default [
  { name: "Choices", show: choices },
  { name: "Amounts", show: amounts },
  { name: "Texts", show: texts },
  { name: "List", show: list },
] satisfies Entry[];
