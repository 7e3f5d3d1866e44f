// For a battle that runs without the features: in a test, in the bench or in the duel's world. Where a model isn't loaded,
// the battle sees a hero of the first class who owns nothing.
import { type BattleModels, battleModels, firstClass } from "../../src/battle/manager/battleModels.ts";
import { DataCache } from "../../src/config/DataCache.ts";
import { Dictionary } from "../../src/framework/collections/Dictionary.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { modelsAs } from "../../src/framework/models/modelsAs.ts";
import { EvalMathHelper } from "../../src/framework/text/EvalMathHelper.ts";
import { boxPanel } from "../../src/game/main/boxPanel.ts";

/** Who needs these loads their features, or lends its own (`CopyStandIn`). */
type OfOtherFights = "ArenaModel" | "CopyModel" | "CopyMultiBossModel" | "SoulModel" | "FamilyMultiBossModel";

const givesNothing = { getCurUseSkill: () => 0, getPassiveSkillList: () => [] };

const bare = modelsAs<Omit<BattleModels, OfOtherFights>>({
  HookModel: { hookInfoResult: undefined, speedUpDuration: 0 },
  AdModel: { getAdCount: () => 0 },
  MissionModel: { isKillMonster: () => false },
  FactionModel: {
    getFactionId: () => firstClass().id,
    get factionSkillIsOpen() {
      return models.LoginModel.playerLevel >= DataCache.tables.TbGlobalParam.get(0)!.factionSkillOpenLv;
    },
    getPlayerFactionSkill: () => DataCache.tables.TbActiveSkill.get(firstClass().activeSkills[0] ?? 0),
    getPassiveSkillList: () => firstClass().passiveSkills,
  },
  SkillModel: {
    currPlan: 1,
    indexMax: 0,
    currPlanInfoResult: {},
    getSkillItemDataById: () => undefined,
    getPlayerAllPassiveIdList: () => [],
  },
  SkillSettingModel: { getCurrDelayData: () => [0, 0, 0, 0, 0, 0] },
  PartnerModel: {
    currPlanInfoResult: {},
    getPartnerItemDataById: () => undefined,
    getPassiveSkillDic: () => new Dictionary(),
    getBattleValueByIdAndLevel(partnerId, level) {
      const partner = DataCache.tables.TbPartner.get(partnerId);
      if (!partner) return undefined;
      const damage = EvalMathHelper.expressionCalc(partner.damageFactorFormulas, { LV: level });
      return { damage, atkSpeed: Number(partner.atkSpeedFormulas) };
    },
  },
  ArtifactModel: { ...givesNothing, getArtifactStar: () => 0 },
  MountModel: { ...givesNothing, getSeniorMountInfo: () => ({ star: 0 }) },
  MagicNetModel: { ...givesNothing, getSeniorMagicNetInfo: () => ({ star: 0 }) },
  HalidomModel: { getPassiveSkillDic: () => new Dictionary() },
  EquipmentModel: { getMainBoxIsShow: () => boxPanel.isShown },
  BaseInfoPanelModel: { settingsMap: undefined },
});

Object.defineProperties(battleModels, Object.getOwnPropertyDescriptors(bare));
