import { SpawnType } from "../../../../src/config/openEnums.ts";
import { at, rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";
import { Place } from "./ids.ts";

/** A unit of the world is a pixel, and (0, 0) the middle of the picture. The path where everybody stands lies between these heights. */
const [back, front] = [-168, -226];
export const path = (share: number): number => Math.round(back + (front - back) * share);

/** Just outside the picture at the right, in rows as they come along. */
const outside = (...places: readonly (readonly [x: number, share: number])[]) =>
  places.map(([x, share]) => at(400 + x, path(share)));

export enum Spawn {
  LINE = 1,
  CROWD,
  BOSS,
  THIEVES,
  TOWER,
  LANES,
  FACE_TO_FACE,
  LINE_FROM_BACK,
  LINE_FROM_FRONT,
}

/** The three lanes in turn, beginning with each of them: a troop goes on where the one before it has left off. */
export const lines = [Spawn.LINE, Spawn.LINE_FROM_BACK, Spawn.LINE_FROM_FRONT];
const lanes = outside([0, 0.5], [40, 0], [40, 1]);

rows("SpawnConfig", [
  ...lines.map((id, first) => ({
    id,
    monsterSpawnType: SpawnType.ASSIGN_POSITION,
    monsterSpawnPosition: [...lanes.slice(first), ...lanes.slice(0, first)],
  })),
  {
    id: Spawn.CROWD,
    monsterSpawnType: SpawnType.ASSIGN_POSITION,
    monsterSpawnPosition: outside([0, 0.3], [20, 0.8], [70, 0], [80, 0.55], [110, 1], [130, 0.25]),
  },
  { id: Spawn.BOSS, monsterSpawnType: SpawnType.ASSIGN_POSITION, monsterSpawnPosition: outside([40, 0.5]) },
]);

export const hero = at(-170, path(0.5));
export const partners = [
  at(-250, path(0.1)),
  at(-262, path(0.9)),
  at(-306, path(0.5)),
  at(-322, path(0)),
  at(-330, path(1)),
];
export const summoned = [at(-90, path(0.2)), at(-90, path(0.8)), at(-50, path(0.5))];

type Point = ReturnType<typeof at>;
const opposite = (points: readonly Point[]) => points.map(({ x, y }) => at(-x, y));

/** Both sides stand alike, mirrored. A place says where the members of a hero's team go. */
const sides = {
  aPlayerPosition: [hero],
  aPartnerPosition: [{ posArr: partners }],
  aSummonerPositoin: [{ posArr: summoned }],
  aNpcPosition: [at(-280, path(0.5))],
  bPlayerPosition: opposite([hero]),
  bPartnerPosition: [{ posArr: opposite(partners) }],
  bSummonerPositoin: [{ posArr: opposite(summoned) }],
  bNpcPosition: [at(280, path(0.5))],
};

export type Region = Exclude<Place, Place.ARENA>;

/** The places that scroll, in the order in which the expedition comes through them. */
export const regions: readonly { readonly id: Region; readonly picture: string; readonly name: Words }[] = [
  { id: Place.MEADOW, picture: "meadow", name: ["橡果草地", "橡果草地", "Acorn Meadow"] },
  { id: Place.FOREST, picture: "forest", name: ["月影森林", "月影森林", "Moon Forest"] },
  { id: Place.CAVE, picture: "cave", name: ["回声洞", "回聲洞", "Echo Cave"] },
  { id: Place.DUSK, picture: "dusk", name: ["晚霞芦苇荡", "晚霞蘆葦蕩", "Sunset Reeds"] },
  { id: Place.SNOW, picture: "snow", name: ["雪帽山口", "雪帽山口", "Snowcap Pass"] },
];

export const sceneMapOf = ({ id, picture, name }: (typeof regions)[number]) => ({
  id,
  nameId: text(...name),
  // The idle battle scrolls its pieces; a director rolls it as one picture, so its ends must meet.
  mapAsset: `scene/${picture}_rolling`,
  backGroundInfo: [at(1440, 1280), at(0, 58)],
  isMoveMap: 1,
  soundAsset: `audio/music/${picture}`,
  monsterSpawnPos: Spawn.LINE,
  ...sides,
  // Half of what the units' and the map's camera see: enough for the main screen of the tallest phone.
  cameraOrthoheight: [500, 900],
});
rows("SceneMap", regions.map(sceneMapOf));

rows("SceneMap", [
  {
    id: Place.ARENA,
    nameId: text("大树桩擂台", "大樹樁擂台", "The Great Stump"),
    mapAsset: "scene/dusk",
    // The picture is as high as the whole screen; the place itself lies a little below its middle.
    backGroundInfo: [at(720, 1280), at(0, 58)],
    soundAsset: "audio/music/arena",
    monsterSpawnPos: Spawn.LINE,
    ...sides,
    cameraOrthoheight: [500, 580],
  },
]);
