/*
 * Runs the upgrade of farm buildings, of which one at a time can be under way. An upgrade is paid
 * for, started, perhaps shortened by tickets, diamonds, ads or the family, and finished by
 * `checkUpgrade` once its end is due. Everything that shortens it goes through `shorten`, which
 * adds to the skipped time and then checks whether the end has come. A deadline does the same with
 * nothing added, so the upgrade also finishes without a request.
 */
import { AdProfitEnum, GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { AssistSysEnum } from "../../../../src/config/openEnums.ts";
import * as commands from "../../../../src/net/commands/home.ts";
import type { HomeFarmBuildUpgradeResultDto } from "../../../../src/net/messages/homeFarm.ts";
import {
  deadline,
  ErrorCode,
  globalParam,
  item,
  MINUTE,
  onAd,
  type Player,
  push,
  refuse,
  rowOf,
  rowsOf,
  serve,
  take,
} from "../../../server/index.ts";
import { closeFinishedHelp, helpable } from "../../family/server/help.ts";
import { isDue, type Upgrade } from "./Farm.ts";

/**
 * The current level is the index of the next step: level 0 reads the first row. Past the last row
 * the building is at its highest level.
 */
const stepOf = ({ farm }: Player, buildingId: number) =>
  rowsOf("HomeFarmBuildUpgrade")[farm.buildings.get(buildingId) ?? 0] ?? refuse(ErrorCode.levelMax);
const running = ({ farm }: Player): Upgrade => farm.upgrade ?? refuse(ErrorCode.notOpen);

/**
 * In milliseconds. A step of 30 minutes with 10 skipped ends 20 minutes after it began. The level
 * must not have risen yet, or the time of the following step would be read.
 */
export function upgradeEnd(player: Player): number {
  const { buildingId, beginTime, skipTime } = running(player);
  return Number(beginTime - skipTime) + stepOf(player, buildingId).timeConsume * MINUTE;
}

/**
 * Hurrying by 0 shortens nothing, but it finishes the upgrade and pushes the result to the client.
 */
const built = deadline("farm building", (player) => player.farm.upgrade && hurryBuilding(player, 0));

/** Finishes the upgrade if it is due. */
export function checkUpgrade(player: Player): void {
  const { farm } = player;
  if (!farm.upgrade) return;
  // Not due yet, so the deadline is set to the present end, which may have moved since it was last
  // set.
  if (!isDue(player, upgradeEnd(player))) return built.set(player, upgradeEnd(player));
  const { buildingId } = farm.upgrade;
  farm.buildings.set(buildingId, (farm.buildings.get(buildingId) ?? 0) + 1);
  // Cleared before the family's help is closed, so that nothing is running any more by then.
  farm.upgrade = undefined;
  built.clear(player);
  closeFinishedHelp(player);
}

export function startUpgrade(player: Player, buildingId: number): void {
  player.farm.upgrade = { buildingId, beginTime: BigInt(player.clock.date()), skipTime: 0n, assistId: "" };
  // Sets the deadline, or finishes at once a step that takes no time.
  checkUpgrade(player);
}

function shorten(player: Player, milliseconds: number): HomeFarmBuildUpgradeResultDto {
  const { farm } = player;
  // Held on to because `checkUpgrade` may clear `farm.upgrade`, and the building's id is still
  // needed for the answer.
  const upgrade = running(player);
  upgrade.skipTime += BigInt(Math.round(milliseconds));
  checkUpgrade(player);
  const id = upgrade.buildingId;
  return {
    buildUpgradeInfo: farm.tellUpgrade(),
    buildInfo: { id, level: farm.buildings.get(id) ?? 0 },
    buildPropertyMap: farm.tellProperties(),
  };
}

/** For what shortens the upgrade without a request of the farm's: an ad, the family. */
export const hurryBuilding = (player: Player, milliseconds: number): void =>
  push(player, commands.Home_Farm_BuildAdSpeedUp_SubCMD, shorten(player, milliseconds));

serve(commands.Home_Farm_BuildUpgrade_SubCMD, (player, { value }) => {
  const { id } = rowOf("HomeFarmBuild", value);
  // Checked before the points are taken, as a second upgrade would overwrite the first.
  if (player.farm.upgrade) refuse(ErrorCode.inUse);
  take(player, [item(Id.FARM_BUILD_POINT, stepOf(player, id).upgradeConsume)]);
  startUpgrade(player, id);
  return player.farm.tellUpgrade();
});

/** Diamonds count as the tickets that they would buy, and no more is taken than the rest of the time needs. */
function speedUp(player: Player, itemId: number, offered: number): HomeFarmBuildUpgradeResultDto {
  const each = itemId === Id.DIAMOND ? Number(rowOf("GeneralItem", Id.SPEED_UP_TICKET).price?.buy.itemCount) : 1;
  const saved = globalParam().speedUpTicketTime * MINUTE;
  // If a ticket saves 10 minutes and 45 are left, 5 are enough, even when 12 are offered. Diamonds
  // that don't make up a whole ticket aren't taken.
  const tickets = Math.min(Math.floor(offered / each), Math.ceil((upgradeEnd(player) - player.clock.date()) / saved));
  // Written as a negation so that NaN, which a missing diamond price would give, is refused too.
  if (![Id.DIAMOND, Id.SPEED_UP_TICKET].includes(itemId) || !(tickets > 0)) refuse(ErrorCode.failed);
  take(player, [item(itemId, tickets * each)]);
  return shorten(player, tickets * saved);
}

serve(commands.Home_Farm_BuildSpeedUp_SubCMD, (player, { value = 0 }) => speedUp(player, Id.SPEED_UP_TICKET, value));
serve(commands.Home_Farm_BuildSpeedUpProp_SubCMD, (player, { list = [] }) =>
  speedUp(player, list[0]?.itemId ?? 0, Number(list[0]?.itemCount ?? 0)),
);
onAd(AdProfitEnum.HOME_BUILDING_UPGRADE, (player, { profitCount }) => hurryBuilding(player, profitCount * MINUTE));
helpable(AssistSysEnum.FARM_BUILD_LV, { running: ({ farm }) => farm.upgrade, shorten: hurryBuilding });
