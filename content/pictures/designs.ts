// What sets single heroes apart, on top of their line in heroes.ts. Players' own figures go by dress id.
import type { HeroLook } from "./heroes.ts";

/**
 * Holds a palette and a table of partial looks, keyed by hero name or by dress id. An entry lists
 * just the fields in which a figure departs from its base look, so leaving a field out keeps the
 * base, while a value such as beard "none" replaces it. The number keys are stored as strings, so
 * 11111 and "11111" find the same entry. The type promises a look for any key, yet an unlisted one
 * gives undefined. This cool, bluish white serves as metal or plate.
 */
const silver = "#dfe8f4";
/**
 * Used here for plate alone, so a change recolours the armour of the six heroes who have it and
 * nothing else. Other golds, such as the "#ffd45a" of some plumes and glows, are written out in
 * their entries and do not follow. Like the other palette colours it is read while the table is
 * built, so it must be declared above it.
 */
const gilt = "#e8ae38";
/**
 * A dark violet grey rather than true black, which leaves room for lines and shadows darker than
 * itself. It goes on plates and capes, and also on one fur collar and one plume, so try a new
 * value on cloth and fur as well as on armour. Darker capes, such as "#241c40", are written out in
 * their own entries.
 */
const black = "#34304a";
/**
 * A slightly warm white, red 246 against blue 238, where silver leans to blue. That keeps the two
 * apart when one figure wears both, as 赵云 does with a plate in this colour and metal in silver. It
 * has the widest use of the palette: cloth, plates, plumes, capes, hats and fur collars all take
 * it, so a change here shows on many figures of different lines.
 */
const snow = "#f6f4ee";
/**
 * The deep red of capes, trims and one plate. 曹操 has it as trim and cape, 陆逊 as cape and plate, so
 * those parts change together. Red jewels have the brighter "#e82c3c" written out in their
 * entries, which lets them stand out against a cape of this colour, as with 张飞 and 吕布; a change
 * here does not reach them.
 */
const crimson = "#c4202c";

