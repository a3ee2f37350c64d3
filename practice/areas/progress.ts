import { core } from "@com/server/operations/index.ts";
import { handle } from "../operations.ts";

// Guide tasks, activities and daily tasks: all empty for now, since the home screen waits for the three lists.

handle(core.doGuideInfo, () => ({ values: [] }));
handle(core.doGetPuList, () => ({ values: [] }));
handle(core.doMission, () => ({}));
