import { DataManager } from "@com/data/DataManager.ts";
import { HangupThreeModel } from "@com/modules/hangupThree/HangupThreeModel.ts";
import { HangupThreeMapView } from "@com/modules/hangupThree/map/HangupThreeMapView.ts";
import { HeroInfo, HeroTeamInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { HangupFloorInfoResponse, HangupHeroValue } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

const team = [10100, 10103, 10109, 10121, 10133];
const enemies = [10013, 10040, 10043, 10046];

export default {
  name: "IdleMap",
  async show() {
    const stage = await startGame();
    DataManager.Heros = team.map((id, i) => {
      const heroValue = new HeroValue({ pid: i + 1, id, hp: 1200n, quality: 5, level: 30 });
      return new HeroInfo({ state: 2, teamPos: i + 1, heroValue });
    });
    const pids = team.map((_, i) => i + 1).join();
    const teamInfo = new HeroTeamInfo({ pid: 1, team: 1, upHerosPid: pids, teamPosHerosPid: pids });
    DataManager.HeroTeams = [{ teamInfo, selected: true }];
    DataManager.heroTeamData = { curTeam: 1, maxTeam: 1 };
    const model = new HangupThreeModel();
    const heros = enemies.map((id) => new HangupHeroValue({ id, level: 28, quality: 3 }));
    model.curFloorValue = new HangupFloorInfoResponse({ floor: 661012, heros });
    const map = stage.addChild(new HangupThreeMapView()).pos(0, 300);
    map.settle(model);
  },
} satisfies Entry;
