// What the veteran and the townsfolk have collected.
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { grant, item, type Player, townsmanShare, veteranShare } from "../../../server/index.ts";
import { type Collection, fragmentOf, SLOTS } from "./Collection.ts";

const READY_TO_STRENGTHEN = 8;

/** Two of every three, and whoever has retired. The first is at the top level, and most of the others can rise. */
function seasoned(player: Player, collection: Collection, [first, second]: readonly [string, string]): void {
  const owned = collection.rows.filter((row, index) => index % 3 !== 2 || ("disable" in row && row.disable));
  for (const [index, row] of owned.entries()) {
    collection.levels.set(row.id, index === 0 ? collection.topLevel : 22 - 3 * row.quality + (index % 4));
    const need = collection.needOf(row);
    const fragments = index === 0 ? 3 * row.composeConsume + 1 : index <= READY_TO_STRENGTHEN ? need + index : 1;
    grant(player, [item(fragmentOf(row), fragments)]);
  }
  const ids = owned.map(({ id }) => id);
  collection.plans.set(1, { name: first, slots: ids.slice(0, SLOTS) });
  collection.plans.set(2, { name: second, slots: [...ids.slice(SLOTS, SLOTS + 3), 0, 0] });
}

veteranShare("skills", (player) => {
  seasoned(player, player.skills, ["赶路", "打首领"]);
  seasoned(player, player.partners, ["老朋友", "夜班"]);
  grant(player, [item(Id.SKILL_TICKET, 60), item(Id.PEER_TICKET, 60)]);
});

townsmanShare("skills", ({ skills, partners, role, dice }) => {
  for (const collection of [skills, partners]) {
    const common = collection.rows.filter((row) => !("disable" in row && row.disable));
    for (const { id, quality } of dice.some(common, Math.floor(role.level / 5)))
      collection.levels.set(id, Math.max(1, Math.floor((role.level * dice.int(6, 10)) / (10 * quality))));
  }
});

/** Their slots depend on how far they have come, and that on all their power. */
townsmanShare(
  "skill plans",
  ({ skills, partners }) => {
    skills.putOnBest();
    partners.putOnBest();
  },
  { late: true },
);
