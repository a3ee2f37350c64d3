/** The posts in a guild; the higher post has the smaller number. */
export const Post = { Leader: 1, Vice: 2, Member: 3 } as const;

/** What the server tells a player about their guild or their application: the `type` of "unionPushEvent". */
export const GuildNotice = { Refused: 0, Accepted: 1, Removed: 2, NewPost: 3, MadeLeader: 4, Dissolved: 5 } as const;
