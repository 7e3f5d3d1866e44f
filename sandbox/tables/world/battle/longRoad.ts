/** Four tollgates beside the main line, each with the one wave that the long director asks for. No player is led there. */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { WarnType } from "../../../../src/config/openEnums.ts";
import { at, item, rows, text } from "../../rows.ts";
import { bosses } from "./bosses.ts";
import { incomeAt, powerAt } from "./curve.ts";
import { dwellers } from "./monsters.ts";
import { hero, lines, partners, regions, Spawn, sceneMapOf, summoned } from "./places.ts";
import { PLAIN, tollgates } from "./tollgates.ts";

export const LONG_ROAD = [1010101, 1010102, 1010103, 1010104] as const;

/** They are as hard as this tollgate of the main line, whose attributes they borrow. */
const LIKE = 70;
const MONSTER = tollgates[LIKE - 1]!;
const BOSS = 1000 + MONSTER;
const TROOPS = [2, 2, 3];

/** The party stands farther forward than usual, since a boss pushes it back. */
const forward = (points: readonly (typeof hero)[]) => points.map(({ x, y }) => at(x + 150, y));
const stage = {
  aPlayerPosition: forward([hero]),
  aPartnerPosition: [{ posArr: forward(partners) }],
  aSummonerPositoin: [{ posArr: forward(summoned) }],
};

/** The world map's first two rounds. */
const rounds = regions.slice(0, 2).map((region, index) => ({ region, map: 1001 + index }));
rows(
  "SceneMap",
  rounds.map(({ region, map }) => ({ ...sceneMapOf(region), ...stage, id: map })),
);

for (const [index, id] of LONG_ROAD.entries()) {
  const { region, map } = rounds[Math.floor(index / 2)]!;
  const kinds = dwellers[region.id].filter(({ elite }) => !elite);
  const groups = TROOPS.map((c, nth) => ({
    id: id * 10 + nth,
    del: 3 * nth,
    time: 1,
    monsterSpawnPos: lines[nth]!,
    fomulaBase: MONSTER,
    fomulaId: PLAIN,
    mons: [{ m: kinds[(index + nth) % kinds.length]!.id, c, p: MONSTER }],
  }));
  const boss = {
    id: id * 10 + 9,
    war: WarnType.BOSS,
    monsterSpawnPos: Spawn.BOSS,
    fomulaBase: BOSS,
    fomulaId: PLAIN,
    mons: [{ m: bosses[region.id][index % 2]!.id, c: 1, p: BOSS }],
  };
  const { coins, carrots } = incomeAt(LIKE);
  const income = [{ interval: 1, item: item(Id.COIN, coins) }];
  rows("MonsterGroup", [...groups, boss]);
  rows("Tollgate", [
    {
      id,
      name: text("漫漫长路 %s", "漫漫長路 %s", "The Long Road %s"),
      num: index + 1,
      map,
      next: LONG_ROAD[index + 1] ?? 0,
      mons: [{ group: groups.map((group) => group.id) }],
      boss: { group: [boss.id] },
      bosstime: 30,
      power: powerAt(LIKE),
      rankCount: LIKE,
      reward: item(Id.COIN, 8 * coins),
      rewardFd: [item(Id.RADISH, 10 * carrots)],
      hookOnl: income,
      hookOffl: income,
    },
  ]);
}
