// The player's hero as the models describe it at this moment. The attributes are the server's: nothing is added to them here.
import type { Dictionary } from "../../framework/collections/Dictionary.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { AppearanceHelper } from "../../game/common/looks/AppearanceHelper.ts";
import { BattleConst } from "./BattleConst.ts";
import { battleType, SoliderTeamType } from "./battleKinds.ts";
import { battleModels } from "./battleModels.ts";
import type { PartnerData, PlayerData, PropertyMap, VideoActiveSkillData, VideoPassiveSkillData } from "./records.ts";
import { activeSkillEntry, ClonePropertyMap, GetPartnerData, passiveSkillEntry, playerRecord } from "./unitRecords.ts";

/**
 * Attributes passed in replace the login model's altogether; the two are never merged. Hero and
 * partners start from the same values, but GetPartnerData copies the map again, so each unit holds
 * its own.
 */
export function GetMyPlayerSoliderData(kind: battleType, attributes?: PropertyMap): PlayerData {
  const { id, userName, playerLevel, gender, basicPropertyMap } = models.LoginModel;
  const { FactionModel, SkillModel, SkillSettingModel } = battleModels;
  // The copy keeps later writes to the unit's map out of the login model or the caller's map. An
  // empty map still counts as given.
  const propertyMap = ClonePropertyMap(attributes ?? basicPropertyMap);
  vemo.log.logBattle2(propertyMap, "玩家属性：");
  // Only the idle battle takes the plan's cast delays, and only there does LONGBATTLE_AUTOSKILL
  // decide about automatic casting; in every other kind it is on.
  const idle = kind === battleType.HANG_UP;
  return playerRecord({
    uid: id,
    userName,
    level: playerLevel,
    team: SoliderTeamType.A,
    id: FactionModel.getFactionId(),
    gender,
    propertyMap,
    soliderFigure: AppearanceHelper.getPlayerFigureInfo(),
    partners: kind === battleType.MULTI_BOSS ? [] : GetMyPartnerVideoData(propertyMap),
    activeSkills: GetMyActiveSkill(),
    passiveSkills: GetMyPassiveSkill(),
    activeSkillDelays: idle ? SkillSettingModel.getCurrDelayData(SkillModel.currPlan) : undefined,
    isAutoActiveSkill: !idle || BattleConst.LONGBATTLE_AUTOSKILL,
    fakeSolider: false,
  });
}

/** The class skill, once it is open, and then the plan's skills without gaps. */
export function GetMyActiveSkill(): VideoActiveSkillData[] {
  const { FactionModel, SkillModel } = battleModels;
  // Falsy while the skill is closed and also when the class gives none. An open one goes first,
  // which matters because the automatic caster tries skills in this order.
  const classSkill = FactionModel.factionSkillIsOpen && FactionModel.getPlayerFactionSkill();
  const skills = classSkill ? [activeSkillEntry(classSkill.id, models.LoginModel.playerLevel)] : [];
  for (const cardId of SkillModel.currPlanInfoResult.planSkills ?? []) {
    const card = SkillModel.getSkillItemDataById(cardId);
    // A slot without a card or table row is skipped and later skills move up: skill, gap, skill
    // fills indexes 0 and 1, or 1 and 2 behind the class skill. The hurt factor is the card's own
    // value, not the formula of activeSkillEntry.
    const config = card?.cfg?.skillEffectId_ref;
    if (config) skills.push({ id: config.id, level: card.level, config, hurtfactor: card.effectValue });
  }
  return skills;
}

/** Unlike skills, partners keep their slots: each has its place on the field. */
export function GetMyPartnerVideoData(propertyMap: PropertyMap): PartnerData[] {
  const { PartnerModel } = battleModels;
  // The slot is the plan's index, taken before empty places drop out: with the middle one of three
  // empty, the partners get slots 0 and 2. The card's id serves as uid, so no new one is drawn.
  return (PartnerModel.currPlanInfoResult.planPartners ?? []).flatMap((cardId, slot) => {
    const card = PartnerModel.getPartnerItemDataById(cardId);
    return card?.cfg
      ? GetPartnerData(SoliderTeamType.A, card.id, card.cfg, { level: card.level, slot, propertyMap })
      : [];
  });
}

type Leveled = readonly (readonly [passiveId: number, level: number])[];

const allAt = (level: number, ids: readonly number[]): Leveled => ids.map((id) => [id, level]);
const named = (ids: readonly number[]): number[] => ids.filter((id) => id > 0);
/**
 * GetValue is asked by position, not by id, so keys and values must run in the same order.
 */
const entriesOf = (levels: Dictionary<number, number>): Leveled =>
  levels.keys.map((id, index) => [id, levels.GetValue(index)]);

/** Where the hero's passives come from, in their order: how the logs call the source, and what it gives. */
function passiveSources(): readonly (readonly [inErrors: string, inDebugLog: string, given: Leveled])[] {
  const { ArtifactModel: artifacts, MountModel: mounts, MagicNetModel: nets, FactionModel: faction } = battleModels;
  const { playerLevel } = models.LoginModel;
  // Without an artifact, mount or magic net in use, that source gives an empty list and its star
  // is not asked for. Otherwise the star is the level of all its passives.
  const artifact = artifacts.getCurUseSkill();
  const mount = mounts.getCurUseSkill();
  const net = nets.getCurUseSkill();
  const ofClassSkill = "职业被动技能(职业主动技能携带)";
  return [
    ["神器被动", "神器", artifact ? allAt(artifacts.getArtifactStar(artifact), artifacts.getPassiveSkillList()) : []],
    ["圣物被动", "圣物", entriesOf(battleModels.HalidomModel.getPassiveSkillDic())],
    ["坐骑被动", "坐骑", mount ? allAt(mounts.getSeniorMountInfo(mount).star ?? 0, mounts.getPassiveSkillList()) : []],
    ["魔网被动", "魔网", net ? allAt(nets.getSeniorMagicNetInfo(net).star ?? 0, nets.getPassiveSkillList()) : []],
    ["伙伴被动", "伙伴", entriesOf(battleModels.PartnerModel.getPassiveSkillDic())],
    ["主动技能携带被动", "主动技能携带", allAt(1, named(battleModels.SkillModel.getPlayerAllPassiveIdList()))],
    ["职业被动技能", "职业被动技能", allAt(playerLevel, named(faction.getPassiveSkillList()))],
    // These count before the class skill itself is open.
    [ofClassSkill, ofClassSkill, allAt(playerLevel, named(faction.getPlayerFactionSkill()?.passiveSkills ?? []))],
  ];
}

export function GetMyPassiveSkill(): VideoPassiveSkillData[] {
  // Sources are joined without merging: a passive given by two of them stands in the result twice,
  // each time with its own level.
  return passiveSources().flatMap(([inErrors, inDebugLog, given]) => {
    const entries = given.map(([id, level]) => passiveSkillEntry(id, level));
    for (const { id, config } of entries) if (!config) vemo.log.logBattleError(`获取到错误的 ${inErrors} id:${id}`);
    // Ids without a table row are dropped once logged, so each entry returned has its config.
    const found = entries.filter(({ config }) => config);
    if (BattleConst.DEBUG_PASSIVELOG)
      vemo.log.logBattle(`获取主角被动-${inDebugLog} 数量：${found.length} [${found.map(({ id }) => id)}]`);
    return found;
  });
}
