/*
 * Guides the player in equipping, strengthening and refining gear, then in drawing and wearing
 * halos and rune stones. The steps are routes over lookups that read the open dialogs and the worn
 * pieces afresh, so the hand follows whatever hero is selected at that moment. Routes shared by
 * several guides are constants that the table reuses, whole or in parts. Where a step depends on
 * stock or on a free offer, `done` or `hopeless` ends it instead of leaving the hand on a control
 * that no longer serves.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { isStoneFree } from "@com/data/stoneGift.ts";
import { equipRow } from "@com/data/thingRows.ts";
import { TutorialStep as Step } from "@com/data/tutorial.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import {
  begin,
  cell,
  closeReward,
  dialog,
  feature,
  head,
  lineup,
  nav,
  nth,
  onTab,
  openHeroTab,
  part,
  point,
  screen,
  selectedHero,
  toHeroTab,
  toLineup,
} from "../places.ts";
import { challenge, challengeFromCard } from "../routes.ts";
import type { Find, Route, StepHandlers } from "../stepHandlers.ts";

// What heroes wear: equipment, halos and rune stones.

const WEAPON = 1;
/** The tab of the rune stones, in the shop as in the bag. */
const STONE_TAB = 5;

const master = () => dialog("FormationEquipMasterView");
const training = () => dialog("EquipTrainView");
const equipPicker = () => dialog("EquipSelectPopup");
const haloPicker = () => dialog("HaloSelectPopup");
const purchase = () => dialog("ShopBuyGoodsView");
/**
 * Pieces without a row are dropped: three worn pieces, one of them unknown to `equipRow`, give two
 * rows. An undefined `pid` is asked for as 0, so callers need no check for a missing hero.
 */
const wornBy = (pid = 0) => DataManager.getEquipListWithHeroPid(pid).flatMap((it) => equipRow(it) ?? []);

/** The first slot whose hero has no weapon; -1 when there is none. */
const unarmed = (): number =>
  DataManager.upHeros.findIndex(
    ({ heroInfo }) => heroInfo && !wornBy(heroInfo.heroValue?.pid).some((it) => it.minor_type === WEAPON),
  );

/** The selected hero's best piece in the equipment master. */
const bestPiece: Find = () => {
  // Sorting in place is harmless, since `flatMap` has made a new array. Equal qualities keep their
  // order: qualities 3, 5, 5 with minor types 1, 2, 4 choose type 2 and so `Border2`. With nothing
  // worn, `best` is undefined and the lookup finds nothing.
  const [best] = wornBy(selectedHero()?.pid).sort((a, b) => b.quality - a.quality);
  return best && part(master(), `Border${best.minor_type}`);
};

const equipAll: Route = { at: onTab(Training.Equip, "BtnOneEquip"), via: toHeroTab(Training.Equip) };
/**
 * Left without a `Route` annotation on purpose of typing: `via` is optional there, and
 * `StrengthenOnce` spreads it into its own path.
 */
const openMaster = { at: onTab(Training.Equip, "BtnMaster"), via: toHeroTab(Training.Equip) };
const drawHalo: Route = { at: () => screen("Halo")?.BlessingOne, endsAt: "click" };

