/*
 * Binds the class and rune commands to FactionModel. Each row joins a command to its log label and
 * to the model method that takes the answer, so callers ask through the service and read results
 * from the model. Transfer and reset share one handler since both answer with the class info, and
 * unlocking and upgrading share another since both answer with a rune.
 */
import { models } from "../../game/kit.ts";
import {
  Faction_Info_SubCMD,
  Faction_Reset_SubCMD,
  Faction_RuneConvert_SubCMD,
  Faction_Transfer_SubCMD,
  Faction_UnlockRune_SubCMD,
  Faction_UpgradeRune_SubCMD,
} from "../../net/commands/appearance.ts";
import type { FactionInfo, RuneInfo } from "../../net/messages/appearance.ts";
import { loggedAs, row, serviceOf } from "../../net/services/service.ts";

/**
 * Looked up on each call, not while the module loads, so the table below can be built before the
 * model exists.
 */
const model = () => models.FactionModel;
const changeClass = (info: FactionInfo) => model().onTransferRet(info);
const changeRune = (rune: RuneInfo) => model().onRuneRet(rune);

export const FactionService = serviceOf("FactionService", {
  factionInfo: row(Faction_Info_SubCMD, { ...loggedAs("职业信息"), apply: (info) => model().onFactionInfo(info) }),
  transfer: row(Faction_Transfer_SubCMD, { ...loggedAs("转职"), apply: changeClass }),
  reset: row(Faction_Reset_SubCMD, { ...loggedAs("职业重置"), apply: changeClass }),
  unlockRune: row(Faction_UnlockRune_SubCMD, { ...loggedAs("解锁符文"), apply: changeRune }),
  upgradeRune: row(Faction_UpgradeRune_SubCMD, { ...loggedAs("升级符文"), apply: changeRune }),
  convertRune: row(Faction_RuneConvert_SubCMD, {
    ...loggedAs("符文解锁材料转化"),
    apply: ({ value }) => model().onConvertRuneRet(value),
  }),
});
