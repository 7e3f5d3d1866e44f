import { PIECES, TILES } from "../../../../src/battle/world/HangUpNodeHelper.ts";
import type { NodeData } from "../../../../src/engine/assets/Prefab.ts";
import { plainPrefab } from "../../../prefabs/vocabulary/index.ts";

plainPrefab("prefab/BattleBackGround", {
  name: "BattleBackGround",
  size: [1024, 1024],
  components: [{ type: "Sprite" }, { type: "BattleMapComp" }],
});

const WIDTH = 720;
/** The rows meet at −130. Together they reach a little beyond the 560 that the map camera sees, for its shakes. */
const rows = [
  { row: "bottom", y: -208, height: 156 },
  { row: "top", y: 78, height: 416 },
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
