import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { isModuleName } from "@com/manager/ModuleName.ts";
import type { NavigationEntry } from "@com/modules/controls/home/navigationEntry.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";
import { barEntries } from "@com/modules/controls/hud/barEntries.ts";
import { gotoModule } from "@com/modules/controls/jumps.ts";
import { closePopups } from "@com/modules/controls/popup.ts";
import { jumpToGoal } from "@com/modules/controls/progress/goalJumps.ts";
import { jumpToSource } from "@com/modules/controls/sources/jump.ts";
import * as older from "@com/modules/hangup/navigationEntries.ts";
import type { HangupThreeView } from "@com/modules/hangupThree/HangupThreeView.ts";
import * as newer from "@com/modules/hangupThree/navigationEntries.ts";
import { Button, CheckBox, List, type Node, Tab } from "@engine";
import { modulePackages } from "@generated/modules.ts";
import { game } from "@test/game.ts";
import { controls } from "@test/monkey/controls.ts";
import { lineage, pathOf, screens, within } from "@test/nodes.ts";
import { beforeAll, expect, test } from "vitest";

let home: HangupThreeView;

/** The modules that are open over the home screen, by their views. */
const openModules = () =>
  new Map(
    Object.keys(modulePackages)
      .filter(isModuleName)
      .map((name) => [ModuleManager.getViewByName(name) as Node | null, name] as const)
      .filter(([view]) => view?.onStage && view !== home),
  );

function tabOf(screen: Node, name: string): string | number | undefined {
  if (screen instanceof HubView) return screen.currentIndex;
  if (name === "Formation") return ModuleManager.getViewByName(name)!.curSelect;
  if (name === "Shop") {
    const tabs = ModuleManager.getViewByName(name)!.TabList.array as readonly { name: string; selected: boolean }[];
    return tabs.find((it) => it.selected)?.name;
  }
  if (name === "PuList") return ModuleManager.getModelByName(name)!.deafultId;
  return undefined;
}

/** A button that is offered, though neither it nor anything around it hears a tap. */
const isDead = (node: Node): boolean =>
  node instanceof Button &&
  !(node instanceof CheckBox) &&
  !lineage(node).some((it) => it.locked || it.hasEventListener("click") || it instanceof List || it instanceof Tab);

/** Where the player is: the screens over the home screen from back to front, each with its tab. */
function place(): string {
  const modules = openModules();
  const dialogs: Node[] = CustomPopUpManager.dialogs;
  const open = screens().filter((it) => modules.has(it) || dialogs.includes(it));
  const names = open.map((screen) => {
    const name = modules.get(screen) ?? screen.name;
    return [name, tabOf(screen, name) ?? []].flat().join(" ");
  });
  const front = open.at(-1);
  if (front && !controls().some(({ node }) => front.contains(node))) names.push("(covered)");
  const dead = open.flatMap((it) => within(it).filter(isDead));
  return [...names, ...dead.map((it) => `(${pathOf(it)} does nothing)`)].join(" > ") || "home";
}

async function goBack(): Promise<void> {
  if (GlobalModel.instance.isBattle) await game.fight();
  closePopups(() => true);
  for (const view of openModules().keys()) CustomPopUpManager.removePopUp(view);
  await game.settle(400);
}

type Link = [label: string, follow: () => unknown];

const once = (links: Link[]): Link[] => [...new Map(links)];
const icons = (entries: NavigationEntry[]): Link[] =>
  entries.map((it) => [it.label || it.name, () => home.navigation.onClickNavigatons(it)]);
const sources = (): Link[] =>
  Object.entries(DataManager.getJson("JsonAccessIcon")!).map(([id, row]) => [
    row.module_name,
    () => jumpToSource(Number(id), "limitLevel_djbz", "index"),
  ]);

interface Links {
  of: string;
  /** Opens the screen from which they are followed. */
  from?(): Promise<unknown>;
  links(): Link[];
  lead: Record<string, string>;
}

const sourcePlaces = {};

const table: Links[] = [
  {
    of: "the bar",
    links: () => barEntries().map(({ label }) => [label, () => game.tap(`listMain/${label}`)]),
    lead: {},
  },
  {
    of: "the home screen's icons",
    links: () =>
      [...newer.activityEntries(), ...newer.featureEntries()].map(({ label }) => [
        label,
        () => {
          if (home.navigation.bottomType === 2) home.navigation.onClickChange();
          return game.tap([home, label]);
        },
      ]),
    lead: {},
  },
  {
    of: "the home screen's buttons",
    links: () =>
      "BtnRend1 BtnRend2 BtnRend3 BtnRend4 Btnzcdlb CrossServiceArena BtnChampionGame Mail"
        .split(" ")
        .map((name) => [name, () => game.tap([home, name])]),
    lead: {},
  },
  {
    of: "the older home screen's icons",
    links: () => icons([...older.activityEntries(), ...older.featureEntries()]),
    lead: {},
  },
  { of: "item sources", links: sources, lead: sourcePlaces },
  { of: "item sources, from a hub", from: () => game.open("Explore"), links: sources, lead: sourcePlaces },
  { of: "item sources, from a popup", from: () => game.open("Halo"), links: sources, lead: sourcePlaces },
  {
    of: "daily tasks",
    // The task of logging in is done before it can be seen.
    links: () =>
      DataManager.getRows("JsonEverydayTask")
        .filter((it) => it.module_name)
        .map((it) => [it.mission_info, () => gotoModule(it.module_name, it.module_type)]),
    lead: {},
  },
  {
    of: "the officer's goals",
    from: () => game.open("Formation"),
    links: () =>
      once(DataManager.getRows("JsonTargetTask").map((it) => [it.task_info.replace(/\d+/, "N"), () => jumpToGoal(it)])),
    lead: {},
  },
  {
    of: "advice",
    from: () => game.open("BStrongerPopup", 2),
    links: () =>
      DataManager.getRows("JsonBecomeStrongthcom").map(({ module_name }) => [
        module_name,
        () => game.tap(`BqList/${module_name}`),
      ]),
    lead: {},
  },
];

beforeAll(async () => {
  await game.enter({ veteran: true });
  home = await game.screen("HangupThree");
});

test.for(table)(
  "the links of $of lead to their screens and tabs",
  { timeout: 180_000 },
  async ({ of, from, links, lead }) => {
    const reached: Record<string, string> = {};
    for (const [label, follow] of links()) {
      await goBack();
      await from?.();
      await game.settle(400);
      await follow();
      await game.settle();
      reached[label] = place();
    }
    console.log("REACHED", of, JSON.stringify(reached));
    expect(reached).toEqual(lead);
  },
);
