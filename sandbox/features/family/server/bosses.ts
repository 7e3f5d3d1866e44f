// What both bosses share. The townsfolk's fights aren't fought out, but estimated.
import { BattlePropertyType } from "../../../../src/config/enums.ts";
import { type Player, powerOf, rowOf } from "../../../server/index.ts";

/** What a whole fight takes from a boss, for each point of a hero's power. */
const DAMAGE_A_POWER = 30;

export const usualDamage = (player: Player): number =>
  Math.round((powerOf(player) * DAMAGE_A_POWER * player.dice.int(70, 110)) / 100);

/** Items as messages list them. */
export const listed = (items: readonly { itemId: number; itemCount: number | bigint }[]) =>
  items.map(({ itemId, itemCount }) => ({ itemId, itemCount: BigInt(itemCount) }));

export function bossHp(table: "FamilySingleBoss" | "FamilyMultiBoss", level: number): number {
  // A boss's group and its attributes share their id.
  const [id = 0] = rowOf(table, level).monsterGroup.group;
  const values = rowOf("MonsterProperty", id)
    .form.split(";")
    .map((entry) => entry.split(":").map(Number));
  return values.find(([type]) => type === BattlePropertyType.HP)?.[1] ?? 0;
}
