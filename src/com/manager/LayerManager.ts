import { GameConfig } from "@com/config/GameConfig.ts";
import { Node } from "@engine";

/** From back to front. */
const names = [
  "FullWindowLayer",
  "SceneLayer",
  "UILayer",
  "BattleLayer",
  "WindowLayer",
  "UserLayer",
  "TopLayer",
  "ChatLayer",
  "ModalLayer",
];

/** The nine layers under the game root, on which everything is shown. All are null until the root exists. */
export class LayerManager {
  static root: Node | null = null;
  /** The login and the home screen. */
  static fullWindow: Node | null = null;
  static scene: Node | null = null;
  /** Animated backgrounds. */
  static ui: Node | null = null;
  static battle: Node | null = null;
  /** Windows of features. */
  static window: Node | null = null;
  static user: Node | null = null;
  /** Popups of features. */
  static top: Node | null = null;
  static chat: Node | null = null;
  /** What must cover everything: dialogs, rewards, loading overlays. */
  static modal: Node | null = null;

  static layerInitialize(root: Node): void {
    const layers = names.map((name) => {
      const layer = new Node().size(GameConfig.gameWidth, GameConfig.gameHeight);
      layer.name = name;
      layer.touch = "through";
      return root.addChild(layer);
    });
    const [fullWindow, scene, ui, battle, window, user, top, chat, modal] = layers;
    Object.assign(LayerManager, { root, fullWindow, scene, ui, battle, window, user, top, chat, modal });
  }

  /** Hides the windows below a layer that covers them. */
  static onlyShowLayer(layer: Node): void {
    LayerManager.hideAllLayer();
    layer.visible = true;
  }

  static hideAllLayer(): void {
    LayerManager.#showWindows(false);
  }

  static showAllLayer(): void {
    LayerManager.#showWindows(true);
  }

  static #showWindows(visible: boolean): void {
    for (const layer of [LayerManager.fullWindow, LayerManager.window]) if (layer) layer.visible = visible;
  }
}
