// Draws every picture whose drawing has changed since it was last drawn.
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { atlases, sprites } from "../../content/pictures/index.ts";
import { contentOut, inRoot } from "../step.ts";
import { writeAtlas } from "./atlas.ts";
import { writeJpeg } from "./jpeg.ts";
import { writePng } from "./png.ts";
import { render } from "./render.ts";

/** Bump it when the same drawing comes out differently. */
const renderer = 1;

const cacheFile = inRoot("build/cache/pictures.json");

export async function buildPictures(): Promise<void> {
  const drawn: Record<string, string> = existsSync(cacheFile) ? JSON.parse(readFileSync(cacheFile, "utf8")) : {};
  const keep: Record<string, string> = {};

  /** Runs `draw` unless `path` was last drawn from the same source. */
  async function fresh(path: string, source: unknown, draw: (out: string) => Promise<void>): Promise<void> {
    const hash = createHash("sha1")
      .update(`${renderer}${JSON.stringify(source)}`)
      .digest("hex");
    const out = contentOut(path);
    if (drawn[path] !== hash || !existsSync(out)) await draw(out);
    keep[path] = hash;
  }

  for (const [name, pictures] of Object.entries(atlases)) {
    await fresh(`res/atlas/images/${name}.atlas`, pictures, async (out) => {
      const frames = pictures.map(async ({ name: picture, svg, slice }) => ({
        name: `images/${name}/${picture}.png`,
        png: await render(svg),
        ...(slice && { slice }),
      }));
      writeAtlas(out, await Promise.all(frames));
    });
  }
  await Promise.all(
    sprites.map(([path, svg]) =>
      fresh(path, svg, async (out) => {
        const pixels = await render(svg);
        mkdirSync(dirname(out), { recursive: true });
        writeFileSync(out, path.endsWith(".jpg") ? await writeJpeg(pixels) : writePng(pixels));
      }),
    ),
  );
  mkdirSync(inRoot("build/cache"), { recursive: true });
  writeFileSync(cacheFile, JSON.stringify(keep));
}
