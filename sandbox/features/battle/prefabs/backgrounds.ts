/*
 * Builds the prefabs of the battle's backgrounds: a single large sprite, and a moving map whose
 * tiles are grids of empty sprites, named by row and piece, beside layers for effects and units.
 */
import { PIECES, TILES } from "../../../../src/battle/world/HangUpNodeHelper.ts";
import type { NodeData } from "../../../../src/engine/assets/Prefab.ts";
import { WIDTH } from "../../../pictures/places/Strip.ts";
import { OVERLAP, pieceRows, WORLD_MIDDLE } from "../../../pictures/scenes.ts";
import { plainPrefab } from "../../../prefabs/vocabulary/index.ts";

plainPrefab("prefab/BattleBackGround", {
  name: "BattleBackGround",
  size: [1024, 1024],
  components: [{ type: "Sprite" }, { type: "BattleMapComp" }],
});

/**
 * Rows are measured downwards from the top, but y grows upwards: with a middle of 800, a row from
 * 0 to 400 lies at y = 600.
 */
const rows = Object.entries(pieceRows).map(([row, [from, to]]) => ({
  row,
  y: WORLD_MIDDLE - (from + to) / 2,
  height: to - from,
}));

/**
 * Each further tile lies one tile's width to the left.
 */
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
