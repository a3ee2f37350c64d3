/** Replaces the escapes with which texts may be stored: \uXXXX for a character and, only beside such, \n for a new line. */
export const unicodeDecode = (text: string): string =>
  text.includes("\\u")
    ? text
        .replaceAll(/\\u([0-9a-fA-F]{4})/g, (_, code: string) => String.fromCharCode(Number.parseInt(code, 16)))
        .replaceAll("\\n", "\n")
    : text;

export const unicodeEncode = (text: string): string =>
  Array.from({ length: text.length }, (_, i) => `\\u${text.charCodeAt(i).toString(16).padStart(4, "0")}`).join("");
