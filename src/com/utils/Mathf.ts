/** A position in degrees. */
export interface LatLng {
  lat: number;
  lng: number;
}

const EARTH_RADIUS = 6_371_000;
const METRES_A_DEGREE = 111_194.926;

/** A whole number between the two, both included. */
export const randRange = (least: number, most: number): number =>
  least + Math.floor(Math.random() * (most - least + 1));

/** The nearest value from `low` to `high`. */
export const clamp = (value: number, low: number, high: number): number => Math.max(low, Math.min(value, high));

// biome-ignore lint/suspicious/noApproximativeNumericConstant: the costs of sieges are reckoned with this value.
const PI = 3.1415926;

export const Radians = (degrees: number): number => (degrees * PI) / 180;

/** Metres in one degree of longitude at this latitude. */
export const LngDistancePerDegress = (lat: number): number => METRES_A_DEGREE * Math.cos(Radians(lat));

/** The great-circle distance in metres. */
export function GetDistance(from: LatLng, to: LatLng): number {
  const [a, b] = [Radians(from.lat), Radians(to.lat)];
  const cosine = Math.cos(a) * Math.cos(b) * Math.cos(Radians(from.lng - to.lng)) + Math.sin(a) * Math.sin(b);
  // Rounding can push it just beyond 1 for equal points.
  return EARTH_RADIUS * Math.acos(clamp(cosine, -1, 1));
}

/** The position in a text "lat,lng"; null if it holds none. */
export function parseLatLng(latlng: string | null): LatLng | null {
  const [lat, lng] = (latlng ?? "").split(",").map(Number.parseFloat);
  return Math.abs(lat) <= 90 && Number.isFinite(lng) ? { lat, lng } : null;
}
