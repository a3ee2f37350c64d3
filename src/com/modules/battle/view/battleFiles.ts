import { figureId } from "@com/component/Figure.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { buffLook } from "@com/modules/controls/battle/BuffMarks.ts";
import { fightAtlasOf, lookOf } from "@com/modules/controls/battle/FightFigure.ts";
import type { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleAction, BattleMode, idsIn, secondsIn } from "../BattleConst.ts";
import type { BattleModel } from "../BattleModel.ts";
import { cellIdOf } from "../playback/courses.ts";
import { commonEffects } from "../playback/Effects.ts";
import { skillCell } from "../playback/skillCell.ts";
import { INK, LAST_HERO_WITH_CUT_IN } from "./BattleInkView.ts";
import { headPathOf } from "./HeroHead.ts";

/** The cells of a hero's skills, and those that its talents may trigger. */
function cellsOf({ attr }: BattleHeroValue): string[] {
  const skills = [...idsIn(attr?.normalskillId), ...idsIn(attr?.rageskillId)];
  const talents = idsIn(attr?.awakeSkillId).flatMap((id) => DataManager.getJsonItem("JsonSkillAwake", id) ?? []);
  return [
    ...skills.flatMap((id) => idsIn(DataManager.getJsonItem("JsonSkill", id)?.skill_cell_group)),
    ...talents
      .filter((talent) => talent.classify_awake > 1)
      .flatMap((talent) => Object.entries(talent).filter(([field]) => field.endsWith("_id")))
      .flatMap(([, entries]) => secondsIn(entries)),
  ];
}

/** What a battle will show and play. Effects are shared by all battles; the other files belong to its heroes. */
export function battleFiles(model: BattleModel): { effects: string[]; files: string[] } {
  const isArmy = model.battleMode === BattleMode.Army;
  const heroes = [...model.ownerHeros, ...model.enemyHeros];
  const partners = isArmy ? [...model.sides[1].partners, ...model.sides[2].partners] : [];
  const courses = model.courses.waiting;
  const cellIds = new Set([...heroes.flatMap(cellsOf), ...courses.map((it) => `${cellIdOf(it)}`)]);
  cellIds.delete("0");
  const cells = [...cellIds].flatMap((id) => skillCell(id) ?? []);
  const parts = cells.flatMap(({ release, track, hit }) => [release ?? [], track ?? [], hit ?? []].flat());
  const updates = courses.flatMap((it) => [...it.killerUpdate, ...it.beKillerUpdate]);
  const buffs = new Set(updates.flatMap((it) => (it.action === BattleAction.AddBuff ? secondsIn(it.buff) : [])));
  const buffEffects = [...buffs].flatMap((id) => buffLook(id) ?? []).flatMap((it) => (it.isTint ? [] : it.visual));
  const looks = heroes.map(lookOf).filter(Boolean);
  const portraits = heroes
    .filter(({ heroId }) => !isArmy && heroId <= LAST_HERO_WITH_CUT_IN)
    .flatMap(({ heroId }) => DataManager.getJsonItem("JsonHero", heroId)?.model_id ?? []);
  const effects = [...parts.map((it) => it.effect), ...buffEffects, ...Object.values(commonEffects), INK];
  const files = [
    ...looks.map((look) => GameConfig.getAnimationPath(fightAtlasOf(look))),
    ...looks.map(headPathOf),
    ...partners.flatMap((it) => lookOf(it) || []).map((look) => GameConfig.getAnimationPath(figureId(look))),
    ...portraits.map((look) => GameConfig.getHeroBreandImagePath(look)),
    ...[...parts.map((it) => it.sound.id).filter(Boolean), "rage"].map((id) => GameConfig.getSoundPath(`${id}`)),
  ];
  return {
    effects: [...new Set(effects.filter(Boolean).map((id) => GameConfig.getAnimationPath(id)))],
    files: [...new Set(files)],
  };
}
