import { EquipOneLevelupRequest, EquipOneLevelupResponse } from "@generated/proto/com/data/vo/equip.ts";
import {
  HeroChaWashRequest,
  HeroChaWashResponse,
  HeroEquipRequest,
  HeroEquipResponse,
  HeroGenuineRequest,
  HeroGenuineResponse,
  HeroGrownUpRequest,
  HeroGrownUpResponse,
  HeroIntimacyRequest,
  HeroIntimacyResponse,
  HeroLevelUpRequest,
  HeroLevelUpResponse,
  HeroReliveRequest,
  HeroReliveResponse,
  HeroStoneRequest,
  HeroStoneResponse,
  HeroTeamChangeRequest,
  HeroTeamChangeResponse,
  HeroTeamNameRequest,
  HeroTeamPosRequest,
  HeroTeamUnlockRequest,
  HeroTeamUnlockResponse,
  HeroUpRequest,
  HeroUpResponse,
  HeroUpStarRequest,
  HeroUpStarResponse,
} from "@generated/proto/com/data/vo/hero.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import { FitnessResponse } from "@generated/proto/com/modules/fitness/data/vo.ts";
import {
  GenuineInfoResponse,
  GenuineStartRequest,
  GenuineStartResponse,
  GenuineTopResponse,
} from "@generated/proto/com/modules/halo/data/vo.ts";
import {
  HandbookFightRequest,
  HandbookResponse,
  HandbookRewardRequest,
  HandbookRewardResponse,
} from "@generated/proto/com/modules/handbook/data/vo.ts";
import {
  SynthesisBatchRequest,
  SynthesisBatchResponse,
  SynthesisDecomRequest,
  SynthesisDecomResponse,
  SynthesisRequest,
  SynthesisResponse,
} from "@generated/proto/com/modules/synthesis/data/vo.ts";
import {
  TemperamentActiveRequest,
  TemperamentActiveResponse,
  TemperamentInfoResponse,
  TemperamentStrengthRequest,
  TemperamentStrengthResponse,
  TemperamentUnlockRequest,
  TemperamentUnlockResponse,
} from "@generated/proto/com/modules/temperament/data/vo.ts";
import { operation, payment } from "./operation.ts";

/** Some requests only ask what a step would bring. */
const isNoPreview = ({ ischeck }: { ischeck: number }): boolean => ischeck !== 1;

export const formation = {
  heroUp: operation(2, 2, HeroUpRequest, HeroUpResponse),
  heroLevelUp: payment(2, 3, HeroLevelUpRequest, HeroLevelUpResponse, isNoPreview),
  heroReliveUp: payment(2, 4, HeroReliveRequest, HeroReliveResponse, isNoPreview),
  heroEquip: operation(2, 5, HeroEquipRequest, HeroEquipResponse),
  heroChaWash: payment(2, 6, HeroChaWashRequest, HeroChaWashResponse, isNoPreview),
  heroGrownUp: payment(2, 7, HeroGrownUpRequest, HeroGrownUpResponse),
  heroIntimacyUp: payment(2, 8, HeroIntimacyRequest, HeroIntimacyResponse),
  heroEvolveUp: payment(2, 9, HeroUpStarRequest, HeroUpStarResponse, isNoPreview),
  heroTeamChange: operation(2, 12, HeroTeamChangeRequest, HeroTeamChangeResponse),
  heroTeamName: operation(2, 13, HeroTeamNameRequest, ActionResult),
  heroTeamUnlock: payment(2, 14, HeroTeamUnlockRequest, HeroTeamUnlockResponse),
  heroTeamPos: operation(2, 15, HeroTeamPosRequest, ActionResult),
  heroHalo: operation(2, 16, HeroGenuineRequest, HeroGenuineResponse),
  heroStoneFuShi: operation(2, 17, HeroStoneRequest, HeroStoneResponse),
  heroEquipOneLevel: payment(6, 4, EquipOneLevelupRequest, EquipOneLevelupResponse),
};

export const halo = {
  getHalo: operation(24, 2, null, GenuineInfoResponse),
  getHaloStart: payment(24, 3, GenuineStartRequest, GenuineStartResponse),
  getHaloStartTop: payment(24, 4, null, GenuineTopResponse),
};

export const temperament = {
  temperament: operation(20, 1, null, TemperamentInfoResponse),
  strengthtemperament: payment(20, 2, TemperamentStrengthRequest, TemperamentStrengthResponse),
  selecttemperament: operation(20, 3, TemperamentActiveRequest, TemperamentActiveResponse),
  unlocktemperament: payment(20, 4, TemperamentUnlockRequest, TemperamentUnlockResponse),
};

export const fitness = {
  fitness: operation(16, 1, null, FitnessResponse),
  fitnessUpgrade: payment(16, 2, null, FitnessResponse),
};

export const handbook = {
  getHandbook: operation(15, 1, null, HandbookResponse),
  getHandbookReward: operation(15, 2, HandbookRewardRequest, HandbookRewardResponse),
  getHandbookChallenge: operation(15, 3, HandbookFightRequest, ActionResult),
};

export const synthesis = {
  synthesis: payment(9, 1, SynthesisRequest, SynthesisResponse),
  synthesisbatch: payment(9, 2, SynthesisBatchRequest, SynthesisBatchResponse),
  synthesisrecast: payment(9, 3, SynthesisDecomRequest, SynthesisDecomResponse),
};
