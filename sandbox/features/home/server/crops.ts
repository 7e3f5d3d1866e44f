/*
 * Answers the farm's requests: looking at it, planting, fertilizing, reaping, receiving and
 * buying. A crop goes from planted to reaped to received, and only receiving pays out and frees
 * the land. The farm experience it brings is held as an item, which `rise` turns into levels. The
 * first look at the farm also hands out supplies, and `suppliedOn` then marks the player as having
 * a farm, which is what lets fertilizer recover.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import {
  HomeFarmItemTypeEnum as Kind,
  HomeFarmBuildPropertyEnum as Property,
} from "../../../../src/config/openEnums.ts";
import { getCurShowCfg, getNeedMoneyByCount } from "../../../../src/features/home/farm/shopPrices.ts";
import * as commands from "../../../../src/net/commands/home.ts";
import type { HomeFarmExtInfoDto } from "../../../../src/net/messages/homeFarm.ts";
import {
  checkRecovery,
  Deed,
  did,
  ErrorCode,
  errorCodes,
  grant,
  item,
  MINUTE,
  midnight,
  onItem,
  type Player,
  playerOf,
  push,
  Reason,
  reached,
  recovers,
  refuse,
  rowOf,
  rowsOf,
  serve,
  take,
  times,
  withdraw,
} from "../../../server/index.ts";
import { onSold } from "../../shop/server/sale.ts";
import { FARM_BUFF, FERTILIZER, Line } from "../rows/farm.ts";
import { newBuff, spendBuff } from "./buff.ts";
import { checkUpgrade } from "./buildings.ts";
import { isDue, ripeAt } from "./Farm.ts";
import { checkThefts, tellThefts } from "./thefts.ts";

const CropError = errorCodes({ ripeAlready: ["作物已经成熟了", "作物已經成熟了", "This crop is ripe already"] });

/**
 * Limits the count of one purchase.
 */
const MOST_AT_ONCE = 10_000;

// Only for who has a farm.
recovers(Id.LOW_FERTILIZER, ({ farm }) => ({
  limit: farm.suppliedOn ? FERTILIZER.limit : 0,
  seconds: FERTILIZER.minutes * 60,
}));

/** At the day's first look at the farm, plain seeds and friendly fertilizer are filled up; the very first time, all that has a limit. */
function supply(player: Player): void {
  const { farm, backpack } = player;
  const today = midnight(player.clock.date());
  if (farm.suppliedOn === today) return;
  // Has to be worked out before `suppliedOn` is set, as a value of 0 is what tells the very first
  // time.
  const due = rowsOf("HomeFarmItem").filter(({ recoverLogic }) => !recoverLogic || !farm.suppliedOn);
  farm.suppliedOn = today;
  grant(
    player,
    due.map(({ itemId, limit }) => {
      // Buildings raise the store of plain seeds above the table's limit.
      const held = limit + (itemId === Id.LOW_SEED ? farm.property(Property.SEED_RECOVER) : 0);
      // Fills up and never takes away: with a limit of 20, a player holding 15 gets 5, and one
      // holding 30 gets none.
      return item(itemId, Math.max(0, held - Number(backpack.count(itemId))));
    }),
  );
  checkRecovery(player, Id.LOW_FERTILIZER);
}

function tellCounters(player: Player): HomeFarmExtInfoDto {
  // A full store has no clock. One that is told as run out makes the client ask as soon as it needs it.
  const runOut = BigInt(player.clock.date() - FERTILIZER.minutes * MINUTE);
  const recovering = rowsOf("HomeFarmItem").filter(({ recoverLogic }) => recoverLogic);
  return {
    itemRecoverMap: new Map(recovering.map(({ id, itemId }) => [id, player.backpack.recovering.get(itemId) ?? runOut])),
    vegeteals: tellThefts(player),
    buyCountMap: player.farm.bought,
  };
}

serve(commands.Home_Farm_Info_SubCMD, (player) => {
  const { farm } = player;
  // Lands, upgrade and thefts are settled before anything is told, so that the answer shows their
  // present state. The upgrade also has to come before the supplies, because a finished building
  // can raise the number of seeds.
  farm.checkLands();
  checkUpgrade(player);
  checkThefts(player);
  supply(player);
  reached(player, Deed.HOME_FARM_LV, farm.level);
  return {
    info: farm.tell(),
    extInfo: tellCounters(player),
    buildUpgradeInfo: farm.tellUpgrade(),
    ...(farm.buff && { addStatus: farm.buff }),
  };
});
serve(commands.Home_Farm_ExtraInfo_SubCMD, (player) => tellCounters(player));
// Lands depend on privileges too, so they are counted again after a sale.
onSold(({ farm }) => farm.checkLands());

serve(commands.Home_Farm_Plant_SubCMD, (player, { values: [landId = 0, seedId = 0] = [] }) => {
  const { farm } = player;
  const seed = rowOf("HomeFarmItem", seedId);
  if (seed.type !== Kind.SEED) refuse(ErrorCode.failed);
  if (landId < 1 || landId > farm.landCount) refuse(ErrorCode.locked);
  if (farm.crops.has(landId)) refuse(ErrorCode.inUse);
  // The seed is taken only after the land has proved open and empty.
  take(player, [item(seed.itemId)]);
  // A seed doesn't name its crop; one is drawn by the weights in the seed's row.
  farm.sow(landId, player.dice.weighted(seed.seedRate, ({ rate }) => rate).cropId);
  did(player, Deed.HOME_FARM_PLANT, 1);
  return farm.tellLand(landId);
});

