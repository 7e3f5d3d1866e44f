/** The places of copies and bosses. As on the tollgates' places, the hero stands on a path a little below the middle. */
import { SpawnType } from "../../../../src/config/openEnums.ts";
import { at, rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";
import { Field } from "./ids.ts";
import { hero, partners, path, Spawn, summoned } from "./places.ts";

type Point = ReturnType<typeof at>;

/** The guard's three paths, the player's own in the middle. */
const lanes = [hero.y, hero.y + 140, hero.y - 140];

const layouts: readonly (readonly [Spawn, readonly Point[]])[] = [
  // Nobody marches in a chase or against a boss: these stand in the picture, within the reach of every class.
  [Spawn.THIEVES, [at(40, path(0.8)), at(85, path(0)), at(135, path(1)), at(175, path(0.2)), at(225, path(0.7))]],
  [Spawn.FACE_TO_FACE, [at(160, hero.y)]],
  [Spawn.TOWER, [at(130, path(0.5)), at(200, path(0)), at(215, path(1)), at(280, path(0.25)), at(300, path(0.75))]],
  [Spawn.LANES, lanes.map((y) => at(400, y))],
];

rows(
  "SpawnConfig",
  layouts.map(([id, monsterSpawnPosition]) => ({
    id,
    monsterSpawnType: SpawnType.ASSIGN_POSITION,
    monsterSpawnPosition,
  })),
);

/** Each member of a team has its partners and summons around it as the lone hero has his. */
function team(...members: readonly Point[]) {
  const around = (points: readonly Point[]) =>
    members.map((member) => ({ posArr: points.map(({ x, y }) => at(x + member.x - hero.x, y + member.y - hero.y)) }));
  return { aPlayerPosition: members, aPartnerPosition: around(partners), aSummonerPositoin: around(summoned) };
}

const alone = team(hero);
/** The helpers stand behind the player, but within everybody's reach of the boss. */
const withHelpers = team(hero, at(-238, hero.y + 120), at(-238, hero.y - 100));
/** The player in the middle of four of his family. */
const inARaid = team(
  hero,
  at(-280, hero.y + 130),
  at(-50, hero.y - 105),
  at(-285, hero.y - 100),
  at(-70, hero.y + 150),
);
const inLanes = {
  ...team(...lanes.map((y, index) => at(hero.x + (index ? 90 : 0), y))),
  aNpcPosition: [at(hero.x - 120, lanes[0]! + 60)],
};
/** A monster walks to the position of its spawn index. Those lie behind the hero, so that it reaches him from beside the path. */
const inTheTower = { ...alone, aPlayerPosition: [hero, ...Array.from({ length: 4 }, () => at(hero.x - 20, hero.y))] };

/** The older screen rolls one picture instead of the pieces. */
const scrolls = { isMoveMap: 1, backGroundInfo: [at(1440, 1280), at(0, 58)] };
/** One picture, as high as the tallest screen: there the world's middle lies 780 above the lower edge. */
const still = { backGroundInfo: [at(720, 1680), at(0, 60)] };

const field = (id: Field, picture: string, tune: string, name: Words, monsterSpawnPos: Spawn) => ({
  id,
  nameId: text(...name),
  mapAsset: `scene/${picture}`,
  soundAsset: `audio/music/${tune}`,
  monsterSpawnPos,
  cameraOrthoheight: [500, 900],
});

// biome-ignore format: a row a place
rows("SceneMap", [
  { ...scrolls, ...alone, ...field(Field.THIEVES_ROAD, "road_rolling", "chase", ["销赃小路", "銷贓小路", "Thieves' Road"], Spawn.THIEVES) },
  { ...scrolls, ...alone, ...field(Field.FROZEN_PASS, "pass_rolling", "snow", ["冰封隘口", "冰封隘口", "Frozen Pass"], Spawn.CROWD) },
  { ...scrolls, ...alone, ...field(Field.WORKSHOP, "workshop_rolling", "works", ["改装车间", "改裝車間", "The Workshop"], Spawn.CROWD) },
  { ...still, ...inTheTower, ...field(Field.TOWER_ROOM, "tower", "cave", ["魂塔", "魂塔", "Soul Tower"], Spawn.TOWER) },
  { ...still, ...inLanes, ...field(Field.GATE, "gate", "meadow", ["三岔城门", "三岔城門", "Three-Path Gate"], Spawn.LANES) },
  { ...still, ...alone, ...field(Field.TRAINING_HALL, "hall", "arena", ["考场", "考場", "Examination Hall"], Spawn.FACE_TO_FACE) },
  { ...still, ...withHelpers, ...field(Field.WORLD_BOSS_LAIR, "hills", "giant", ["缺角山", "缺角山", "Bitten Hills"], Spawn.FACE_TO_FACE) },
  { ...still, ...withHelpers, ...field(Field.FAMILY_BOSS_LAIR, "yard", "giant", ["家族后院", "家族後院", "Family Yard"], Spawn.FACE_TO_FACE) },
  { ...still, ...inARaid, ...field(Field.FAMILY_MULTI_BOSS_LAIR, "lava", "giant", ["熔岩洞", "熔岩洞", "Lava Hollow"], Spawn.FACE_TO_FACE) },
]);
