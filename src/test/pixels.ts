// Runs before every browser test file. Without a graphics card, filling pixels costs several times more than all the
// rest of a test, so WebGL is told to do everything but that. Of that rest, a third would go into decoding pictures that
// nobody sees and music that nobody hears.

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

/** The size that stands at the beginning of a PNG or WebP file. */
async function sizeOf(file: Blob): Promise<{ width: number; height: number } | null> {
  const bytes = new DataView(await file.slice(0, 30).arrayBuffer());
  const kind = new TextDecoder().decode(bytes.buffer.slice(12, 16));
  if (kind === "IHDR") return { width: bytes.getUint32(16), height: bytes.getUint32(20) };
  // Three bytes each.
  if (kind === "VP8X")
    return { width: (bytes.getUint32(23, true) >>> 8) + 1, height: (bytes.getUint32(26, true) >>> 8) + 1 };
  // Fourteen bits each.
  const bits = bytes.getUint32(21, true);
  return kind === "VP8L" ? { width: (bits & 0x3fff) + 1, height: ((bits >>> 14) & 0x3fff) + 1 } : null;
}

/** Gives the function that undoes it. */
function skipPixels(): () => void {
  const { createImageBitmap } = window;
  let isBlind = true;
  window.createImageBitmap = (async (file: Blob) => {
    const size = isBlind ? await sizeOf(file) : null;
    return size ? { ...size, close() {} } : createImageBitmap(file);
  }) as typeof createImageBitmap;
  AudioContext.prototype.decodeAudioData = async () => new AudioBuffer({ length: 1, sampleRate: 44_100 });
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
    isBlind = false;
    Object.assign(gl, real);
    HTMLCanvasElement.prototype.getContext = getContext;
  };
}

// A test file that imports this module runs it a second time.
const page = globalThis as { undoSkipPixels?: () => void };
page.undoSkipPixels ??= skipPixels();

/** For a test file that looks at pixels; call it before the stage starts. */
export const drawPixels = page.undoSkipPixels;
