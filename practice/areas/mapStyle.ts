// Stands in for a map service, so that the world map needs no network and no key.
import { createRequire } from "node:module";
import type sharp from "sharp";
import { PAPER, paintTile, TILE } from "../inkLand.ts";
import { serve } from "../services.ts";

serve("/api/map/style", ({ origin }) => ({
  version: 8,
  sources: { land: { type: "raster", tileSize: TILE, tiles: [`${origin.origin}/api/map/tile?z={z}&x={x}&y={y}`] } },
  layers: [
    { id: "paper", type: "background", paint: { "background-color": PAPER } },
    { id: "land", type: "raster", source: "land" },
  ],
}));

serve("/api/map/tile", ({ fields }) => {
  const [zoom, x, y] = [fields.z, fields.x, fields.y].map((it) => Number.parseInt(it, 10) || 0);
  // Loaded here, since most runs of the server draw no map.
  const draw: typeof sharp = createRequire(import.meta.url)("sharp");
  return draw(Buffer.from(paintTile(zoom, x, y)), { density: 108 })
    .jpeg({ quality: 88 })
    .toBuffer();
});
