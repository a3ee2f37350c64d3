import { ticker, timer } from "@engine";

/** A line in the page's corner that tells how many frames a second are drawn, and how long the longest took. */
export function showStatistics(): void {
  const line = document.createElement("div");
  line.style.cssText = "position:fixed;left:0;top:0;padding:2px 6px;background:#000a;color:#8f8;font:12px monospace";
  document.body.append(line);
  let frames = 0;
  let longest = 0;
  ticker.add(() => {
    frames++;
    longest = Math.max(longest, ticker.delta);
  });
  timer.loop(1000, line, () => {
    line.textContent = `${frames} fps, ${Math.round(longest)} ms`;
    frames = 0;
    longest = 0;
  });
}
