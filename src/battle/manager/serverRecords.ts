// Other players, and battles that the server has fought already, as records of the client.
import { DataCache } from "../../config/DataCache.ts";
import { byKey } from "../../framework/collections/byKey.ts";
import type {
  BattlePlayerResult,
  BattleVideo,
  BattleVideoMonsterUnit,
  BattleVideoPlayerUnit,
  BattleVideoSkillAction,
  BattleVideoTargetState,
} from "../../net/messages/battle.ts";
import type { CopyGuardMatchPlayerInfo } from "../../net/messages/copies.ts";
import { SoliderTeamType } from "./battleKinds.ts";
import type { ClientVideo, MonsterSoliderData, PlayerData, VideoSkillAction, VideoTargetState } from "./records.ts";
import {
  activeSkillEntry,
  ClonePropertyMap,
  ConvertSinglePartnerSoliderData,
  monsterRecord,
  passiveSkillEntry,
  playerRecord,
} from "./unitRecords.ts";

/** Seconds for a recorded battle that names no tollgate. */
const NO_TIME_LIMIT = 999;

/**
 * A caller that surely has a result gets a record back without having to test for undefined.
 */
export function ConvertBattlePlayerResult(result: BattlePlayerResult, team: SoliderTeamType): PlayerData;
export function ConvertBattlePlayerResult(
  result: BattlePlayerResult | undefined,
  team: SoliderTeamType,
): PlayerData | undefined;
/**
 * Fields that the message leaves out become zero, an empty name or an empty list. The partners
 * come without uids, so each draws a new one, and its slot is its place in the list; one that the
 * table lacks is logged and leaves its slot number unused.
 */
export function ConvertBattlePlayerResult(result: BattlePlayerResult | undefined, team: SoliderTeamType) {
  if (!result) return undefined;
  const { id = 0n, playerLevel = 0, gender = 0, userName = "" } = result.briefPlayer ?? {};
  const propertyMap = new Map(byKey(result.basicProperty));
  return playerRecord({
    uid: id,
    userName,
    level: playerLevel,
    team,
    id: result.factionId ?? 0,
    gender,
    propertyMap,
    activeSkills: byKey(result.activeSkill).map(([skill, level]) => activeSkillEntry(skill, level)),
    passiveSkills: byKey(result.passiveSkill).map(([skill, level]) => passiveSkillEntry(skill, level)),
    partners: byKey(result.partnerMap).flatMap(
      ([partner, level], slot) => ConvertSinglePartnerSoliderData(partner, team, { level, slot, propertyMap }) ?? [],
    ),
    soliderFigure: result.figureInfo,
    isAutoActiveSkill: true,
  });
}

/** Fellow fighters against the world boss bring their passives alone. */
export function ConvertSoliderData_copyMultiBossPlayerInfo(
  result: BattlePlayerResult,
  team: SoliderTeamType,
): PlayerData {
  // The full record is built first and then stripped, so the dropped partners still use up uids,
  // and an unknown one still logs its error.
  return { ...ConvertBattlePlayerResult(result, team), partners: [], activeSkills: [] };
}

/** A team mate of the guard copy: the partner that it chose for the guard, or none, stands in for its own. */
export function ConvertSoliderDataFromCopyGuardMatchPlayerInfo(
  { battlePlayer = {}, guardPartnerId = 0, guardPartnerLevel: level = 0 }: CopyGuardMatchPlayerInfo,
  team: SoliderTeamType,
  scale?: number,
): PlayerData {
  // A message without a battle player still gives a hero, with uid 0 and no attributes.
  const player = ConvertBattlePlayerResult(battlePlayer, team);
  const place = { level, slot: 0, propertyMap: player.propertyMap, scale };
  // The test for an id above 0 keeps "no guard partner" from being logged as an unknown one. The
  // guard always takes slot 0 and a copy of the hero's attributes; without a scale above 0 it gets
  // the usual partner size.
  const guard = guardPartnerId > 0 && ConvertSinglePartnerSoliderData(guardPartnerId, team, place);
  return { ...player, partners: guard ? [guard] : [] };
}

export function ConvertVideo(video: BattleVideo): ClientVideo;
export function ConvertVideo(video: BattleVideo | undefined): ClientVideo | undefined;
export function ConvertVideo(video: BattleVideo | undefined): ClientVideo | undefined {
  if (!video) return undefined;
  const { battleTypeId = 0, aTeamUnits = [], bTeamUnits = [], monsterUnits = [] } = video;
  // Without a row the limit falls back to NO_TIME_LIMIT. A row whose bosstime is 0 keeps that 0,
  // which means no limit.
  const tollgate = DataCache.tables.TbTollgate.get(video.tollgateId ?? 0);
  return {
    battleId: Number(video.battleId ?? 0n),
    battleType: battleTypeId,
    battleTypeId,
    tollgate,
    waveIndex: 0,
    isLoop: false,
    aTeamUnits: aTeamUnits.map((unit) => ConvertPlayerUnit(unit, SoliderTeamType.A)),
    bTeamUnits: bTeamUnits.map((unit) => ConvertPlayerUnit(unit, SoliderTeamType.B)),
    monsterUnits: monsterUnits.flatMap((unit) => ConvertMonsterUnit(unit) ?? []),
    // Side A is 0, which the wire leaves out.
    winTeam: video.winTeam ?? SoliderTeamType.A,
    skillActions: ConvertSkillActions(video.skillActions),
    btTimeLimit: tollgate?.bosstime ?? NO_TIME_LIMIT,
  };
}

