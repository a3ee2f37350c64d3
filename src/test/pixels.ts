// Runs before every browser test file. Without a graphics card, filling pixels costs several times more than all the
// rest of a test, so WebGL is told to do everything but that. Of that rest, half would go into loading and decoding
// pictures that nobody sees and music that nobody hears.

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

/** Bytes at the beginning of a picture's file, which tell its size. No more is downloaded. */
const HEAD = 256;

async function sizeOf(file: Blob): Promise<{ width: number; height: number } | null> {
  const bytes = new DataView(await file.slice(0, HEAD).arrayBuffer());
  if (bytes.getUint16(0) === 0xff_d8) return sizeOfJpeg(bytes);
  const kind = new TextDecoder().decode(bytes.buffer.slice(12, 16));
  if (kind === "IHDR") return { width: bytes.getUint32(16), height: bytes.getUint32(20) };
  // Three bytes each.
  if (kind === "VP8X")
    return { width: (bytes.getUint32(23, true) >>> 8) + 1, height: (bytes.getUint32(26, true) >>> 8) + 1 };
  // Fourteen bits each.
  const bits = bytes.getUint32(21, true);
  return kind === "VP8L" ? { width: (bits & 0x3fff) + 1, height: ((bits >>> 14) & 0x3fff) + 1 } : null;
}

/** The segments follow one another, each with its length; the size stands in that of the frame. */
function sizeOfJpeg(bytes: DataView): { width: number; height: number } | null {
  for (let at = 2; at + 9 <= bytes.byteLength; at += 2 + bytes.getUint16(at + 2)) {
    const isFrame = [0xff_c0, 0xff_c1, 0xff_c2].includes(bytes.getUint16(at));
    if (isFrame) return { width: bytes.getUint16(at + 7), height: bytes.getUint16(at + 5) };
  }
  return null;
}

/** Gives the function that undoes it. */
function skipPixels(): () => void {
  const { createImageBitmap, fetch } = window;
  let isBlind = true;
  window.fetch = (input, init) => {
    const isUnseen = isBlind && typeof input === "string" && /\.(jpg|png|webp|mp3|wav)$/.test(input);
    return fetch(input, isUnseen ? { ...init, headers: { Range: `bytes=0-${HEAD - 1}` } } : init);
  };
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
