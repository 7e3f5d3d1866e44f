/*
 * Registers the idle battle's map class and lets playerProgress ask HookModel for the present
 * tollgate at each call.
 */
import { models } from "../../framework/models/ModelManager.ts";
import { playerProgress } from "../../game/gate/openConditions.ts";
import { mapClasses } from "../world/mapClasses.ts";
import "./copies/index.ts";
import "./HookModel.ts";
import { HangUpMap } from "./hangUp/HangUpMap.ts";

mapClasses.HANGUP = HangUpMap;
playerProgress.getHookTollgateId = () => models.HookModel.getHookTollgateId();