/** What the recorded units of both kinds have alike. */
function fighter(unit: BattleVideoPlayerUnit | BattleVideoMonsterUnit) {
  // Skills that the tables lack keep their entry here, with an undefined config, and nothing is
  // logged.
  const { id: uid = 0n, activeSkills = [], passiveSkills = [] } = unit;
  return {
    uid,
    propertyMap: ClonePropertyMap(unit.propertyMap),
    activeSkills: activeSkills.map(({ id = 0, level = 0 }) => activeSkillEntry(id, level)),
    passiveSkills: passiveSkills.map(({ id = 0, level = 0 }) => passiveSkillEntry(id, level)),
  };
}

function ConvertPlayerUnit(unit: BattleVideoPlayerUnit, team: SoliderTeamType): PlayerData {
  const common = fighter(unit);
  const { propertyMap } = common;
  // The recorded uid has to be kept, because the recorded actions name their units by it; only a
  // partner without one draws a new uid. The slot is the message's field id, not the place in the
  // list.
  const partners = (unit.partners ?? []).flatMap(
    ({ id: uid, partnerId = 0, level = 0, fieldId: slot = 0 }) =>
      ConvertSinglePartnerSoliderData(partnerId, team, { uid, level, slot, propertyMap }) ?? [],
  );
  const { factionId = 0, level = 0, gender = 0, playerFigure } = unit;
  // No name or automatic casting is given, so unitRecord's defaults stand: an empty name, and
  // casting off, unlike in ConvertBattlePlayerResult.
  return playerRecord({ ...common, team, id: factionId, level, gender, partners, soliderFigure: playerFigure });
}

function ConvertMonsterUnit(unit: BattleVideoMonsterUnit): MonsterSoliderData | undefined {
  // Attributes and skills come from the recording, not from the tables as in GetMonsterData. A
  // monster without a table row is logged and left out of the battle, while actions that name it
  // stay in the list.
  return monsterRecord(unit.monsterId ?? 0, () => fighter(unit));
}

/** One action for each target, then the strike back as a whole, then one action for each hit of the combo. */
export function ConvertSkillActions(actions: readonly BattleVideoSkillAction[] = []): VideoSkillAction[] {
  // An action with two targets, a strike back and three combo states becomes 2 + 1 + 3 = 6 entries
  // in that order. One with none of these disappears.
  return actions.flatMap((action) => {
    // Each entry repeats the actor, skill and time of its action and carries exactly one target
    // state. It gets no config; only the strike back has that looked up.
    const flat = (states: readonly BattleVideoTargetState[] | undefined, isCombo: boolean): VideoSkillAction[] =>
      (states ?? []).map((state) => ({
        ...headOf(action),
        targetStates: [ConvertTargetState(state)],
        isCombo,
        isStrikeBack: false,
      }));
    // The strike back keeps its own head, so its actor, skill and time are those of the nested
    // message.
    const strikeBack = action.strikeBack ? [ConvertSkillAction(action.strikeBack, true)] : [];
    return [...flat(action.targetStates, false), ...strikeBack, ...flat(action.comboStates, true)];
  });
}

function headOf({ actionId = 0n, skillId = 0, timeShift = 0n }: BattleVideoSkillAction) {
  return { actionId, skillId, timeShift: Number(timeShift) };
}

/**
 * Calls itself for a strike back inside this one, which stays nested under its parent. Only the
 * outermost carries the isStrikeBack flag.
 */
function ConvertSkillAction(action: BattleVideoSkillAction, isStrikeBack: boolean): VideoSkillAction {
  return {
    ...headOf(action),
    config: DataCache.tables.TbActiveSkill.get(action.skillId ?? 0),
    targetStates: ConvertTargetStates(action.targetStates),
    comboStates: ConvertTargetStates(action.comboStates),
    strikeBack: action.strikeBack && ConvertSkillAction(action.strikeBack, false),
    isCombo: false,
    isStrikeBack,
  };
}

/**
 * Absent and empty lists both become undefined, so one test tells whether there are targets.
 */
function ConvertTargetStates(states: readonly BattleVideoTargetState[] | undefined): VideoTargetState[] | undefined {
  return states?.length ? states.map(ConvertTargetState) : undefined;
}

/**
 * A state that names only its target reads as no change of hp, no flags and round 0. Buff lists
 * that are present are the message's own arrays, not copies.
 */
function ConvertTargetState(state: BattleVideoTargetState): VideoTargetState {
  const { targetId = 0n, hp = 0n, addBuff = [], removeBuff = [], round = 0 } = state;
  const { crit = false, dodge = false, dead = false, fly = false } = state;
  return { targetId, hp, crit, dodge, dead, fly, addBuff, removeBuff, round };
}
