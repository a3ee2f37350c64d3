// Round badges of the home screen: each leads to a part of the game. One family: an icon on a lacquer disc in a gold ring.
import { type MaterialName, thing } from "../icons.ts";
import { type Picture, radial, svg } from "../style.ts";

/** Lacquers of the disc, from its lit middle to its edge: activities are warm, features cool, greetings dark. */
const lacquers = {
  red: ["#d4513a", "#8c1f17", "#3a0a08"],
  amber: ["#d98a36", "#8f4a14", "#3b1906"],
  jade: ["#3f9384", "#1c5650", "#08211f"],
  blue: ["#4a87b8", "#1f4b74", "#0a1c30"],
  violet: ["#8b62b5", "#4b2a73", "#1b0d30"],
  night: ["#56616a", "#2a333a", "#0e1316"],
} as const;

type Lacquer = keyof typeof lacquers;

const size = 80;

export function badge(name: string, icon: string, lacquer: Lacquer, material: MaterialName = "gold"): Picture {
  const [light, middle, dark] = lacquers[lacquer];
  const c = size / 2;
  const disc = radial(
    "disc",
    [
      [0, light],
      [0.6, middle],
      [1, dark],
    ],
    "50%,32%",
    "68%",
  );
  const body = `<circle cx="${c}" cy="${c + 2.5}" r="35" fill="#000" opacity="0.55" filter="url(#soft2)"/>
    <circle cx="${c}" cy="${c}" r="35.5" fill="#2b120a"/><circle cx="${c}" cy="${c}" r="34.5" fill="url(#gold)"/>
    <circle cx="${c}" cy="${c}" r="30.8" fill="#2b120a"/><circle cx="${c}" cy="${c}" r="30" fill="url(#disc)"/>
    <path d="M14 32A28 28 0 0 1 66 32A34 26 0 0 0 14 32Z" fill="#fff" opacity="0.16"/>
    <circle cx="${c}" cy="${c}" r="28.2" fill="none" stroke="#ffe3a0" stroke-width="0.7" opacity="0.45"/>
    ${thing(icon, 16, 14.5, 48, material)}`;
  return { name, svg: svg(size, size, body, disc) };
}

export const city: Picture[] = [
  // The home screen's own buttons
  badge("home_n", "pagoda", "night"),
  badge("mail_n", "envelope", "night", "ivory"),
  badge("icon_friend", "three-friends", "night", "ivory"),
  badge("icon_chat", "chat-bubble", "night", "ivory"),
  badge("add_n", "health-normal", "night"),
  badge("icon_active_02", "party-popper", "red"),
  badge("icon_active_05", "present", "amber"),
  badge("Activity_Icon_46", "open-treasure-chest", "red"),
  badge("recommendNumber_icon", "tied-scroll", "jade"),
  badge("pass_icon", "sword-brandish", "violet"),

  // Activities and offers
  badge("icon_recharge", "two-coins", "red"),
  badge("icon_onlinerewards", "hourglass", "amber"),
  badge("icon_fund", "coins-pile", "red"),
  badge("icon_active_08", "calendar", "amber", "ivory"),
  badge("icon_levelgift", "rank-3", "amber"),
  badge("icon_carnival", "asian-lantern", "red"),
  badge("icon_competition", "trophy", "red"),
  badge("icon_firstrecharge", "dragon-head", "red"),
  badge("icon_wheel", "cartwheel", "amber"),
  badge("icon_vipgift", "crown", "violet"),
  badge("icon_monthcard", "moon", "amber", "ivory"),
  badge("icon_growth", "bonsai-tree", "amber", "jade"),
  badge("icon_tradecard", "ticket", "red"),

  // Features
  badge("icon_summon", "warlord-helmet", "violet"),
  badge("icon_handbook", "open-book", "blue", "ivory"),
  badge("icon_leaderboard", "podium", "blue"),
  badge("icon_mission", "scroll-unfurled", "jade", "ivory"),
  badge("icon_world", "treasure-map", "jade", "ivory"),
  badge("fate_n", "meditation", "jade"),
  badge("synthesis_n", "cauldron", "violet"),
  badge("yuanli_n", "yin-yang", "blue", "ivory"),
  badge("icon_halo", "star-formation", "violet"),
  badge("icon_jy", "scales", "jade"),
  badge("store_n", "shop", "amber"),
  badge("icon_formation", "swords-emblem", "blue"),
  badge("icon_trialtower", "pagoda", "blue"),
  badge("icon_battlefield", "crossed-swords", "blue", "silver"),
  badge("icon_arena", "sword-clash", "red"),
  badge("icon_explore", "compass", "jade"),
  badge("icon_dailytreasure", "locked-chest", "amber"),
  badge("icon_union", "tattered-banner", "blue"),
  badge("icon_mine", "mine-wagon", "night"),
  badge("icon_rankmatch", "laurels-trophy", "violet"),
  badge("icon_crossarena", "dragon-shield", "red"),
  badge("icon_champion", "laurel-crown", "violet"),
];

/** The idle campaign. */
export const hangup: Picture[] = [
  badge("CollectStar", "round-star", "blue"),
  badge("arrow_right", "fast-forward-button", "jade"),
  badge("lineup", "samurai-helmet", "blue", "ivory"),
  badge("passReward", "trophy-cup", "amber"),
  badge("chest", "open-treasure-chest", "amber"),
];
