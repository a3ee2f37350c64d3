import { defaultChannel, groupOfChannel } from "../../src/com/config/channelGroups.ts";

/** Stops a build for real servers that could not talk to them. */
export function checkSettings(given: Record<string, string | undefined>): void {
  const channel = given.VITE_LOGIN_PLATFORM || defaultChannel;
  const needed = {
    VITE_SIGN_KEY: "the text that requests are signed with",
    [`VITE_CHANNEL_HOST_${groupOfChannel(channel).name.toUpperCase()}`]: `the server-list host of the channel ${channel}`,
  };
  const missing = Object.entries(needed).filter(([name]) => !given[name]);
  if (missing.length === 0) return;
  const error = new Error(
    [
      "A build for real servers needs these settings, in the environment or in .env.production.local:",
      ...missing.map(([name, meaning]) => `  ${name}: ${meaning}`),
      'The README lists all settings. "npm run preview" builds for the practice server, which needs none.',
    ].join("\n"),
  );
  // The bundler prints the stack, which would tell nothing here.
  error.stack = error.message;
  throw error;
}
