// For what runs without the features: a test of one of them or of a lower floor, the bench, the duel's world. Where a model
// isn't loaded, the rest sees a hero of the first class who owns nothing.
import { firstClass } from "../../src/battle/manager/battleModels.ts";
import { DataCache } from "../../src/config/DataCache.ts";
import { PrivilegeCardActivatedEnum } from "../../src/config/openEnums.ts";
import { Dictionary } from "../../src/framework/collections/Dictionary.ts";
import { atLogout } from "../../src/framework/models/atLogout.ts";
import { ModelManager, type Models, modelClasses, models } from "../../src/framework/models/ModelManager.ts";
import type { ModelName } from "../../src/framework/models/modelNames.ts";
import { EvalMathHelper } from "../../src/framework/text/EvalMathHelper.ts";
import { AutoOpenBoxState } from "../../src/game/guide/guideModels.ts";

/** Some of a model's members, and some of theirs. */
type Some<Model> = {
  /**
   * A method has to be given with a signature that fits the model's. An object may lack members,
   * and reading one that isn't listed gives undefined at run time, whatever the model's own type
   * promises.
   */
  readonly [K in keyof Model]?: Model[K] extends (...values: never) => unknown ? Model[K] : Partial<Model[K]>;
};

const nothing = (): undefined => undefined;
const none = (): number => 0;
const locked = { checkUnlock: () => false };
const givesNothing = { ...locked, getCurUseSkill: none, getPassiveSkillList: () => [] };

let boxIsShown = false;
// The flag belongs to the module and not to a ModelManager, so a new manager would still see the
// old value. This hook puts it back.
atLogout(() => {
  boxIsShown = false;
});

/** A test that needs more loads the feature (`useFeatures`), or brings its own (`modelForTest`). */
const bare: { readonly [Name in ModelName & keyof Models]?: Some<Models[Name]> } = {
  HookModel: { hookInfoResult: undefined, speedUpDuration: 0 },
  AdModel: { getAdCount: () => 0 },
  MissionModel: { isKillMonster: () => false, mainMissionInfo: {}, getMainMissionDesc: () => "" },
  FactionModel: {
    // A function, so that the first class is looked up when somebody asks and not while this
    // module loads.
    getFactionId: () => firstClass().id,
    getFactionName: () => "",
    checkFactionSkillOpen: nothing,
    // A getter for the same reason: the level and the table are read at each access. The level
    // that equals factionSkillOpenLv already counts as open.
    get factionSkillIsOpen() {
      return models.LoginModel.playerLevel >= DataCache.tables.TbGlobalParam.get(0)!.factionSkillOpenLv;
    },
    // A class without active skills asks the table for id 0.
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
    // Each call makes a new Dictionary, so what one caller adds doesn't reach the next.
    getPassiveSkillDic: () => new Dictionary(),
    // Only the damage is calculated from the level, which the formula knows as LV. The attack
    // speed is converted by Number, so its text has to be a plain numeral. An id without a row
    // gives undefined.
    getBattleValueByIdAndLevel(partnerId, level) {
      const partner = DataCache.tables.TbPartner.get(partnerId);
      if (!partner) return undefined;
      const damage = EvalMathHelper.expressionCalc(partner.damageFactorFormulas, { LV: level });
      return { damage, atkSpeed: Number(partner.atkSpeedFormulas) };
    },
  },
  ArtifactModel: { ...givesNothing, getArtifactStar: () => 0 },
  MountModel: { ...givesNothing, currId: 0, getSeniorMountInfo: () => ({ star: 0 }) },
  MagicNetModel: { ...givesNothing, getSeniorMagicNetInfo: () => ({ star: 0 }) },
  HalidomModel: { getPassiveSkillDic: () => new Dictionary() },
  WingModel: locked,
  SoulModel: { getShowCfgId: none },
  AppearanceModel: { ...locked, getAppearanceItem: () => ({ useDefault: true }) },
  EquipmentModel: {
    ...locked,
    equipPardMap: new Map(),
    tempEquipList: [],
    autoOpenState: AutoOpenBoxState.Stop,
    checkNext: () => false,
    getWeaponHandbookId: none,
    getHeadHandbookId: none,
    getFaceHandbookId: none,
    getPropertyMap: () => new Map(),
    clearPropertyMap: nothing,
    getTempPropertyMap: () => new Map(),
    clearTempPropertyMap: nothing,
    getMainBoxIsShow: () => boxIsShown,
    setMainBoxIsShow(shown) {
      boxIsShown = shown;
    },
  },
  PrivilegeCardModel: { getPrivilegeByType: none, checkPrivilegeCardStatus: () => PrivilegeCardActivatedEnum.NONE },
  ShopModel: { getPayMoneySum: () => 0n, getbuyCount: none },
  ChickPrivilegeModel: { paySumUpdate: nothing },
  AncientGiftModel: { setShopPayMoneySumDaily: nothing, payMoneySumDailyUpdate: nothing },
  CopyModel: { getCopyElementResultById: nothing },
  ChatModel: { ChatData: { GetNotifyList_ChannelId: nothing }, getSystemTextContent: (text) => text },
  RedPacketModel: { redData: { AddRedPacketResult: nothing } },
  FamilyModel: { familyData: {} },
  FriendModel: { isFriendById: () => false },
  GuideModel: { getGuideId: none, setGuideId: nothing },
  FunctionPreviewModel: { onInfoReq: nothing, hasNewOpen: nothing, getFirstFunctionInfo: nothing, checkRed: nothing },
  PowerSavingModel: { getuserActiveTimeLimit: () => 300 },
  InviteFriendModel: { getShareCfg: nothing, onShareGameReq: nothing },
  BaseInfoPanelModel: { settingsMap: undefined },
};

// Each name becomes a getter on the prototype, so it holds for every ModelManager, including those
// made before this module was loaded.
for (const name of Object.keys(bare) as (keyof typeof bare)[]) {
  Object.defineProperty(ModelManager.prototype, name, {
    get(this: ModelManager) {
      // The choice is made at each access, so a feature may be loaded after this module and its
      // real model still takes over. The bare object, in contrast, is one and the same for all
      // managers: what a test writes into equipPardMap or tempEquipList stays there for the next
      // test that shares this module.
      return modelClasses[name] ? this.take(name) : bare[name];
    },
  });
}
