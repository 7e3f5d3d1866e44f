import { GeneralItemId as Id, BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { WarnType } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import { grown } from "../growth.ts";
import type { Words } from "../words.ts";
import { Monster as M, Place } from "./ids.ts";
import { Spawn } from "./places.ts";

const of = (m: M, c: number) => ({ m, c });
/** Who comes together. A wave's groups follow each other. */
type Group = readonly ReturnType<typeof of>[];

interface Stage {
  readonly name: Words;
  readonly place: Place;
  readonly waves: readonly (readonly Group[])[];
  readonly boss: M;
}

const stages: readonly Stage[] = [
  {
    name: ["1-%s 橡果草地", "1-%s 橡果草地", "1-%s Acorn Meadow"],
    place: Place.MEADOW,
    waves: [
      [[of(M.CAPLING, 3)]],
      [[of(M.CAPLING, 2), of(M.WEEPING_ONION, 1)]],
      [[of(M.WEEPING_ONION, 2)], [of(M.CAPLING, 2)]],
    ],
    boss: M.PARASOL_KING,
  },
  {
    name: ["1-%s 月影森林", "1-%s 月影森林", "1-%s Moonshade Forest"],
    place: Place.FOREST,
    waves: [
      [[of(M.GARLIC_PRIVATE, 4)]],
      [[of(M.STUBBORN_CHESTNUT, 1), of(M.CAPLING, 2)]],
      [[of(M.GARLIC_PRIVATE, 2)], [of(M.STUBBORN_CHESTNUT, 2)]],
      [[of(M.HOT_PEPPER, 3)], [of(M.WEEPING_ONION, 2)]],
    ],
    boss: M.GENERAL_TEAPOT,
  },
  {
    name: ["1-%s 回声洞", "1-%s 回聲洞", "1-%s Echo Cave"],
    place: Place.CAVE,
    waves: [
      [[of(M.NIGHT_BAT, 4)]],
      [[of(M.SMALL_MOUNTAIN, 1)], [of(M.NIGHT_BAT, 2)]],
      [[of(M.LORD_POTATO, 2), of(M.EGGPLANT_MAGE, 1)]],
      [[of(M.BROCCOLI_RECRUIT, 3)], [of(M.EGGPLANT_MAGE, 2)]],
    ],
    boss: M.PARASOL_KING,
  },
  {
    name: ["1-%s 晚霞坡", "1-%s 晚霞坡", "1-%s Sunset Slope"],
    place: Place.DUSK,
    waves: [
      [[of(M.HUFFY_PEPPER, 4)]],
      [[of(M.LATE_LADYBIRD, 4)], [of(M.HUFFY_PEPPER, 1)]],
      [[of(M.LORD_POTATO, 1), of(M.LEAKY_JUG, 2)]],
      [[of(M.HOT_PEPPER, 3)], [of(M.HUFFY_PEPPER, 3)]],
      [[of(M.LATE_LADYBIRD, 3)], [of(M.LEAKY_JUG, 2)], [of(M.LORD_POTATO, 1)]],
    ],
    boss: M.GENERAL_TEAPOT,
  },
  {
    name: ["1-%s 雪帽山口", "1-%s 雪帽山口", "1-%s Snowcap Pass"],
    place: Place.SNOW,
    waves: [
      [[of(M.SMALL_MOUNTAIN, 2)], [of(M.GARLIC_PRIVATE, 3)]],
      [[of(M.EGGPLANT_MAGE, 2), of(M.STUBBORN_CHESTNUT, 2)]],
      [[of(M.LATE_LADYBIRD, 5)], [of(M.LEAKY_JUG, 2)]],
      [[of(M.SMALL_MOUNTAIN, 1), of(M.EGGPLANT_MAGE, 2)], [of(M.NIGHT_BAT, 4)]],
      [[of(M.LORD_POTATO, 2)], [of(M.HOT_PEPPER, 4)], [of(M.SMALL_MOUNTAIN, 1)]],
    ],
    boss: M.PARASOL_KING,
  },
];

export const tollgates: readonly number[] = stages.map((_, index) => 101 + index);

/** What the four bodies make of a tollgate's health, attack and pace: ordinary, far-reaching, fast and sturdy ones. */
const bodies = 1;
rows("MonsterFormulaProperty", [
  {
    id: bodies,
    formula1Hp: "HP",
    formula1Atk: "ATK",
    formula1MoveSpeed: "MOVE",
    formula2Hp: "HP*0.7",
    formula2Atk: "ATK*1.2",
    formula2MoveSpeed: "MOVE*0.9",
    formula3Hp: "HP*0.6",
    formula3Atk: "ATK*0.8",
    formula3MoveSpeed: "MOVE*1.7",
    formula4Hp: "HP*2.2",
    formula4Atk: "ATK*1.1",
    formula4MoveSpeed: "MOVE*0.7",
  },
]);

/** Health and attack of a boss come from a set of its own. */
const bossOf = (tollgate: number): number => 1000 + tollgate;

function properties(id: number, hp: number, atk: number, def: number, move: number): void {
  const values: readonly (readonly [Property, number])[] = [
    [Property.HP, hp],
    [Property.ATK, atk],
    [Property.DEF, def],
    [Property.SPEED, 800],
    [Property.MOVE, move],
    [Property.ATK_DISTANCE, 80],
    [Property.ATK_NUM, 1],
    [Property.ATK_POWER_FACTOR, 10_000],
    [Property.IGNORE_ATK_CRIT_DAMAGE, 10_000],
  ];
  rows("MonsterProperty", [{ id, form: values.map(([type, value]) => `${type}:${value}`).join(";") }]);
}

stages.forEach(({ name, place, waves, boss }, index) => {
  const id = tollgates[index]!;
  const hp = grown(200, 0.8, index);
  const atk = grown(40, 0.6, index);
  properties(id, hp, atk, 5 * index, 95);
  properties(bossOf(id), hp * 8, Math.round(atk * 1.6), 8 * index, 70);

  const group = (wave: number, number: number, members: Group, isBoss = false): number => {
    const groupId = id * 100 + wave * 10 + number;
    const p = isBoss ? bossOf(id) : id;
    const count = members.reduce((sum, { c }) => sum + c, 0);
    rows("MonsterGroup", [
      {
        id: groupId,
        war: isBoss ? WarnType.BOSS : WarnType.NORMAL,
        del: number * 4,
        time: count,
        monsterSpawnPos: isBoss ? Spawn.BOSS : count > 3 ? Spawn.CROWD : Spawn.LINE,
        fomulaBase: p,
        fomulaId: bodies,
        mons: members.map((member) => ({ ...member, p })),
      },
    ]);
    return groupId;
  };

  const aMinute = (itemId: Id, itemCount: number) => ({ interval: 1, item: item(itemId, itemCount) });
  const income = [
    aMinute(Id.COIN, grown(60, 0.25, index)),
    aMinute(Id.RADISH, 1),
    aMinute(Id.EXP, grown(10, 0.25, index)),
    { interval: 30, item: item(Id.SKILL_TICKET, 1) },
    { interval: 60, item: item(Id.DIAMOND, 5) },
  ];
  rows("Tollgate", [
    {
      id,
      name: text(...name),
      num: index + 1,
      map: place,
      next: tollgates[index + 1] ?? 0,
      mons: waves.map((groups, wave) => ({ group: groups.map((members, number) => group(wave, number, members)) })),
      boss: { group: [group(9, 0, [of(boss, 1)], true)] },
      bosstime: 60,
      power: grown(400, 0.9, index),
      rankCount: index + 1,
      reward: item(Id.COIN, grown(500, 0.5, index)),
      rewardFd: [item(Id.RADISH, 10)],
      firstRd: [item(Id.DIAMOND, 50), item(Id.RADISH, 20 + 10 * index)],
      hookOnl: income,
      hookOffl: income,
    },
  ]);
});
