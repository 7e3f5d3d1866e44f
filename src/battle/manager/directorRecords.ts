// The records that the directors play: a stage of the tables, the player's own hero, and whom the server has sent along.
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType } from "../../config/enums.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { models } from "../../framework/models/ModelManager.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";
import type { CopyGuardMatchPlayerInfo } from "../../net/messages/copies.ts";
import { WHOLE } from "../rules/rates.ts";
import { battleType, SoliderTeamType } from "./battleKinds.ts";
import { battleModels } from "./battleModels.ts";
import { GetMyPlayerSoliderData } from "./ownHero.ts";
import { battleRecord, type ClientVideo, type PlayerData } from "./records.ts";
import { ConvertBattlePlayerResult, ConvertSoliderDataFromCopyGuardMatchPlayerInfo } from "./serverRecords.ts";
import { ConvertSinglePartnerSoliderData } from "./unitRecords.ts";

const { A, B } = SoliderTeamType;
type Opponent = BattlePlayerResult | undefined;
type Made = ClientVideo | undefined;

/**
 * Shared by the five copies and the class transfer boss, whose stages are rows of one table. `as
 * const` keeps the names literal, so that they can index the tables and name a field of the
 * record.
 */
const copy = { field: "copyTollgate", table: "TbCopyTollgate", name: "副本" } as const;

/** Where each kind finds its stage, where the record keeps it, and how the log calls it. */
const stages = {
  [battleType.COPY1]: copy,
  [battleType.COPY2]: copy,
  [battleType.COPY3]: copy,
  [battleType.COPY4]: copy,
  [battleType.COPY5]: copy,
  [battleType.FACTION_TRANSFER_BOSS]: { ...copy, name: "转职BOSS" },
  [battleType.SOUL_TOWER]: { field: "soulTower", table: "TbSoulTower", name: "魂环爬塔" },
  [battleType.FAMILY_BOSS]: { field: "familyBoss", table: "TbFamilySingleBoss", name: "家族单人BOSS" },
  [battleType.FAMILY_MULTI_BOSS]: { field: "familyMultiBoss", table: "TbFamilyMultiBoss", name: "家族多人BOSS" },
  [battleType.MULTI_BOSS]: { field: "multiBoss", table: "TbCopyMultiBoss", name: "世界BOSS" },
  [battleType.Plot]: { field: "plotTollgate", table: "TbPlotTollgate", name: "剧情" },
} as const;

/**
 * Undefined stays undefined and means that the winner isn't known yet; it must not be read as a
 * defeat, which gives B.
 */
const verdict = (win: boolean | undefined) => (win === undefined ? undefined : win ? A : B);

/**
 * Common path of the stage fights: find the row, put the own hero in front of the allies, and
 * store the row under the field of its kind. The hero has to stay first, since
 * `ConvertVideoFromCopy_4` takes him from index 0.
 */
function onStage(kind: keyof typeof stages, id: number, win?: boolean, allies: readonly PlayerData[] = []): Made {
  const { field, table, name } = stages[kind];
  const stage = DataCache.tables[table].get(id);
  // Without a row there is no record at all, so callers must expect undefined.
  if (!stage) return void Logger.logBattleError(`${name}关卡Id错误[${id}]`);
  // A plot brings its own cast.
  const aTeamUnits = kind === battleType.Plot ? [] : [GetMyPlayerSoliderData(kind), ...allies];
  return battleRecord(kind, { [field]: stage, aTeamUnits, winTeam: verdict(win) });
}

/**
 * Binds a kind and leaves a converter that takes the stage's id and the verdict, for fights whose
 * winner is known when the record is made.
 */
const byVerdict = (kind: keyof typeof stages) => (id: number, win: boolean) => onStage(kind, id, win);

export const ConvertVideoFromCopy_1 = byVerdict(battleType.COPY1);
export const ConvertVideoFromCopy_2 = byVerdict(battleType.COPY2);
export const ConvertVideoFromCopy_3 = byVerdict(battleType.COPY3);
export const ConvertVideoFromCopy_5 = byVerdict(battleType.COPY5);
export const ConvertVideoFrom_SoulTower = byVerdict(battleType.SOUL_TOWER);
export const ConvertVideoFrom_FactionTransferBOSS = byVerdict(battleType.FACTION_TRANSFER_BOSS);
/**
 * No verdict is passed, so the winner stays open.
 */
export const ConvertPlotVideo = (id: number): Made => onStage(battleType.Plot, id);

