import { TutorialStep as Step } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { begin, cell, dialog, nth, part, point, screen, toTab } from "../places.ts";
import type { Find, Route, StepHandler, StepHandlers } from "../stepHandlers.ts";

// The modes of the play hub and of the battlefield.

const PlayTab = { Tower: 0, Explore: 1, Treasure: 2, Boss: 10 } as const;
const BattlefieldTab = { Mine: 1, Arena: 3, RankMatch: 4 } as const;
/** The state of the tower's floor that can be fought. */
const OPEN_FLOOR = 1;
/** The states of the arena's rows. */
const Entry = { Own: 0, Challenge: 1, Sweep: 2 } as const;

const open = ([at, ...via]: [Find, Find]): Route => ({ at, via });
const [towerTab, play] = toTab("Play", PlayTab.Tower);
const treasures = () => screen("DailyTreasure");
const dungeon = () => dialog("DailyTreasureInterfacePopup");
const mines = () => screen("Mine");

/** For a mode that can't be played at any time: having seen it completes its guide. */
const conclude =
  (guideId: number): StepHandler =>
  (guide) => {
    GlobalModel.instance.doGuiComplete(guideId);
    guide.playDesc();
  };

/** The steps that open the dungeon of a type; its challenge is the same step for all. */
const treasure = (first: number, type: number): StepHandlers => ({
  [first]: begin(open(toTab("Play", PlayTab.Treasure))),
  [first + 1]: point({
    at: () => treasures()?.type === type && treasures()?.Details,
    via: [(guide) => cell<{ type: number }>(guide, treasures()?.dailyList, (it) => it.type === type)],
  }),
});

/** The row just above the player's, or below it for the first; without an own row, the last one within reach. */
export function arenaOpponent(rows: readonly { rank: number; state: number }[], ownRank: number): [number, string] {
  const own = rows.findLastIndex((it) => it.state === Entry.Own);
  if (own >= 0) return rows[own]!.rank === 1 ? [own + 1, "AllChallengeButton"] : [own - 1, "ChallengeButton"];
  const index = rows.findLastIndex(({ rank, state }) => state === Entry.Sweep || rank > 10 || ownRank <= 12);
  return [index, rows[index]?.state === Entry.Sweep ? "AllChallengeButton" : "ChallengeButton"];
}

export default {
  [Step.TowerOpenPlay]: begin({ at: play }),
  [Step.TowerOpen]: point({ at: towerTab, via: [play] }),
  [Step.TowerFight]: point({
    at: (guide) =>
      part(
        cell<{ state: number }>(guide, screen("TrialTower")?.TrialList, (it) => it.state === OPEN_FLOOR),
        "challenge",
      ),
    via: [towerTab, play],
  }),

  [Step.ExploreOpen]: begin(open(toTab("Play", PlayTab.Explore))),
  [Step.ExplorePress]: point({ at: () => screen("Explore")?.model.initializationData && screen("Explore")?.Explore }),

  [Step.WorldBossOpen]: begin(open(toTab("Play", PlayTab.Boss))),
  [Step.WorldBossDescription]: conclude(Step.WorldBossOpen),

  ...treasure(Step.TreasureSilverOpen, 1),
  ...treasure(Step.TreasureSoulOpen, 2),
  ...treasure(Step.TreasureAdvanceOpen, 3),
  ...treasure(Step.TreasureRefineOpen, 4),
  ...treasure(Step.TreasureStarOpen, 5),
  [Step.TreasureSilverFight]: point({
    at: (guide) => part(cell(guide, dungeon()?.popupList, nth(0)), "StatesAttitude"),
    endsAt: "click",
    hopeless: () => !dungeon()?.num,
  }),

  [Step.ArenaChallenge]: begin({
    at(guide) {
      const arena = screen("Arena");
      if (!arena?.model.isKnown) return null;
      const [index, button] = arenaOpponent(arena.ArenaList.array, arena.model.arenaInfo.rank);
      return part(cell(guide, arena.ArenaList, nth(index)), button);
    },
    via: toTab("Battlefield", BattlefieldTab.Arena),
    endsAt: "click",
  }),

  [Step.MineOpen]: begin(open(toTab("Battlefield", BattlefieldTab.Mine))),
  [Step.MineLoadInfo]: point({ at: () => null, done: () => mines()?.mineArr.length }),
  [Step.MineOpenDetail]: point({
    at: () => mines()?.Mine2,
    hopeless: () => mines()?.mineArr.length !== 1 || mines()?.mineArr[0]?.roleValue,
  }),
  [Step.MineChallenge]: point({ at: () => dialog("MineSeePopup")?.Occupy }),

  [Step.RankMatchOpen]: begin(open(toTab("Battlefield", BattlefieldTab.RankMatch))),
  [Step.RankMatchDescription]: conclude(Step.RankMatchOpen),
} satisfies StepHandlers;
