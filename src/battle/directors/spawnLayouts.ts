// Where the monsters of a director's spawn line appear. Angles are degrees from the x axis.
import { SpawnType } from "../../config/openEnums.ts";
import type { SpawnConfig } from "../../config/records/stages.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { vemo } from "../../framework/vemo.ts";

/** The place of a line's n-th monster, from the layout's centre. */
type Layout = (config: SpawnConfig, index: number) => Readonly<Vec2>;

const ONE_ANGLE = 10;
const CENTRE = { x: 0, y: 0 };

const anyOf = <T>(list: readonly T[]): T | undefined => list[vemo.random.getRandomInt(0, list.length - 1)];
const anyAngle = (): number => ONE_ANGLE * vemo.random.getRandomInt(0, 360 / ONE_ANGLE - 1);

function onCircle({ monsterSpawnRadius: range }: SpawnConfig, degrees: number): Vec2 {
  const radius = range ? vemo.random.getRandomFloat(range.min, range.max) : 0;
  const angle = (degrees * Math.PI) / 180;
  return { x: radius * Math.cos(angle), y: radius * Math.sin(angle) };
}

const atRandom: Layout = (config) => onCircle(config, anyAngle());

// "Clockwise" is the tables' name for the rising angles.
const layouts: Readonly<Record<number, Layout | undefined>> = {
  [SpawnType.CIRCLE_ANGLERANGE]: (config) => {
    const range = anyOf(config.monsterSpawnAngle);
    return onCircle(config, range ? vemo.random.getRandomInt(Math.ceil(range.min), Math.floor(range.max)) : anyAngle());
  },
  [SpawnType.ASSIGN_POSITION]: (config) => anyOf(config.monsterSpawnPosition) ?? CENTRE,
  [SpawnType.CIRCLE_RANDOM]: atRandom,
  [SpawnType.CIRCLE_CLOCKWISE]: (config, index) => onCircle(config, (index + 2) * ONE_ANGLE),
  [SpawnType.CIRCLE_ANTICLOCKWISE]: (config, index) => onCircle(config, -(index + 1) * ONE_ANGLE),
};

/** Monsters without a point stand at the layout's centre, and without a layout at the origin. */
export function spawnPositions(config: SpawnConfig | undefined, count: number, lineUid = 0): Vec2[] {
  const line = `刷怪工作线[${lineUid}]-`;
  if (!config) {
    Logger.logBattleError(`(新)${line} 无地图数据，强制转为随机圆刷怪`);
    return Array.from({ length: count }, () => ({ ...CENTRE }));
  }
  const { monsterSpawnType: type, monsterSpawnPosition: points } = config;
  if (!layouts[type]) Logger.logBattle(`(新)${line} 刷怪方式【其他】`);
  if (type === SpawnType.ASSIGN_POSITION && points.length === 0)
    Logger.logBattleError(`${line} [ASSIGN_POSITION]无指定的刷怪点`);
  const centre = config.mosnterSpawnCenterOffset ?? CENTRE;
  return Array.from({ length: count }, (_, index) => {
    const { x, y } = (layouts[type] ?? atRandom)(config, index);
    return { x: centre.x + x, y: centre.y + y };
  });
}
