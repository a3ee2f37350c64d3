// All texts that the code asks for by key. One file an area; a server's message codes stand with their area.

const files: Record<string, string>[] = [];

export function allTexts(): Record<string, string> {
  const texts: Record<string, string> = {};
  for (const [key, text] of files.flatMap((file) => Object.entries(file))) {
    if (key in texts) throw new Error(`Two texts for "${key}"`);
    texts[key] = text;
  }
  return texts;
}
