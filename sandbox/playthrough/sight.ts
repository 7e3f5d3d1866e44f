/** What the scripted player knows: the screen, and what the client has been told. He never looks at the server. */
import { DataCache } from "../../src/config/DataCache.ts";
import { FunctionOpenEnum } from "../../src/config/enums.ts";
import type { MainMission } from "../../src/config/records/missions.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { FunctionManager } from "../../src/game/gate/FunctionManager.ts";
import { targets } from "../tour/randomTaps.ts";
import { nameOf, nodeNamed, openWindows, shownIn, spotOf } from "../tour/screen.ts";

/** The main screen's own, and what only lies over it. */
const SCENERY = /^(?:Main|Navigation|TollgateInfo|Guide|BattleCanves)View$|^(?:MissionFinish|Fight)Tips$/;

/**
 * Keeps the order of openWindows, whose last entry counts as the top one. With the scenery left
 * out, topWindow is undefined on the bare main screen, and that is how backToTheBox knows that it
 * has arrived.
 */
export const windows = (): Node[] => openWindows().filter(({ name }) => !SCENERY.test(name));
export const topWindow = (): string | undefined => windows().at(-1)?.name;
/**
 * Asks the unfiltered list, because GuideView counts as scenery and yet has to be found here by
 * followGuide and until.
 */
export const isOpen = (window: string): boolean => openWindows().some(({ name }) => name === window);
export const shows = (name: string): boolean => nodeNamed(name) !== undefined;
/**
 * Empty if the node or its label is missing, so callers can test the text without checking first.
 */
export const textOf = (name: string): string => nodeNamed(name)?.getComponentInChildren(Label)?.string ?? "";

export const boxShows = (): boolean => models.EquipmentModel.getMainBoxIsShow();

export const mayUse = (feature: FunctionOpenEnum): boolean => FunctionManager.instance.checkFunctionOpen(feature);
export const owned = (itemId: number): number => Number(models.LoginModel.getBackItemById(itemId));

/**
 * Looked up anew at each call. PlayThrough compares the result with the row it began with by
 * identity, so the table has to hand out the same object for the same id.
 */
export const mission = (): MainMission =>
  DataCache.tables.TbMainMission.get(models.MissionModel.mainMissionInfo.curMissionId ?? 0)!;
export const titleOf = ({ id }: MainMission): string => `${id}. ${models.MissionModel.getMainMissionDesc(id, false)}`;
/**
 * A flag that is not set yet counts as nothing to claim.
 */
export const canClaim = (): boolean => models.MissionModel.mainMissionInfo.canReceive === true;

/** The functions that aren't banned, and yet closed to him. */
export const stillClosed = (): string[] =>
  DataCache.tables.TbFunctionOpen.getDataList()
    .filter(({ id, forceBan }) => !forceBan && !mayUse(id))
    .map(({ id }) => FunctionOpenEnum[id]);

export function standing(): string {
  const { LoginModel, HookModel, EquipmentModel } = models;
  const [tollgate, box] = [HookModel.getHookTollgateId(), EquipmentModel.equipBoxInfo?.boxLevel];
  return `level ${LoginModel.playerLevel}, power ${LoginModel.fightPower}, tollgate ${tollgate}, box ${box}`;
}

/** For whoever has to find out why he is stuck. */
export function describeScreen(): string {
  // With no other window open he describes MainView, which has to come from openWindows because
  // windows leaves it out.
  const top = windows().at(-1) ?? openWindows().find(({ name }) => name === "MainView");
  // An empty array vanishes in flatMap, so nodes without a label and labels without text both drop
  // out of the list.
  const words = (top ? shownIn(top) : []).flatMap((node) => node.getComponent(Label)?.string || []);
  return [
    `Open: ${openWindows()
      .map(({ name }) => name)
      .join(", ")}`,
    `To be read: ${words.join(" | ")}`,
    `To be tapped: ${[...new Set(targets().filter(spotOf).map(nameOf))].join(", ")}`,
  ].join("\n");
}
