import { CanvasTextMetrics, TextStyle } from "pixi.js";

/** How a plain text looks. */
export interface TextLook {
  font: string;
  size: number;
  color: string;
  bold: boolean;
  italic: boolean;
  align: "left" | "center" | "right";
  /** Pixels between two lines. */
  leading: number;
  /** Width of the outline; 0 for none. */
  stroke: number;
  strokeColor: string;
}

/** The font of every text, with fallbacks for while it loads and for hosts that load none. */
export const fontFamily = (font: string): string[] => [font, "PingFang SC", "Microsoft YaHei", "sans-serif"];

/** One per distinct style, since PixiJS caches measured and drawn texts by style. */
const styles = new Map<string, TextStyle>();

/** The style that all texts of this look share: never change it. */
export function textStyle(look: TextLook): TextStyle {
  const { font, size, color, bold, italic, align, leading, stroke, strokeColor } = look;
  const key = `${font},${size},${color},${bold},${italic},${align},${leading},${stroke},${strokeColor}`;
  let style = styles.get(key);
  if (!style) {
    style = new TextStyle({
      fontFamily: fontFamily(font),
      fontSize: size,
      fill: color,
      fontWeight: bold ? "bold" : "normal",
      fontStyle: italic ? "italic" : "normal",
      align,
      leading,
      // PixiJS paints all lines half the leading lower than it measures them, and would cut off the last one.
      padding: Math.max(0, Math.ceil(leading / 2)),
      stroke: stroke > 0 ? { color: strokeColor, width: stroke * 2, join: "round" } : undefined,
    });
    styles.set(key, style);
  }
  return style;
}

/** A font has loaded: texts measured with a fallback font have wrong sizes. */
export function forgetTextStyles(): void {
  styles.clear();
  CanvasTextMetrics.clearMetrics();
}
