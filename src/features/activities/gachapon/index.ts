/*
 * Hooks the gachapon into the game's shared tables: the function button that opens it, the start
 * and end of the activity, and the test for big prizes. The bare import of the model runs that
 * module on loading, without taking a name from it.
 */
import { activityOwners } from "../../../game/activities/activityOwners.ts";
import { ItemTraceEnum } from "../../../game/common/itemTrace.ts";
import { bigPrizes } from "../../../game/common/Rewards.ts";
import { FunctionOpenEnum, models } from "../../../game/kit.ts";
import { functionEntries } from "../../../game/main/mainSlots.ts";
import { ProxyLuckyGachaponMission } from "./LuckyGachaponMissionWindow.ts";
import "./LuckyGachaponModel.ts";
import { ProxyLuckyGachaponOptional } from "./LuckyGachaponOptionalWindow.ts";
import { ProxyLuckyGachaponRate } from "./LuckyGachaponRateWindow.ts";
import { ProxyLuckyGachaponShop } from "./LuckyGachaponShopWindow.ts";
import { ProxyLuckyGachapon } from "./LuckyGachaponWindow.ts";

/**
 * Runs when the activity ends, so that none of its windows outlives it. A new gachapon window has
 * to be added to this list.
 */
function CloseView(): void {
  const windows = [
    ProxyLuckyGachapon,
    ProxyLuckyGachaponMission,
    ProxyLuckyGachaponOptional,
    ProxyLuckyGachaponShop,
    ProxyLuckyGachaponRate,
  ];
  for (const window of windows) window.Close();
}

functionEntries.BtnFunctionLuckyGachapon = { open: () => ProxyLuckyGachapon.Open() };
activityOwners[FunctionOpenEnum.LUCKY_GACHAPON] = { start: () => models.LuckyGachaponModel.infoReq(), end: CloseView };
bigPrizes[ItemTraceEnum.LUCKY_GACHAPON_DRAW] = (reward) => models.LuckyGachaponModel.isNeedShake(reward);
