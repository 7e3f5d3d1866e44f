/** Monsters that come from all around, as only the directors' spawn lines bring them. */
import { SpawnType, WarnType } from "../../../../src/config/openEnums.ts";
import { at, rows } from "../../rows.ts";
import { Monster } from "./ids.ts";
import { Spawn } from "./places.ts";

/** Each is a layout and the group that comes in it. */
export enum Drill {
  FAN = 7001,
  ANYWHERE,
  ROUND,
  ROUND_BACK,
  IN_LINE,
  CROWD,
  BOSS,
}

const circle = (id: Drill, monsterSpawnType: SpawnType, min: number, max: number) => ({
  id,
  monsterSpawnType,
  monsterSpawnRadius: { min, max },
  mosnterSpawnCenterOffset: at(20, -235),
});

rows("SpawnConfig", [
  {
    ...circle(Drill.FAN, SpawnType.CIRCLE_ANGLERANGE, 260, 310),
    monsterSpawnAngle: [
      { min: 0, max: 10 },
      { min: -20, max: -10 },
    ],
  },
  circle(Drill.ANYWHERE, SpawnType.CIRCLE_RANDOM, 30, 90),
  circle(Drill.ROUND, SpawnType.CIRCLE_CLOCKWISE, 120, 130),
  circle(Drill.ROUND_BACK, SpawnType.CIRCLE_ANTICLOCKWISE, 170, 180),
]);

/** The attribute sets of the first tollgate's monsters and of its boss, and the formulas that leave them as they are. */
const [PLAIN_MONSTER, PLAIN_BOSS, PLAIN] = [101, 1101, 1];

const group = (id: Drill, m: Monster, c: number, monsterSpawnPos: number = id, p = PLAIN_MONSTER) => ({
  id,
  time: 1,
  monsterSpawnPos,
  fomulaBase: p,
  fomulaId: PLAIN,
  mons: [{ m, c, p }],
});

rows("MonsterGroup", [
  group(Drill.FAN, Monster.CAPLING, 4),
  group(Drill.ANYWHERE, Monster.WEEPING_ONION, 3),
  group(Drill.ROUND, Monster.GARLIC_PRIVATE, 3),
  group(Drill.ROUND_BACK, Monster.HOT_PEPPER, 4),
  group(Drill.IN_LINE, Monster.STUBBORN_CHESTNUT, 2, Spawn.LINE),
  group(Drill.CROWD, Monster.CAPLING, 60, Drill.ANYWHERE),
  { ...group(Drill.BOSS, Monster.PARASOL_KING, 1, Spawn.BOSS, PLAIN_BOSS), war: WarnType.BOSS },
]);
