import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import {
  Deed,
  grantQuietly,
  HOUR,
  item,
  Reason,
  reached,
  routine,
  rowsOf,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { SoulGoods } from "../../../tables/world/items/soulGoods.ts";
import { fierceOf, hardyOf } from "../rows.ts";
import "./rings.ts";
import "./tower.ts";

/** The floor that a hero of this level can be expected to pass. */
const floorAt = (level: number): number => Math.min(rowsOf("SoulTower").length, Math.floor((level - 26) / 4));

townsmanShare("souls", ({ souls, role }) => {
  if (floorAt(role.level) < 1) return;
  souls.floor = Math.max(1, floorAt(role.level) - (role.id % 3));
  const { id } = souls.add(fierceOf(1 + (role.id % rowsOf("SoulComposite").length)));
  souls.worn.set(1, id);
  if (role.id % 2 === 0) souls.shownId = id;
});

routine("soul tower", HOUR, ({ souls, role }) => {
  if (souls.floor < floorAt(role.level)) souls.floor++;
});

veteranShare("souls", (player) => {
  const { souls } = player;
  souls.floor = 3;
  souls.wish = 42;
  souls.worn.set(1, souls.add(2, { level: 4, extProperty: [14] }).id);
  souls.worn.set(3, souls.add(fierceOf(3), { level: 2 }).id);
  for (const cfgId of [
    fierceOf(1),
    hardyOf(1),
    hardyOf(1),
    hardyOf(3),
    fierceOf(4),
    hardyOf(5),
    fierceOf(2),
    fierceOf(7),
  ])
    souls.add(cfgId);
  reached(player, Deed.SOUL_ON, souls.worn.size);
  grantQuietly(player, [item(SoulGoods.DUST, 900), item(SoulGoods.CASKET), item(Id.SOUL_KEY, 3)], Reason.SOUL_DRAW);
});
