/**
 * Maps a channel to the name and scheme under which its server list is requested, and names the
 * channel used when a production build is given none. A group's name, in upper case, also
 * completes the `VITE_CHANNEL_HOST_` setting, so renaming a group changes which variable is read.
 */
export const defaultChannel = "corvane_android";

/** Channels that share a server-list host. */
const channelGroups: readonly { name: string; scheme: "http" | "https"; channels: readonly string[] }[] = [
  { name: "brennik", scheme: "https", channels: ["brennik_android", "brennik_h5"] },
  { name: "falmo", scheme: "https", channels: ["falmo_h5"] },
  { name: "brennik_mevo", scheme: "https", channels: ["brennik_mevo_h5_bt"] },
  { name: "brennik_mevo_new", scheme: "https", channels: ["brennik_mevo_h5_bt_new"] },
  { name: "pirelo", scheme: "https", channels: ["pirelo"] },
  { name: "pellum", scheme: "https", channels: ["pellum_h5", "pellum_h5_web"] },
  { name: "kestra", scheme: "https", channels: ["kestra_h5", "kestra_h5_hf"] },
  { name: "runvel", scheme: "http", channels: ["runvel_android", "runvel_ios"] },
  { name: "corvane", scheme: "http", channels: ["corvane_android"] },
];

/** The group whose host serves the server list of a channel. */
export function groupOfChannel(channel: string): { name: string; scheme: "http" | "https" } {
  // The first match wins; an unlisted channel such as `web_pc` gets "other" over http.
  return channelGroups.find(({ channels }) => channels.includes(channel)) ?? { name: "other", scheme: "http" };
}
