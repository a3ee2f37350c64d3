// Runs in a page before its own scripts, and finds what the built game shows. A build exposes none of its objects, so
// this goes through the hook that PixiJS offers to its developer tools.
(() => {
  let renderer = null;
  window.__PIXI_RENDERER_INIT__ = (it) => {
    renderer = it;
  };

  function find(container, what) {
    if (!container?.visible || container.alpha === 0) return null;
    if (container.label === what || container.text === what) return container;
    for (const child of container.children.toReversed()) {
      const found = find(child, what);
      if (found) return found;
    }
    return null;
  }

  /** The middle of the topmost visible node with this name or text, in the units of the stage; null without one. */
  window.placeOf = (what) => {
    const bounds = find(renderer?.lastObjectRendered, what)?.getBounds();
    return bounds ? { x: bounds.x + bounds.width / 2, y: bounds.y + bounds.height / 2 } : null;
  };

  function tap(place) {
    const touch = { clientX: place.x, clientY: place.y, isPrimary: true, bubbles: true };
    const top = document.elementFromPoint(place.x, place.y);
    for (const type of ["pointerdown", "pointerup"]) top?.dispatchEvent(new PointerEvent(type, touch));
  }

  /**
   * Taps the first of these that is shown; a list among them is tapped one after the other. No frame passes between
   * looking and tapping, however slow the machine is.
   */
  window.tapFirst = (targets) => {
    const places = targets.map((it) => [it].flat().map(window.placeOf)).find((it) => it.every(Boolean));
    places?.forEach(tap);
  };

  const textsIn = (it) => (it?.visible && it.alpha > 0 ? [it.text ?? [], it.children.flatMap(textsIn)].flat() : []);
  window.shownTexts = () => textsIn(renderer?.lastObjectRendered).filter(Boolean).join(" ");
})();
