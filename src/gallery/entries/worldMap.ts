import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { CatchPopup } from "@com/modules/controls/map/CatchPopup.ts";
import { type MarkerRecord, showInfoPopup } from "@com/modules/controls/map/infoPopups.ts";
import { box, layOver } from "@com/modules/controls/map/surfaces/elements.ts";
import { MapCommonView } from "@com/modules/controls/map/surfaces/MapCommonView.ts";
import { WorldFalsePopup } from "@com/modules/controls/map/WorldFalsePopup.ts";
import { WorldRenderPopup } from "@com/modules/controls/map/WorldRenderPopup.ts";
import { loader, Node } from "@engine";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { build } from "../board.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

const latlng = "34.6205,112.4551";
const wildHero = new EventValue({ id: 1, pid: 1, type: 4001, level: 5, otherId: 10013, name: "游侠", latlng });
const hero = {
  ...{ id: 10013, pid: 1, fashionId: 10013, level: 32, reliveLevel: 2, quality: 5, strength: 3, sex: 1, latlng },
  ...{ hp: 8600n, remainHp: 2580n, pattack: 920n, mattack: 410n, pdef: 530n, mdef: 380n, speed: 112 },
  ...{ grownvalue: "12,15,8,10,9,11", basevalue: "100,120,60,90,70,95", cha: "1,0,0,0,0,0,0" },
};
const player = {
  id: 7,
  fashionId: 11111,
  nickname: "常山赵子龙",
  level: 45,
  vip: 4,
  sex: 1,
  battleNum: 86_400,
  latlng,
};

const markers: Record<string, MarkerRecord> = {
  MapHero: { bid: ResourceType.HeroBid, data: new HeroValue(hero) },
  MapHeroFar: { bid: ResourceType.HeroBid, data: new HeroValue({ ...hero, id: 0 }) },
  MapPlayer: { bid: ResourceType.RoleBid, data: player },
  MapEvent: { bid: ResourceType.EventBid, data: { id: 2, eventId: 2, level: 3, latlng } },
};

async function startWorld(): Promise<Node> {
  const layer = await startGame();
  await loader.load(GameConfig.getAtlasPath("Controls"));
  const region = { adCode: "", adDesc: "中国,河南省,洛阳市,老城区", adCode1: "", adCode2: "", adCode3: "" };
  GameConfig.geoLocationPos = { lat: 34.6197, lng: 112.454, ...region };
  Object.assign(DataManager.userValue, { nickname: "刘玄德", fashionId: 11111 });
  layer.addChild(build({ is: "place", skin: "sprites/Place/world.jpg" }));
  return layer;
}

const views: Record<string, (layer: Node) => unknown> = {
  ...Object.fromEntries(
    Object.entries(markers).map(([name, record]) => [
      name,
      (parent: Node) => showInfoPopup(record, { parent, top: 480 }),
    ]),
  ),
  WorldDetail: () => WorldRenderPopup.Show(wildHero),
  WorldGuide: () => WorldFalsePopup.Show()?.refreshCommonWin("指引", "附近有一位武将，快去招降吧！"),
  CatchDialogue: () => CatchPopup.Show(wildHero)?.playDesc(),
  MapCommonWindow(layer) {
    const place = layer.addChild(new Node().size(470, 260).pos(85, 520));
    const remove = (): void => element.remove();
    const view = new MapCommonView(() => {}, remove);
    const element = document.body.appendChild(box("map-layer", view.element));
    view.commitData({ title: "指引", text: "附近有一位武将，快去招降吧！", subject: wildHero, type: 1 });
    layOver(element, place);
    place.listen(place, "undisplay", remove);
  },
};

export default Object.entries(views).map(([name, show]) => ({
  name,
  show: async () => void show(await startWorld()),
})) satisfies Entry[];
