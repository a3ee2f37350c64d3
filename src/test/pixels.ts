// Runs before every browser test file. Without a graphics card, filling pixels costs several times more than all the
// rest of a test, so WebGL is told to do everything but that.

const gl = WebGL2RenderingContext.prototype;
const costly = [
  "clear",
  "drawArrays",
  "drawArraysInstanced",
  "drawElements",
  "drawElementsInstanced",
  "blitFramebuffer",
  "generateMipmap",
  "texImage2D",
  "texSubImage2D",
] as const;

/** Gives the function that undoes it. */
function skipPixels(): () => void {
  const real = Object.fromEntries(costly.map((name) => [name, gl[name]]));
  for (const name of costly) gl[name] = () => {};
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, type: string, options?: object) {
    return Reflect.apply(getContext, this, [
      type,
      type.startsWith("webgl") ? { ...options, antialias: false } : options,
    ]);
  } as typeof getContext;
  return () => {
    Object.assign(gl, real);
    HTMLCanvasElement.prototype.getContext = getContext;
  };
}

// A test file that imports this module runs it a second time.
const page = globalThis as { undoSkipPixels?: () => void };
page.undoSkipPixels ??= skipPixels();

/** For a test file that looks at pixels; call it before the stage starts. */
export const drawPixels = page.undoSkipPixels;
