import { models } from "../../framework/models/ModelManager.ts";
import { playerProgress } from "../../game/gate/openConditions.ts";
import { mapClasses } from "../world/mapClasses.ts";
import "./HookModel.ts";
import { HangUpMap } from "./hangUp/HangUpMap.ts";

mapClasses.HANGUP = HangUpMap;
playerProgress.getHookTollgateId = () => models.HookModel.getHookTollgateId();
