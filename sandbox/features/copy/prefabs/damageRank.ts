/*
 * Lays out the damage ranking of a boss fight: a list of rows above the player's own row, which
 * has an arrow button. One function builds the columns of both.
 */
import {
  CopyBattleDamageRankItem,
  DamageRankRow,
} from "../../../../src/features/copy/boss/CopyBattleDamageRankItem.ts";
import { box, prefab } from "../../../prefabs/vocabulary/index.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";

const FOLDER = "uiprefab/copyBattleItem";

/**
 * Works for the list's row and for the whole ranking item, as both have these three fields. The
 * boxes around them are equally large, so the columns line up.
 */
const damageRow = (v: Builders<typeof DamageRankRow.fields>) => [
  v.rankLabel.number("", { left: 8, w: 44, size: 21, color: "gold" }),
  v.playerNameLabel.label("", { left: 58, w: 170, size: 19, align: "left" }),
  v.hurtValueLabel.number("", { left: 232, w: 100, size: 20 }),
];
/**
 * Registered on its own because the list below takes it as its row template.
 */
const DamageRow = prefab(`${FOLDER}/DamageRankRow`, DamageRankRow, (v) => box({ w: 380, h: 32 }, damageRow(v)));

// All of it hangs a little lower than its middle, or the own row would lie on the time bar.
prefab(`${FOLDER}/CopyBattleDamageRankItem`, CopyBattleDamageRankItem, (v) =>
  box({ w: 400, h: 280 }, [
    box({ w: 400, h: 200, y: -34 }, [
      v.listNode({ w: 400, h: 126, y: 13, ground: "boxNight" }, [
        v.listView({ rows: DamageRow, w: 380, h: 108, gap: 2, padding: 0, ground: "" }),
      ]),
      v.rankNode({ w: 400, h: 44, ground: "capsule" }, [
        box({ w: 380, h: 32 }, damageRow(v)),
        v.arrowBtn.picture("uiimage/copy/arrow", { w: 44, h: 44, right: 6 }),
      ]),
    ]),
  ]),
);