export default {
  [Step.EquipFight]: begin(challenge),
  [Step.EquipPick]: point({
    // An empty picker shows `None`, and then there is no row to point at. With the picker closed
    // this test passes, but there is no list either, so the path through the lineup takes over.
    at: (guide) => !equipPicker()?.None.visible && cell(guide, equipPicker()?.PickList, nth(0)),
    via: [(guide) => head(guide, unarmed()), () => lineup()?.EquipImg1, toLineup],
    // Ends the tutorial when each hero has a weapon or the open picker is empty. A closed picker
    // gives undefined, which does not count as empty.
    hopeless: () => unarmed() < 0 || equipPicker()?.None.visible,
  }),
  [Step.EquipDone]: point({ at: () => equipPicker()?.BtnSelect }),
  [Step.EquipPress]: point(equipAll),

  [Step.EquipAllOpenFormation]: begin({ at: toLineup }),
  [Step.EquipAllPress]: point({ at: () => lineup()?.EquipBtnOne, via: [toLineup] }),
  [Step.EquipAllFight]: point(challenge),
  [Step.EquipAllFightFromFloorBox]: point(challengeFromCard),

  [Step.StrengthenOpenFormation]: begin({ at: toLineup }),
  [Step.StrengthenAll]: point({ at: () => lineup()?.EquipBtnSting, via: [toLineup] }),
  [Step.StrengthenOpenMaster]: point(openMaster),
  [Step.StrengthenOnce]: point({ at: bestPiece, via: [openMaster.at, ...openMaster.via] }),
  [Step.StrengthenClose]: point({ at: () => training()?.BtnClose, done: () => !training() }),
  [Step.StrengthenCloseMaster]: point({ at: () => master()?.Close, done: () => !master() }),

  [Step.RefineEquipAll]: begin(equipAll),
  [Step.RefineOpenMaster]: point(openMaster),
  [Step.RefineOpenTraining]: point({ at: bestPiece, hopeless: () => wornBy(selectedHero()?.pid).length === 0 }),
  [Step.RefineAddMaterial]: point({
    at: () => training()?.AddEquip,
    endsAt: "click",
    // The comparison with false matters: while the panel is closed the value is undefined, and a
    // mere negation would take that for finished.
    done: () => training()?.Materials.visible === false,
  }),
  [Step.RefinePress]: point({ at: () => training()?.BtnRefine }),

  [Step.HaloOpenFromHome]: begin({ at: feature("Halo") }),
  [Step.HaloDrawAgain]: point(drawHalo),

  [Step.HaloOpenTab]: begin(openHeroTab(Training.Halo)),
  [Step.HaloOpenDraw]: point({ at: onTab(Training.Halo, "GetHalo") }),
  // It promises a free draw, and leads to no other.
  [Step.HaloDraw]: point({
    at: drawHalo.at,
    // An open reward popup means the draw has been made. A price of 0, or a screen that has not
    // loaded, keeps the step going; any amount above 0 ends it before the player is led to pay.
    done: () => RewardPopup.instance() || (screen("Halo")?.Price2.amount ?? 0) > 0,
  }),
  [Step.HaloOpenPicker]: point({
    at: onTab(Training.Halo, "Border1"),
    via: [closeReward, () => screen("Halo")?.BtnClose, ...toHeroTab(Training.Halo)],
    done: haloPicker,
    // Success is `haloPicker` being open; if this dialog is open instead, the tutorial ends.
    hopeless: () => dialog("HaloDevelopPopup"),
  }),
  [Step.HaloWear]: point({
    at: () => haloPicker()?.BtnSelect,
    endsAt: "click",
    hopeless: () => haloPicker()?.None.visible,
  }),

  [Step.StoneOpenShop]: begin({ at: nav("Shop") }),
  [Step.StoneOpenBuy]: point({
    // One lookup covers two taps: the stone tab first, then the first row of the goods. It
    // switches by itself because it runs again after the tab is selected.
    at(guide) {
      const shop = screen("Shop");
      // Undefined while the tabs are not filled, which leads to the tab branch rather than to
      // goods of another tab.
      const isOnTab = (shop?.TabList.array[STONE_TAB] as { selected: boolean } | undefined)?.selected;
      return isOnTab ? cell(guide, shop?.ShopList, nth(0)) : cell(guide, shop?.TabList, nth(STONE_TAB));
    },
    // It promises a gift, and leads to no other purchase.
    done: () => !isStoneFree(),
  }),
  [Step.StoneBuy]: point({ at: () => purchase()?.Buy, done: () => !purchase() }),
  [Step.StonePickInBag]: point({
    at(guide) {
      const bag = screen("Bag");
      // Gives false on any other tab, so that the first row of, say, tab 0 is not taken for a
      // stone. The entries of `via` then lead to the tab.
      return bag?.TabList.selectedIndex === STONE_TAB && cell(guide, bag.BagList, nth(0));
    },
    via: [closeReward, () => screen("Bag")?.TabList.options[STONE_TAB], nav("Bag")],
    // Without an unworn stone the list has no row to pick, and the step could not end.
    hopeless: () => DataManager.getUnequippedStoneArr(DataManager.Stone).length === 0,
  }),
  [Step.StoneOpenTab]: point(openHeroTab(Training.Stone)),
  [Step.StoneEquipAll]: point({ at: onTab(Training.Stone, "Yjzb") }),
} satisfies StepHandlers;
