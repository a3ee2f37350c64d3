import type {
  HeroChaWashRequest,
  HeroChaWashResponse,
  HeroLevelUpRequest,
  HeroLevelUpResponse,
  HeroReliveRequest,
  HeroReliveResponse,
  HeroTeamPosRequest,
  HeroUpRequest,
  HeroUpStarRequest,
  HeroUpStarResponse,
} from "@generated/proto/com/data/vo/hero.ts";

/** The outcomes of hero commands. `isCheck` marks a preview, which has changed nothing. */
export type FormationEvents = {
  heroUpSuccessEvent: [request: HeroUpRequest];
  heroLevelUpSuccessEvent: [isCheck: boolean, reply: HeroLevelUpResponse, request: HeroLevelUpRequest];
  heroLevelUpFailEvent: [];
  /** `isUpRelive`: the hero's advance level has changed. */
  heroReliveUpSuccessEvent: [
    isCheck: boolean,
    reply: HeroReliveResponse,
    isUpRelive: boolean,
    request: HeroReliveRequest,
  ];
  /** A training or an advance was refused. */
  heroNoRlevel: [];
  heroEquipSuccessEvent: [];
  heroEquipOneLevelSuccessEvent: [];
  /** The reply's `chaWash` is the character that waits to be taken or dropped. */
  heroChaWashSuccessEvent: [reply: HeroChaWashResponse, request: HeroChaWashRequest];
  heroGrownUpSuccessEvent: [];
  heroIntimacyUpSuccessEvent: [];
  heroEvolveSuccessEvent: [isCheck: boolean, reply: HeroUpStarResponse, request: HeroUpStarRequest];
  heroTeamChangeSuccessEvent: [];
  heroTeamUnlockSuccessEvent: [];
  heroTeamPosSuccessEvent: [request: HeroTeamPosRequest];
  /** `type` is a `Wear`. */
  heroStoneFuShiSuccessEvent: [type: number];
  heroHaloSuccessEvent: [];
  heroHaloUnloadSuccessEvent: [];
};
