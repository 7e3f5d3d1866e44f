import type { Faction } from "../../config/records/classes.ts";
import type { Partner } from "../../config/records/partners.ts";
import type { ActiveSkill } from "../../config/records/skills.ts";
import type { BattleNpc, BattleSummoner, Model, Monster } from "../../config/records/units.ts";
import type { Records } from "../../config/tableRecords.ts";
import type { PlayerFigureInfo } from "../../net/messages/players.ts";
import type { battleType, SoliderTeamType, SoliderType } from "./battleKinds.ts";
import { newVideoUid } from "./uids.ts";

/** A unit's attributes by `BattlePropertyType`. Rates are in ten-thousandths. */
export type PropertyMap = Map<number, bigint>;

export type SoliderFigure = PlayerFigureInfo;

export interface VideoActiveSkillData {
  id: number;
  level: number;
  /** Absent when the table lacks the skill. */
  config: ActiveSkill | undefined;
  /** Every hit of the skill is multiplied by it. Absent without a row, and for NPCs. */
  hurtfactor?: number;
}

export interface VideoPassiveSkillData {
  id: number;
  level: number;
  config: Records["PassiveSkill"] | undefined;
}

/** A fighter. Its unit keeps the record as `baseProp` for as long as it lives. */
interface UnitRecord<Type extends SoliderType, Config> {
  /** The registry and the server's actions name the unit by it. */
  uid: bigint;
  userName: string;
  level: number;
  type: Type;
  team: SoliderTeamType;
  /** The id of `config`. */
  id: number;
  gender: number;
  propertyMap: PropertyMap;
  /** In the order in which the automatic caster tries them. */
  activeSkills: VideoActiveSkillData[];
  /** An id may stand here more than once. */
  passiveSkills: VideoPassiveSkillData[];
  /** A partner's slot in its plan, a summon's place among those of its side. */
  fieldIndex: number;
  partners: PartnerData[];
  soliderFigure?: SoliderFigure;
  config: Config;
  scale: number;
  modelConfig: Model;
  /** Seconds before the first cast, by the index of `activeSkills`. Only the own hero of the idle battle has them. */
  activeSkillDelays?: number[];
  isAutoActiveSkill: boolean;
  /** Only for show: its attacks deal no damage. */
  fakeSolider?: boolean;
  /** A hero's place among those of its side; a monster's lane, the index of the place where it appeared. */
  counterIndex?: number;
}

export type PlayerData = UnitRecord<SoliderType.Player, Faction>;
export type PartnerData = UnitRecord<SoliderType.Partner, Partner>;
export type MonsterSoliderData = UnitRecord<SoliderType.Monster, Monster>;
export type SummonerData = UnitRecord<SoliderType.Summoner, BattleSummoner>;
export type NpcData = UnitRecord<SoliderType.NPC, BattleNpc>;
export type SoliderData = PlayerData | PartnerData | MonsterSoliderData | SummonerData | NpcData;

type Essentials = "uid" | "type" | "team" | "config" | "propertyMap" | "scale" | "modelConfig";

/** A unit's record from what tells it apart: no name, skills, partners or looks unless they are given. */
export function unitRecord<Type extends SoliderType, Config extends { id: number }>(
  given: Pick<UnitRecord<Type, Config>, Essentials> & Partial<UnitRecord<Type, Config>>,
): UnitRecord<Type, Config> {
  return {
    userName: "",
    level: 0,
    id: given.config.id,
    gender: 0,
    activeSkills: [],
    passiveSkills: [],
    fieldIndex: 0,
    partners: [],
    isAutoActiveSkill: false,
    ...given,
  };
}

/** What a recorded action did to one of its targets. */
export interface VideoTargetState {
  targetId: bigint;
  /** Below 0 is damage, above is healing. */
  hp: bigint;
  crit: boolean;
  dodge: boolean;
  dead: boolean;
  fly: boolean;
  addBuff: number[];
  removeBuff: number[];
  /** The round of a skill of several that the state belongs to. */
  round: number;
}

/** An action that the server recorded. Only a strike back keeps the nested form of the message. */
export interface VideoSkillAction {
  /** The uid of the unit that acts. */
  actionId: bigint;
  /** 1 is the normal attack. */
  skillId: number;
  /** Milliseconds on the server's battle clock. */
  timeShift: number;
  targetStates: VideoTargetState[] | undefined;
  isCombo: boolean;
  isStrikeBack: boolean;
  strikeBack?: VideoSkillAction;
  comboStates?: VideoTargetState[];
  config?: ActiveSkill;
}

/** A battle: its stage, its fighters and, when the server has fought it already, what they did. */
export interface ClientVideo {
  battleId: number;
  battleType: battleType;
  battleTypeId: number;
  tollgate?: Records["Tollgate"];
  copyTollgate?: Records["CopyTollgate"];
  plotTollgate?: Records["PlotTollgate"];
  soulTower?: Records["SoulTower"];
  familyBoss?: Records["FamilySingleBoss"];
  familyMultiBoss?: Records["FamilyMultiBoss"];
  multiBoss?: Records["CopyMultiBoss"];
  waveIndex: number;
  isLoop: boolean;
  aTeamUnits: PlayerData[];
  bTeamUnits: PlayerData[];
  monsterUnits: MonsterSoliderData[];
  /** The server's verdict. Absent, the fight decides. */
  winTeam?: SoliderTeamType;
  skillActions: VideoSkillAction[];
  /** Seconds; 0 is none. */
  btTimeLimit: number;
}

/** A battle that the client makes itself: at its first wave, with nobody in it and without a verdict, unless that is given. */
export function battleRecord(kind: battleType, given: Partial<ClientVideo> = {}): ClientVideo {
  return {
    battleId: newVideoUid(),
    battleType: kind,
    battleTypeId: 0,
    waveIndex: 0,
    isLoop: false,
    aTeamUnits: [],
    bTeamUnits: [],
    monsterUnits: [],
    skillActions: [],
    btTimeLimit: 0,
    ...given,
  };
}
