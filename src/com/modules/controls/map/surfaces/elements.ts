// The page elements of the web map. Whatever they show is set as text: names come from other players.
import "./map.css";
import { GameConfig } from "@com/config/GameConfig.ts";
import { type Node, stage } from "@engine";

type Content = HTMLElement | string;

export function box(className: string, ...content: Content[]): HTMLDivElement {
  const element = Object.assign(document.createElement("div"), { className });
  element.append(...content);
  return element;
}

export function button(className: string, tapped: () => void, ...content: Content[]): HTMLButtonElement {
  const element = Object.assign(document.createElement("button"), {
    className: `map-tap ${className}`,
    type: "button",
  });
  element.append(...content);
  element.addEventListener("click", (event) => {
    // The map below would take it for a tap on empty land.
    event.stopPropagation();
    tapped();
  });
  return element;
}

export function picture(path: string, alt = ""): HTMLImageElement {
  const src = GameConfig.getSpriteWithVersionPrefix(path);
  return Object.assign(document.createElement("img"), { src, alt, draggable: false });
}

const skins = ["btn_brown", "btn_gold", "btn_blue", "btn_white", "btn_round", "shuoming", "Btn_Close", "panel"];

/** Makes the game's pictures available to the style sheet, as variables with their names. */
export function provideSkins(element: HTMLElement): void {
  for (const name of skins) {
    const path = GameConfig.getSpriteWithVersionPrefix(GameConfig.getWebImagePath(name));
    element.style.setProperty(`--${name}`, `url("${new URL(path, document.baseURI)}")`);
  }
}

/** Lays an element over a node. It is scaled as the stage is, so its contents are measured in stage pixels. */
export function layOver(element: HTMLElement, node: Node): void {
  const { x, y } = stage.pageRect(node);
  const size = { width: `${node.width}px`, height: `${node.height}px` };
  Object.assign(element.style, size, { transform: `translate(${x}px, ${y}px) scale(${stage.pageScale})` });
}
