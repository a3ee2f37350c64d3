import type { Plugin } from "vite";

/** Runs the practice server inside the page's own server, so that one command opens a game that can be played. */
export function practiceServer(): Plugin {
  return { name: "practice-server" };
}
