/** The state of a task, chest or gift that has a reward, as the server numbers it. */
export const ClaimState = { NotYet: 0, Ready: 1, Claimed: 2 } as const;
export type ClaimState = (typeof ClaimState)[keyof typeof ClaimState];
