import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { SkillSlotUI } from "@generated/ui/battle/itemRender/SkillSlotUI.ts";

export type Skill = Row<"JsonSkill">;

/** One skill in the skill box. */
export class SkillSlot extends SkillSlotUI<Skill | null> {
  show(skill: Skill | null, rage: number): void {
    this.dataSource = skill;
    this.visible = skill !== null;
    if (!skill) return;
    this.SkillFrame.skin = GameConfig.getFrameImagePath(`item_frame_${skill.quality}`);
    this.SkillFrame.grey = rage < skill.comsume_rage;
    this.SkillIcon.skin = GameConfig.getSkillImagePath(skill.skill_icon);
    this.SkillName.text = skill.name;
    this.SkillRageLabel.text = skill.comsume_rage > 0 ? text("battle_ragelabel") : "";
  }
}