/** Who guards with the player, and the one partner that he has chosen for it. */
export interface GuardTeam {
  /**
   * Entries without a `battlePlayer` are left out.
   */
  readonly players?: readonly CopyGuardMatchPlayerInfo[];
  /**
   * 0 or absent means that the player brings no partner.
   */
  readonly guardPartnerId?: number;
  readonly guardPartnerLevel?: number;
}

/**
 * Builds the usual stage record first and then replaces the own hero's partners with the chosen
 * one, so none of his normal line-up comes along.
 */
export function ConvertVideoFromCopy_4(id: number, win: boolean, team: GuardTeam = {}): Made {
  const { players = [], guardPartnerId = 0, guardPartnerLevel: level = 0 } = team;
  const known = players.filter(({ battlePlayer }) => battlePlayer);
  const allies = known.map((player) => ConvertSoliderDataFromCopyGuardMatchPlayerInfo(player, A));
  const record = onStage(battleType.COPY4, id, win, allies);
  const hero = record?.aTeamUnits[0];
  // The stage was missing, so there is no hero to equip.
  if (!hero) return record;
  // The partner's attributes are worked out from those of his hero, and he takes the first place.
  const place = { level, slot: 0, propertyMap: hero.propertyMap };
  // Gives false for id 0 and may find no partner for an id; both end in an empty list on the next
  // line.
  const guard = guardPartnerId > 0 && ConvertSinglePartnerSoliderData(guardPartnerId, A, place);
  hero.partners = guard ? [guard] : [];
  return record;
}

/**
 * The assistant fights in earnest, with his partners and skills. Without one the player stands
 * alone.
 */
export function ConvertVideoFrom_FamilyBoss(id: number, assistant?: BattlePlayerResult): Made {
  return onStage(battleType.FAMILY_BOSS, id, undefined, assistant ? [ConvertBattlePlayerResult(assistant, A)] : []);
}

/**
 * Keeps a helper's looks and attributes but takes away what he could fight with. The overrides
 * must follow the spread, or the converted lists would win.
 */
function forShow(player: BattlePlayerResult): PlayerData {
  return {
    ...ConvertBattlePlayerResult(player, A),
    partners: [],
    activeSkills: [],
    passiveSkills: [],
    fakeSolider: true,
  };
}

export function ConvertVideoFrom_FamilyMultiBoss(id: number, others: readonly BattlePlayerResult[] = []): Made {
  Logger.logBattle2(others, "转换多人家族BOSS的其他玩家数据 ");
  const record = onStage(battleType.FAMILY_MULTI_BOSS, id, undefined, others.map(forShow));
  Logger.logBattle2(record?.aTeamUnits, "打印全队数据 ");
  return record;
}

export function ConvertVideoFrom_MultiBoss(id: number, assistants: readonly BattlePlayerResult[] = []): Made {
  // Counts before the filter, so the number includes the player's own entry if the list has one.
  if (assistants.length > 0) Logger.logBattleError(`${assistants.length}位助手`);
  // `onStage` adds the own hero itself; without this filter he would stand on the field twice. An
  // entry without `briefPlayer` is kept.
  const others = assistants.filter(({ briefPlayer }) => briefPlayer?.id !== models.LoginModel.id);
  return onStage(battleType.MULTI_BOSS, id, undefined, others.map(forShow));
}

// Fights between players

function duel(kind: battleType, opponent: Opponent, win: boolean): Made {
  if (!opponent) return undefined;
  // Made anew for each fight, with the kind deciding how he is equipped.
  const hero = GetMyPlayerSoliderData(kind);
  // In arena and ladder the hero holds the player's attributes themselves, not a copy.
  if (kind === battleType.PVP || kind === battleType.LadderPvp) hero.propertyMap = models.LoginModel.basicPropertyMap;
  const bTeamUnits = [ConvertBattlePlayerResult(opponent, B)];
  return battleRecord(kind, { aTeamUnits: [hero], bTeamUnits, winTeam: verdict(win) });
}

export const ConvertVideoFromPVP = (opponent: Opponent, win: boolean) => duel(battleType.PVP, opponent, win);
export const ConvertVideoFromLadderPVP = (opponent: Opponent, win: boolean) =>
  duel(battleType.LadderPvp, opponent, win);
export const ConvertVideoFromFarmPVP = (opponent: Opponent, win: boolean) => duel(battleType.FARM_PVP, opponent, win);

interface Weakening {
  /** How the log calls the fight. */
  readonly name: string;
  /**
   * Gives the fraction that is taken away: 0 leaves a value as it is, 1 or more brings it down to
   * the floor of 1.
   */
  readonly shareOf: (amount: number) => number;
  /** What is cut besides attack and defence. */
  readonly third: readonly [BattlePropertyType, string];
}

