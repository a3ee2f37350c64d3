import { Button } from "../../engine/index.ts";
import type { Entry } from "../entry.ts";

export default {
  name: "Button",
  show(stage) {
    ["普通", "按下", "不可用"].forEach((text, i) => {
      const button = stage.addChild(new Button("images/Common/btn_gold.png", text)).pos(40 + i * 200, 60);
      button.selected = i === 1;
      button.disabled = i === 2;
    });
  },
} satisfies Entry;
