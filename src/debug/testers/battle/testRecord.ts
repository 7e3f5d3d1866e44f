// From what a tester has typed to the record of a test battle. The first fault ends the reading, with its line in the log.
import type { TestBattleData } from "../../../battle/manager/madeUpRecords.ts";
import { WaveData } from "../../../config/records/beans.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { DataCache } from "../../../game/kit.ts";
import type { Settings } from "./settings.ts";

const LAST_PLAYER_ID = 2n ** 63n - 1n;

/** Without a message where the empty text speaks for itself. */
class WrongSetting extends Error {}

function wrong(line = ""): never {
  throw new WrongSetting(line);
}

export function getTestBattleData(settings: Settings): TestBattleData | undefined {
  const record: TestBattleData = {};
  try {
    readSide(settings, "A", record);
    readSide(settings, "B", record);
    record.tollgateId = readTollgate(settings.SwitchLongBattlePanel_ByTollgateId_IdInput);
    if (settings.SwitchLongBattlePanel_ByCustom_Open) readCustom(settings, record);
    const playerId = settings.SwitchPVPBattlePanel_ByUserUid_IdInput;
    if (playerId) record.userUid = readPlayerId(playerId, settings.PvpUid16Open);
    return record;
  } catch (error) {
    if (!(error instanceof WrongSetting)) throw error;
    if (error.message) Logger.logBattleError(error.message);
    return undefined;
  }
}

function readSide(settings: Settings, side: "A" | "B", record: TestBattleData): void {
  const { TbActiveSkill, TbPassiveSkill } = DataCache.tables;
  if (settings[`${side}_ActiveSkillOpenToggle`])
    record[`${side}_overwriteASkill`] = readSkills(settings[`${side}_ActiveSkillInput`], TbActiveSkill, "主动技能");
  if (settings[`${side}_PassiveSkillOpenToggle`])
    record[`${side}_overwritePSkill`] = readSkills(settings[`${side}_PassiveSkillInput`], TbPassiveSkill, "被动技能");
  if (settings[`${side}_PropOpenToggle`]) {
    record[`${side}_PropExtends`] = settings[`${side}_PropExtendsToggle`];
    record[`${side}_overwriteProp`] = parseStr(settings[`${side}_PropInput`]);
  }
}

function readSkills(text: string, table: { get(id: number): unknown }, kind: string): Map<number, number> {
  const levels = parseStr(text);
  for (const id of levels.keys()) if (!table.get(id)) wrong(`${kind} Id配置错误${id}`);
  return levels;
}

function readTollgate(text: string): number {
  if (!text) wrong("未填写关卡Id");
  const id = positive(text) ?? wrong(`输入错误:${text}`);
  return DataCache.tables.TbTollgate.get(id) ? id : wrong("关卡Id配置错误");
}

function readCustom(settings: Settings, record: TestBattleData): void {
  const {
    SwitchLongBattlePanel_ByCustom_SceneMapIdInput: map,
    SwitchLongBattlePanel_ByCustom_WaveDatasInput: waves,
    SwitchLongBattlePanel_ByCustom_BossWaveInput: bossWave,
  } = settings;
  if (map) record.sceneMapId = positive(map) ?? wrong(`地图输入错误:${map}`);
  if (waves) record.waveData = [parseWave(waves)];
  // Only checked: the tollgate keeps its own boss.
  if (bossWave) parseWave(bossWave);
}

/** As a plain number, a long id would become another player's. */
function readPlayerId(text: string, isHex: boolean): bigint {
  const digits = (isHex ? /^[\da-f]+/i : /^\d+$/).exec(text.trim())?.[0] ?? "0";
  const id = BigInt(isHex ? `0x${digits}` : digits);
  if (isHex) Logger.logBattle(`16进制转为10进制 ${text} > ${id}`);
  return id > 0n && id <= LAST_PLAYER_ID ? id : wrong(`玩家Uid输入错误:${text}`);
}

/** "5:1,6:2". A repeated key takes its last value and its last place. */
function parseStr(text: string): Map<number, number> {
  if (!text) wrong();
  const pairs = new Map<number, number>();
  for (const piece of text.split(",")) {
    const [first, second] = halves(piece, ":", text);
    const [key, value] = [whole(first), whole(second)];
    if (key === undefined || value === undefined) wrong(`输入数值非数字类型${text} ${first} ${second}`);
    pairs.delete(key);
    pairs.set(key, value);
  }
  return pairs;
}

/** "1-101:102,2-201". All pieces make one wave, with the split number of the last. */
function parseWave(text: string): WaveData {
  const wave = { spliceNum: 0, group: [] as number[] };
  for (const piece of text.split(",")) {
    const [split, groups] = halves(piece, "-", text);
    for (const group of groups.split(":"))
      wave.group.push(whole(group) ?? wrong(`输入怪物组编号 数值非数字类型${text}`));
    wave.spliceNum = whole(split) ?? wrong(`输入的分表编号 数值非数字类型${text}`);
  }
  return Object.assign(new WaveData(), wave);
}

function halves(piece: string, sign: string, text: string): [string, string] {
  const [first = "", second, ...more] = piece.split(sign);
  return second === undefined || more.length > 0 ? wrong(`输入内容的格式错误:${text}`) : [first, second];
}

/** Plain decimal digits, with or without a minus. Nothing at all reads as 0. */
const whole = (text: string): number | undefined =>
  /^\s*-?\d*\s*$/.test(text) && Number.isSafeInteger(Number(text)) ? Number(text) : undefined;

const positive = (text: string): number | undefined => ((whole(text) ?? 0) > 0 ? Number(text) : undefined);