const perRetainer: Weakening = {
  name: "抓奴隶",
  // A tenth for each: two retainers turn an attack of 1000 into 800, and from ten on only the
  // floor is left.
  shareOf: (count) => 0.1 * count,
  third: [BattlePropertyType.PARTNER_ATK, "partnerAtk"],
};
const byParkingRate: Weakening = {
  name: "停车场",
  // A positive rate counts in parts of WHOLE, so 2500 is a share of 0.25.
  shareOf: (rate) => (rate > 0 ? rate / WHOLE : rate),
  third: [BattlePropertyType.LAST_HP, "hp"],
};

/** Only the heroes: their partners keep the attributes that they were made with. */
function weaken(record: Made, { name, shareOf, third }: Weakening, own: number, other: number): Made {
  const cuts = [[BattlePropertyType.LAST_ATK, "atk"], [BattlePropertyType.LAST_DEF, "def"], third] as const;
  // Writes into the heroes' own maps. That works because `duel` hands out the login model's map
  // only in arena and ladder; if a weakened kind got it too, the player's real attributes would
  // shrink with each fight. Without a record the loop has nothing to do and undefined is passed
  // on.
  for (const { team, propertyMap } of record ? [...record.aTeamUnits, ...record.bTeamUnits] : []) {
    for (const [type, word] of cuts) {
      // A bigint can't be multiplied by a fraction. A missing attribute counts as 0 and so ends at
      // 1.
      const value = Number(propertyMap.get(type) ?? 0);
      const left = value - shareOf(team === A ? own : other) * value;
      // Marks the third attribute as one that may be ignored, and the other side with a B.
      const prefix = (type === third[0] ? "[可忽略]" : "") + (team === A ? "" : "B");
      if (left < 1) Logger.logBattleError(`${prefix}${name}战斗发生${word}保底:${left}`);
      // The fraction is cut off, as `BigInt` throws on one: 123.75 becomes 123. The floor keeps a
      // hero from having zero or negative values.
      propertyMap.set(type, BigInt(Math.trunc(Math.max(1, left))));
    }
  }
  return record;
}

/**
 * Each amount weakens the side that it belongs to, so swapping the two would punish the wrong
 * hero.
 */
export function ConvertVideoFromSlavePVP(ownCount: number, opponent: Opponent, otherCount: number, win: boolean): Made {
  return weaken(duel(battleType.SLAVE_PVP, opponent, win), perRetainer, ownCount, otherCount);
}

export function ConvertVideoFromParkPVP(ownRate: number, opponent: Opponent, otherRate: number, win: boolean): Made {
  return weaken(duel(battleType.PARK_PVP, opponent, win), byParkingRate, ownRate, otherRate);
}

// The main line

/** The tollgate and wave at which the idle battle stands. */
export function GetMyVideo(kind: battleType): Made {
  const progress = battleModels.HookModel.hookInfoResult;
  // No progress has come from the server yet.
  if (!progress) return undefined;
  const { tollgateId = 0, waveInd = 0, repeatIt: isLoop = false } = progress;
  const { TbTollgate } = DataCache.tables;
  if (!TbTollgate.get(tollgateId)) Logger.logBattleError(`挂机关卡Id错误[${tollgateId}],将切换至配置表第一关`);
  const tollgate = TbTollgate.get(tollgateId) ?? TbTollgate.getDataList()[0];
  // Checked against the tollgate finally chosen, not the one asked for. After a fallback the old
  // index may still fit and is then kept; otherwise the battle starts at wave 0.
  const isWave = tollgate?.mons[waveInd] !== undefined;
  if (!isWave) Logger.logBattleError("挂机波次索引不正确");
  const aTeamUnits = [GetMyPlayerSoliderData(kind)];
  return battleRecord(kind, { tollgate, waveIndex: isWave ? waveInd : 0, isLoop, aTeamUnits });
}

/** For another try: the own hero is made anew with the attributes that he had, and goes last. */
export function ResetOldVideo(record: Made, kind: battleType): Made {
  // This is the record's own array, so the changes below alter the record that was passed in.
  // Without a record it's a throwaway list.
  const heroes = record?.aTeamUnits ?? [];
  const index = heroes.findIndex(({ uid }) => uid === models.LoginModel.id);
  // `splice` runs first and takes the old hero out, and his attribute map goes to the new one. The
  // allies keep their order.
  if (index >= 0) heroes.push(GetMyPlayerSoliderData(kind, heroes.splice(index, 1)[0]!.propertyMap));
  return record;
}
