import { GeneralItemId as Id, BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { WarnType } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import { grown } from "../growth.ts";
import type { Words } from "../words.ts";
import { Monster as M, Place } from "./ids.ts";
import { Spawn } from "./places.ts";

/** A group comes together: kinds of monsters with their numbers. */
type Group = readonly (readonly [monster: M, count: number])[];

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
      [[[M.CAPLING, 3]]],
      [
        [
          [M.CAPLING, 2],
          [M.WEEPING_ONION, 1],
        ],
      ],
      [[[M.WEEPING_ONION, 2]], [[M.CAPLING, 2]]],
    ],
    boss: M.PARASOL_KING,
  },
  {
    name: ["1-%s 月影森林", "1-%s 月影森林", "1-%s Moonshade Forest"],
    place: Place.FOREST,
    waves: [
      [[[M.GARLIC_PRIVATE, 4]]],
      [
        [
          [M.STUBBORN_CHESTNUT, 1],
          [M.CAPLING, 2],
        ],
      ],
      [[[M.GARLIC_PRIVATE, 2]], [[M.STUBBORN_CHESTNUT, 2]]],
      [[[M.HOT_PEPPER, 3]], [[M.WEEPING_ONION, 2]]],
    ],
    boss: M.GENERAL_TEAPOT,
  },
  {
    name: ["1-%s 回声洞", "1-%s 回聲洞", "1-%s Echo Cave"],
    place: Place.CAVE,
    waves: [
      [[[M.NIGHT_BAT, 4]]],
      [[[M.SMALL_MOUNTAIN, 1]], [[M.NIGHT_BAT, 2]]],
      [
        [
          [M.LORD_POTATO, 2],
          [M.EGGPLANT_MAGE, 1],
        ],
      ],
      [[[M.NIGHT_BAT, 3]], [[M.EGGPLANT_MAGE, 2]]],
    ],
    boss: M.PARASOL_KING,
  },
  {
    name: ["1-%s 晚霞坡", "1-%s 晚霞坡", "1-%s Sunset Slope"],
    place: Place.DUSK,
    waves: [
      [[[M.HUFFY_PEPPER, 4]]],
      [[[M.LATE_LADYBIRD, 4]], [[M.HUFFY_PEPPER, 1]]],
      [
        [
          [M.LORD_POTATO, 1],
          [M.LEAKY_JUG, 2],
        ],
      ],
      [[[M.HOT_PEPPER, 3]], [[M.HUFFY_PEPPER, 3]]],
      [[[M.LATE_LADYBIRD, 3]], [[M.LEAKY_JUG, 2]], [[M.LORD_POTATO, 1]]],
    ],
    boss: M.GENERAL_TEAPOT,
  },
  {
    name: ["1-%s 雪帽山口", "1-%s 雪帽山口", "1-%s Snowcap Pass"],
    place: Place.SNOW,
    waves: [
      [[[M.SMALL_MOUNTAIN, 2]], [[M.GARLIC_PRIVATE, 3]]],
      [
        [
          [M.EGGPLANT_MAGE, 2],
          [M.STUBBORN_CHESTNUT, 2],
        ],
      ],
      [[[M.LATE_LADYBIRD, 5]], [[M.LEAKY_JUG, 2]]],
      [
        [
          [M.SMALL_MOUNTAIN, 1],
          [M.EGGPLANT_MAGE, 2],
        ],
        [[M.NIGHT_BAT, 4]],
      ],
      [[[M.LORD_POTATO, 2]], [[M.HOT_PEPPER, 4]], [[M.SMALL_MOUNTAIN, 1]]],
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
  properties(bossOf(id), hp * 12, atk * 2, 8 * index, 70);

  const group = (wave: number, number: number, members: Group, isBoss = false): number => {
    const groupId = id * 100 + wave * 10 + number;
    const p = isBoss ? bossOf(id) : id;
    const count = members.reduce((sum, [, more]) => sum + more, 0);
    rows("MonsterGroup", [
      {
        id: groupId,
        war: isBoss ? WarnType.BOSS : WarnType.NORMAL,
        del: number * 4,
        time: count,
        monsterSpawnPos: isBoss ? Spawn.BOSS : count > 3 ? Spawn.CROWD : Spawn.LINE,
        fomulaBase: p,
        fomulaId: bodies,
        mons: members.map(([m, c]) => ({ m, c, p })),
      },
    ]);
    return groupId;
  };

  const aMinute = (itemId: Id, itemCount: number) => ({ interval: 1, item: item(itemId, itemCount) });
  const income = [aMinute(Id.COIN, grown(60, 0.25, index)), aMinute(Id.EXP, grown(10, 0.25, index))];
  rows("Tollgate", [
    {
      id,
      name: text(...name),
      num: index + 1,
      map: place,
      next: tollgates[index + 1] ?? 0,
      mons: waves.map((groups, wave) => ({ group: groups.map((members, number) => group(wave, number, members)) })),
      boss: { group: [group(9, 0, [[boss, 1]], true)] },
      bosstime: 60,
      power: grown(600, 0.9, index),
      rankCount: index + 1,
      reward: item(Id.COIN, grown(500, 0.5, index)),
      rewardFd: [item(Id.RADISH, 10)],
      firstRd: [item(Id.DIAMOND, 50), item(Id.RADISH, 20 + 10 * index)],
      hookOnl: income,
      hookOffl: income,
    },
  ]);
});