serve(commands.Home_Farm_Fertilize_SubCMD, (player, { farmPlayerId, landId = 0, farmItemId = 0, count = 0 }) => {
  const owner = playerOf(player, farmPlayerId);
  const crop = owner.farm.crop(landId);
  const { type, itemId, targetOther, fertilizerSpeedUp } = rowOf("HomeFarmItem", farmItemId);
  // No more is used than ripeness needs: with 25 minutes left and 10 for each, 3 of 5 offered are
  // taken. For a ripe crop this is 0 or less.
  const used = Math.min(count, Math.ceil((ripeAt(crop) - player.clock.date()) / (fertilizerSpeedUp * MINUTE)));
  // Each fertilizer works either on the player's own crops or on those of others, and has to match
  // whose farm this is.
  if (type !== Kind.FERTILIZER || targetOther !== (owner !== player) || count < 1) refuse(ErrorCode.failed);
  // It may have ripened while the player chose.
  if (!(used > 0)) refuse(CropError.ripeAlready);
  take(player, [item(itemId, used)]);
  crop.skipped += used * fertilizerSpeedUp * MINUTE;
  did(player, Deed.HOME_FARM_FERTILIZE, used);
  // Another player's farm has changed, so its owner gets a line in the log and the new state of
  // the land.
  if (targetOther) {
    owner.farm.note(Line.fertilized, player, { LANGUAGE_ID: [rowOf("HomeFarmCrop", crop.cropId).nameId] });
    owner.farm.pushLand(landId);
  }
  return owner.farm.tellLand(landId);
});

serve(commands.Home_Farm_Reap_SubCMD, (player, { value: landId }) => {
  const crop = player.farm.crop(landId);
  // A crop can't be reaped twice, nor while someone is stealing it.
  if (crop.reaped || crop.theft || !isDue(player, ripeAt(crop))) refuse(ErrorCode.notClaimable);
  crop.reaped = true;
  return player.farm.tellLand(landId);
});

serve(commands.Home_Farm_Receive_SubCMD, (player, { value: landId }) => {
  const { farm } = player;
  const crop = farm.crop(landId);
  if (!crop.reaped) refuse(ErrorCode.notClaimable);
  const { yieldTransform, farmExp } = rowOf("HomeFarmCrop", crop.cropId);
  // The land is free from here on, and a second request for the same harvest is refused because
  // the crop is gone.
  farm.crops.delete(landId);
  // Each harvest uses up one count of the buff. With a yield of 100, a transform of 2 and a buff
  // of 5000, that makes 300 vegetables. Rounding comes last.
  grant(player, [
    item(Id.VEGETABLE, Math.floor(crop.yield * yieldTransform * (1 + spendBuff(player, farm.buff)))),
    item(Id.FARM_EXP, farmExp),
  ]);
  did(player, Deed.HOME_FARM_RECEIVE, 1);
  rise(player);
  return farm.tell();
});

/**
 * Goes up one level and calls itself again, so one harvest can bring several levels, each with its
 * reward and log line. It stops when the experience held is too little or the level's row asks for
 * none.
 */
function rise(player: Player): void {
  const { farm } = player;
  const { exp, reward } = rowOf("HomeFarmUpgrade", farm.level);
  if (!(exp > 0) || player.backpack.count(Id.FARM_EXP) < exp) return;
  withdraw(player, [item(Id.FARM_EXP, Number(exp))]);
  grant(player, [reward]);
  farm.level++;
  // The new level may open lands, so they are counted again before the next step.
  farm.checkLands();
  farm.note(Line.grew, undefined, { NUMBER: [farm.level] });
  reached(player, Deed.HOME_FARM_LV, farm.level);
  rise(player);
}

serve(commands.Home_Farm_Buy_SubCMD, (player, { values: [id = 0, count = 0] = [] }) => {
  const { itemMap } = rowOf("HomeFarmShop", id);
  const bought = player.farm.bought.get(id) ?? 0;
  const next = getCurShowCfg(itemMap, bought);
  if (!next || count < 1 || count > MOST_AT_ONCE) return refuse(ErrorCode.failed);
  // The price depends on what was bought before as well as on the count, so `bought` may only be
  // raised afterwards.
  take(player, [item(next.consume.itemId, getNeedMoneyByCount(itemMap, bought, count))]);
  grant(player, times([next.obtain], count), Reason.HOME_FARM_SHOP);
  player.farm.bought.set(id, bought + count);
  return { value: true };
});

onItem(FARM_BUFF, (player, { count }) => {
  // Using 3 at once gives 30 harvests at half as much again, still within eight hours. The new
  // buff replaces one that is running.
  player.farm.buff = newBuff(player, 10 * count, 8, 5000);
  push(player, commands.Home_Farm_AddBuff_SubCMD, player.farm.buff);
  return { spent: count };
});
