import { PIECES, TILES } from "../../../../src/battle/world/HangUpNodeHelper.ts";
import type { NodeData } from "../../../../src/engine/assets/Prefab.ts";
import { plainPrefab } from "../../../prefabs/vocabulary/index.ts";

plainPrefab("prefab/BattleBackGround", {
  name: "BattleBackGround",
  size: [1024, 1024],
  components: [{ type: "Sprite" }, { type: "BattleMapComp" }],
});

const WIDTH = 720;
/** Together the rows fill the 560 that the map camera sees. */
const rows = [
  { row: "bottom", y: -205, height: 150 },
  { row: "top", y: 75, height: 410 },
];
/** Neighbours overlap by this much, or a hairline would show between them while the camera travels. */
const OVERLAP = 1;

const tile = (name: string, index: number): NodeData => ({
  name,
  position: [-index * PIECES.length * WIDTH, 0],
  children: rows.flatMap(({ row, y, height }) =>
    PIECES.map((piece) => ({
      name: `${row}_${piece}`,
      position: [(piece - 2.5) * WIDTH, y],
      size: [WIDTH + 2 * OVERLAP, height + 2 * OVERLAP],
      components: [{ type: "Sprite" }],
    })),
  ),
});

plainPrefab("uiprefab/HangUpMap/hangUpMap", {
  name: "hangUpMap",
  size: [720, 1280],
  children: [
    ...TILES.map(tile),
    { name: "effect" },
    { name: "game", children: ["Neutral", "Own", "Enemy", "OwnFriend"].map((name) => ({ name })) },
  ],
});
