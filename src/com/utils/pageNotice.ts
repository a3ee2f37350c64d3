/**
 * Shows a message with one button as plain HTML, for when the game's pictures and fonts are not available. Resolves
 * when the button is pressed.
 */
export function showPageNotice(text: string, button: string): Promise<void> {
  const box = document.createElement("div");
  box.style.cssText =
    "position:fixed;z-index:2;top:0;left:0;width:100%;height:100%;display:flex;flex-direction:column;gap:24px;" +
    "align-items:center;justify-content:center;background:#000e;color:#f0e2c0;font:20px sans-serif;text-align:center;white-space:pre-line";
  const confirm = document.createElement("button");
  confirm.textContent = button;
  confirm.style.cssText = "padding:12px 40px;font:inherit;color:#3a2412;background:#e8c878;border:0;border-radius:6px";
  box.append(text, confirm);
  document.body.append(box);
  return new Promise((done) => {
    confirm.onclick = () => {
      box.remove();
      done();
    };
  });
}
