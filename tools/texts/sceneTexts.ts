import type { Texts } from "@content/texts/index.ts";
import { textKeyOf } from "../../src/engine/scene/format.ts";

/** What is wrong with the texts of a scene or of the theme: unknown keys, and texts written out in place of a key. */
export function textFaults(data: unknown, texts: Texts): string[] {
  if (typeof data === "object" && data !== null) {
    return Object.entries(data).flatMap(([name, value]) => (name === "sample" ? [] : textFaults(value, texts)));
  }
  if (typeof data !== "string") return [];
  const key = textKeyOf(data);
  if (key === null) return /\p{Script=Han}/u.test(data) ? [`"${data}" must be a key ("@key") or a "sample"`] : [];
  if (!Object.hasOwn(texts, key)) return [`there is no text "${key}" in content/texts`];
  return /\{\d\}/.test(texts[key]) ? [`"${key}" has placeholders: set it in code, and give the scene a "sample"`] : [];
}
