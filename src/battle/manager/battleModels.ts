import { DataCache } from "../../config/DataCache.ts";
import type { CopyTypeEnum } from "../../config/openEnums.ts";
import type { Faction } from "../../config/records/classes.ts";
import type { Partner } from "../../config/records/partners.ts";
import type { ActiveSkill, GenralSkill } from "../../config/records/skills.ts";
import type { Dictionary } from "../../framework/collections/Dictionary.ts";
import { modelsAs } from "../../framework/models/modelsAs.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";
import type { CopyElementResult, CopyGuardMatchPlayerInfo } from "../../net/messages/copies.ts";
import type { HookInfoResult } from "../../net/messages/hangUp.ts";
import type { PlayerSettingsInfo } from "../../net/messages/players.ts";

export interface SkillCard {
  readonly cfg: GenralSkill | undefined;
  readonly level: number;
  /** The damage factor of the card's skill at its level. */
  readonly effectValue: number;
}

export interface PartnerCard {
  readonly id: bigint;
  readonly cfg: Partner | undefined;
  readonly level: number;
}

/** Levels by passive skill. Of two givers of one passive the later one counts, also for its place in the order. */
type PassiveLevels = Dictionary<number, number>;

/** A collection of which one piece lends the hero its passives. */
interface PassiveGiver {
  /** The id of that piece; 0 for none. */
  getCurUseSkill(): number;
  getPassiveSkillList(): readonly number[];
}

/** What the battle reads of the features' models. This is its only way to them. */
export interface BattleModels {
  HookModel: { readonly hookInfoResult: HookInfoResult | undefined; readonly speedUpDuration: number };
  AdModel: { getAdCount(slot: number): number };
  /** True while the main mission counts kills and isn't complete. */
  MissionModel: { isKillMonster(): boolean };
  FactionModel: {
    /** 0 until the class has come from the server. */
    getFactionId(): number;
    readonly factionSkillIsOpen: boolean;
    getPlayerFactionSkill(): ActiveSkill | undefined;
    getPassiveSkillList(): readonly number[];
  };
  SkillModel: {
    readonly currPlan: number;
    /** The last place of a plan that is open. */
    readonly indexMax: number;
    /** 0 is an empty slot. */
    readonly currPlanInfoResult: { readonly planSkills?: readonly bigint[] };
    getSkillItemDataById(id: bigint): SkillCard | undefined;
    getPlayerAllPassiveIdList(): readonly number[];
  };
  SkillSettingModel: { getCurrDelayData(plan: number): number[] };
  PartnerModel: {
    readonly currPlanInfoResult: { readonly planPartners?: readonly bigint[] };
    getPartnerItemDataById(id: bigint): PartnerCard | undefined;
    getPassiveSkillDic(): PassiveLevels;
    getBattleValueByIdAndLevel(partnerId: number, level: number): { damage: number; atkSpeed: number } | undefined;
  };
  ArtifactModel: PassiveGiver & { getArtifactStar(id: number): number };
  MountModel: PassiveGiver & { getSeniorMountInfo(id: number): { readonly star?: number } };
  MagicNetModel: PassiveGiver & { getSeniorMagicNetInfo(id: number): { readonly star?: number } };
  HalidomModel: { getPassiveSkillDic(): PassiveLevels };
  ArenaModel: {
    battlePlayerByIdReq(playerId: bigint, onOk: (player: BattlePlayerResult) => void, onErr: () => void): void;
  };
  EquipmentModel: { getMainBoxIsShow(): boolean };
  BaseInfoPanelModel: { readonly settingsMap: PlayerSettingsInfo | undefined };
  CopyModel: {
    /** The copy tollgate whose begin the server has answered last, and its verdict on it. */
    GetCurChangleTollgateId(): number;
    GetWinServer(): boolean;
    /** Claims that tollgate. */
    ToWin(progress: number): void;
    getCopyElementResultById(copyType: CopyTypeEnum): CopyElementResult | null | undefined;
    /** The team mates of the guard, and the card of the partner that the player takes there. */
    readonly matchList: readonly CopyGuardMatchPlayerInfo[] | undefined;
    readonly guardPartnerId: bigint | undefined;
    /** The member who assists against a family boss. The maps clear it. */
    AssisData: BattlePlayerResult | null | undefined;
  };
  CopyMultiBossModel: {
    readonly bossData: { readonly bossBeginDto?: { readonly memberList?: readonly BattlePlayerResult[] } };
  };
  SoulModel: {
    /** `towerId` is the highest floor passed. */
    readonly soulInfo: { readonly towerId?: number } | undefined;
    onSoulChallengeFinishReq(floor: number, onOk?: () => void): void;
  };
  FamilyMultiBossModel: {
    readonly familyBossData: {
      readonly infoResult?: { readonly level?: number };
      /** Begin and end of the activity, in milliseconds. */
      GetBossTime(): readonly number[];
    };
  };
}

/** The class that every hero begins with. */
export const firstClass = (): Faction => DataCache.tables.TbFaction.getDataList()[0]!;

export const battleModels = modelsAs<BattleModels>();