// biome-ignore format: one line each
export const designs: Record<string | number, Partial<HeroLook>> = {
  // Shu
  关羽: { mood: "stern", beard: "flowing", pose: "stroking", aura: "dragon", bulk: 1.2, halfRobe: true, plate: gilt, cape: "#14663e", jewel: "#e82c3c", glow: "#38e0a0" },
  张飞: { jaw: "round", bulk: 1.36, pose: "sweeping", aura: "thunder", plate: black, cape: crimson, jewel: "#e82c3c", glow: "#ff8a3a" },
  刘备: { beard: "goatee", jaw: "fine", pose: "paired", aura: "dragon", bulk: 1, cape: "#f0e2b8", plate: gilt, jewel: "#28c8a0", glow: "#ffd45a" },
  诸葛亮: { jaw: "fine", fringe: "parted", pose: "musing", cloth: snow, trim: "#2f7fb0", hat: "#2a6c9c", stole: "#a8e4ec", iris: "#4a8ab0", jewel: "#28c8a0", glow: "#6adcff" },
  赵云: { head: "winged", fringe: "swept", pose: "guard", aura: "dragon", cloth: "#2f74d0", plate: snow, metal: silver, cape: "#2a64c0", plume: snow, jewel: "#2a9cff", iris: "#3a8ad8", glow: "#7ac8ff" },
  马超: { head: "lion", pose: "charging", aura: "thunder", plate: silver, plume: snow, cape: "#1f9a8a", jewel: "#e82c3c", glow: "#8ae8ff" },
  黄忠: { head: "winged", mood: "stern", pose: "aiming", aura: "sun", plate: gilt, cloth: "#a8381c", cape: "#8a2418", glow: "#ffb43a" },
  庞统: { head: "straw", jaw: "round", aura: "fire", pose: "conjuring", glow: "#ff9a3a" },
  姜维: { head: "tail", fringe: "swept", pose: "sweeping", aura: "wind", plume: "#3ad0b0", cape: snow },
  魏延: { bulk: 1.22, pose: "trailing", aura: "fire", cape: black },
  黄月英: { mood: "merry", hair: "#c8822c", pose: "conjuring", aura: "trigrams", plume: "#3ab87a", iris: "#3aa86a" },
  法正: { jaw: "gaunt", fringe: "swept" },
  关平: { head: "band", fringe: "messy", plume: "#2a9a5a" },
  徐庶: { head: "straw" },
  周仓: { head: "turban", beard: "wild" },
  廖化: { head: "turban" },
  简雍: { jaw: "round", mood: "merry", head: "knot", bulk: 1.08 },
  // Wei
  曹操: { head: "beads", mood: "proud", jaw: "square", bulk: 1.1, pose: "commanding", aura: "dragon", cloth: "#232c6a", trim: crimson, plate: black, cape: crimson, furCollar: "#4a4460", jewel: "#e82c3c", glow: "#7a8cff" },
  司马懿: { age: "prime", jaw: "gaunt", fringe: "parted", hair: "#c8c4dc", pose: "summoning", cape: "#241c40", furCollar: black, iris: "#b04af0", jewel: "#b04af0", glow: "#a868ff" },
  夏侯惇: { head: "knot", fringe: "messy", bulk: 1.2, pose: "shouldered", aura: "fire", metal: silver, cape: "#1c2a6a", furCollar: "#d8dce8", plume: "#3a7cf0" },
  夏侯渊: { head: "winged", mood: "merry", pose: "leaping", aura: "wind", plume: "#4aa0ff" },
  典韦: { head: "bald", jaw: "square", bulk: 1.38, pose: "roaring", aura: "fire", cloth: "#e09028", glow: "#ff6a3a" },
  许褚: { head: "knot", jaw: "round", mood: "merry", beard: "none", bulk: 1.42, cloth: "#f0a030", pose: "shouldered", aura: "thunder", plume: "#3a7cf0" },
  张辽: { head: "winged", pose: "trailing", aura: "thunder", plume: "#4aa0ff", cape: "#20306a", furCollar: snow },
  张郃: { fringe: "swept", jaw: "fine", bulk: 0.98, plume: "#a88af8", aura: "petals", glow: "#b89aff" },
  郭嘉: { fringe: "swept", hair: "#3c4a78", aura: "moon", furCollar: snow, cape: "#34509a", iris: "#4a9ae0" },
  荀彧: { fringe: "parted", jaw: "fine", head: "crown", aura: "moon" },
  甄姬: { aura: "moon", hair: "#262c58", plume: "#8ac8ff", metal: silver, jewel: "#3a9cf0", iris: "#4a8ae0", sign: "flower" },
  邓艾: { mood: "stern", head: "horned", aura: "wind" },
  徐晃: { hat: snow, jaw: "square" },
  曹仁: { bulk: 1.3, mood: "stern", plume: "#4a8af0" },
  // Wu
  孙权: { head: "crown", jaw: "square", bulk: 1.08, hair: "#7a3048", pose: "crossing", aura: "sun", iris: "#28b88a", plate: gilt, furCollar: "#f0b050", glow: "#ffb03a" },
  周瑜: { fringe: "parted", outfit: "royal", aura: "fire", bulk: 0.94, cape: snow, plate: silver, iris: "#d0502c" },
  陆逊: { head: "tail", hair: "#7a4428", mood: "gentle", bulk: 0.9, pose: "lowered", aura: "fire", cape: crimson, plate: crimson },
  孙策: { mood: "merry", pose: "charging", aura: "fire", plate: gilt, furCollar: snow },
  孙尚香: { mood: "merry", pose: "leaping", aura: "fire", plume: "#ffd45a", iris: "#28a88a" },
  大乔: { mood: "gentle", plume: "#ffd0d8", sign: "flower", glow: "#ff8a8a" },
  小乔: { mood: "merry", pose: "dancing", glow: "#ff9ac0" },
  甘宁: { head: "band", fringe: "messy", mood: "fierce", hair: "#d89a3a", outfit: "furs", bulk: 1.1, pose: "shouldered", aura: "wind", sign: "scar", plume: "#1fb0c0", glow: "#3ad8e8" },
  吕蒙: { head: "cloth", hat: snow, plate: "#a83028", cape: snow, aura: "wind", pose: "guard" },
  太史慈: { head: "winged", pose: "paired" },
  黄盖: { head: "bald", bulk: 1.26, aura: "fire", pose: "shouldered" },
  鲁肃: { jaw: "round", bulk: 1.06 },
  凌统: { pose: "paired" },
  周泰: { mood: "stern", plume: black, fringe: "messy" },
  // The provinces
  孙坚: { head: "lion", plume: "#e8892a", plate: silver, cape: crimson, pose: "raised", aura: "fire", glow: "#ff9a3a" },
  袁绍: { head: "winged", outfit: "armour", plate: gilt, cape: "#6a2a9a", plume: snow, furCollar: snow, pose: "commanding", aura: "sun" },
  华佗: { head: "bald", jaw: "gaunt", aura: "wind", glow: "#7ae88a" },
  左慈: { beard: "flowing", stole: "#d8c8ff", glow: "#b09aff" },
  蔡文姬: { head: "loops", aura: "moon", furCollar: snow, plume: "#d8b8ff", iris: "#8a6ad0", glow: "#c0a0ff" },
  马腾: { furCollar: "#e8d8b8", bulk: 1.2, aura: "wind" },
  公孙瓒: { head: "winged", plate: snow, metal: silver, plume: snow, cape: "#6a8ac8", aura: "wind", glow: "#b8e0ff" },
  祝融夫人: { fringe: "messy", sign: "paint", pose: "raised", aura: "fire", cloth: "#f09a2a", trim: crimson, glow: "#ff6a2a" },
  孟获: { jaw: "round", sign: "paint", bulk: 1.42, cape: "#7a3a1c" },
  沙摩柯: { sign: "paint" },
  // The ambitious
  吕布: { fringe: "messy", jaw: "fine", bulk: 1.18, pose: "sweeping", aura: "fire", plate: black, cloth: "#a81828", cape: crimson, plume: "#f0442c", iris: "#e8302c", jewel: "#e82c3c", glow: "#ff3a3a" },
  貂蝉: { head: "loops", fringe: "parted", sign: "flower", pose: "dancing", aura: "moon", iris: "#c0487a", jewel: "#e82c5c", glow: "#ff8ac8" },
  董卓: { head: "beads", age: "prime", outfit: "royal", jaw: "round", beard: "wild", bulk: 1.44, furCollar: "#8a6a4a", aura: "fire" },
  张角: { jaw: "gaunt", beard: "flowing", pose: "summoning", aura: "thunder", cape: "#7a4a1c", iris: "#f0c020", glow: "#ffe04a" },
  兀突骨: { head: "horned", sign: "paint", bulk: 1.44, glow: "#9ae04a" },
  袁术: { jaw: "round", mood: "sly" },
  华雄: { head: "horned", bulk: 1.28 },
  高顺: { mood: "stern", plate: black },
  贾诩: { jaw: "gaunt", head: "cloth", hat: "#30284a" },
  邹氏: { pose: "musing", aura: "moon", iris: "#a04ac0" },
  // The players
  11111: { head: "winged", pose: "lowered", aura: "wind", cape: crimson },
  11112: { pose: "guard", aura: "fire", cape: black, glow: "#ff7a3a" },
  11113: { pose: "musing", glow: "#6adcd0" },
  11114: { stole: "#d8c8ff", glow: "#b09aff" },
  11115: { pose: "crossing", plume: "#ffd45a", cape: snow, glow: "#ff8a6a" },
  11116: { pose: "sweeping", sign: "paint", aura: "fire", glow: "#d07aff" },
  11117: { pose: "musing", glow: "#7ac8ff" },
  11118: { glow: "#8ae8a0" },
};
