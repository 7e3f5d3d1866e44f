/*
 * Connects both family bosses to the rest of the game as soon as it is imported; it exports
 * nothing. Fight handlers are entered in the current and the legacy registry, and the bosses'
 * windows are signed up to close when the player leaves his family. The same exit clears both
 * models and ends a family fight that is still running. The imports without names are there for
 * what their modules do on loading.
 */
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { CopyTagEnum as Tag } from "../../../config/openEnums.ts";
import { models } from "../../../game/kit.ts";
import { ProxyCopyBattle } from "../../copy/legacy/CopyBattleWindow.ts";
import { legacyCopyHandlers } from "../../copy/legacy/legacyHandlers.ts";
import { ProxyCopyMain } from "../../copy/screen/CopyMainWindow.ts";
import { copyHandlers } from "../../copy/screen/copyKinds.ts";
import { CopyFamilySingleBossHandler } from "../legacy/CopyFamilySingleBossHandler.ts";
import { FamilyMultiBossBattleHandler } from "../legacy/FamilyMultiBossBattleHandler.ts";
import { FamilyMultiBossReadyHandler } from "../legacy/FamilyMultiBossReadyHandler.ts";
import { CopyFamilyMBBattleHandler } from "../multiBoss/CopyFamilyMBBattleHandler.ts";
import { CopyFamilyMBReadyHandler } from "../multiBoss/CopyFamilyMBReadyHandler.ts";
import { ProxyFamilyMultiBossResult } from "../multiBoss/FamilyMultiBossResultWindow.ts";
import { ProxyFamilyMultiBossReward } from "../multiBoss/FamilyMultiBossRewardWindow.ts";
import { ProxyFamilyMultiBoss } from "../multiBoss/FamilyMultiBossWindow.ts";
import { CopyFamilyBossHandler } from "../singleBoss/CopyFamilyBossHandler.ts";
import { ProxyCopyFamilySingleBossReward } from "../singleBoss/CopyFamilySingleBossRewardWindow.ts";
import { ProxyFamilySingleBossAssist } from "../singleBoss/FamilySingleBossAssistWindow.ts";
import { ProxyFamilySingleBossBox } from "../singleBoss/FamilySingleBossBoxWindow.ts";
import { ProxyFamilySingleBoss } from "../singleBoss/FamilySingleBossWindow.ts";
import { closeOnFamilyExit, onFamilyExit } from "../wayOut.ts";
import { ProxyFamilyMultiBossRank, ProxyFamilySingleBossRank } from "./BossRankWindow.ts";
import "../../copy/CopyEnterHelper.ts";
import "../multiBoss/FamilyMultiBossModel.ts";
import "../singleBoss/FamilySingleBossModel.ts";

// Registered on loading, so this module has to be imported before the first family fight looks for
// its handler.
copyHandlers.CopyFamilyBossHandler = CopyFamilyBossHandler;
copyHandlers.CopyFamilyMBReadyHandler = CopyFamilyMBReadyHandler;
copyHandlers.CopyFamilyMBBattleHandler = CopyFamilyMBBattleHandler;
// The legacy registry has its own keys, which differ from those above even for the same boss.
legacyCopyHandlers.CopyFamilySingleBossHandler = CopyFamilySingleBossHandler;
legacyCopyHandlers.FamilyMultiBossReadyHandler = FamilyMultiBossReadyHandler;
legacyCopyHandlers.FamilyMultiBossBattleHandler = FamilyMultiBossBattleHandler;

closeOnFamilyExit(
  ProxyFamilySingleBoss,
  ProxyFamilySingleBossAssist,
  ProxyFamilySingleBossBox,
  ProxyFamilySingleBossRank,
  ProxyCopyFamilySingleBossReward,
  ProxyFamilyMultiBoss,
  ProxyFamilyMultiBossRank,
  ProxyFamilyMultiBossResult,
  ProxyFamilyMultiBossReward,
);

const FAMILY_FIGHTS = [Tag.FAMILY_SINGLE_BOSS, Tag.FAMILY_MUlTI_BOSS_READY, Tag.FAMILY_MUlTI_BOSS_BATTLE];

onFamilyExit(() => {
  // Otherwise the next family would begin with the old one's data and dots.
  models.FamilySingleBossModel.forget();
  models.FamilyMultiBossModel.forget();
  // A fight for a family that is gone could not be reported.
  ProxyCopyBattle.CloseIfOf(FAMILY_FIGHTS);
  const battle = BBattleMgr.instance;
  // A player who is on another map when he leaves the family must stay there, so the idle map is
  // forced on him only from a boss's map.
  if (!battle.IsMap(MapEnum.FamilyBoss) && !battle.IsMap(MapEnum.FamilyMultiBoss)) return;
  battle.ChangeMapEnum(MapEnum.HANGUP);
  ProxyCopyMain.Close();
});
