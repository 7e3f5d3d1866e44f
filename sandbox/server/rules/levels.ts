import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { ItemTraceEnum as Reason } from "../../../src/game/common/itemTrace.ts";
import { Player_PlayerLevelPush_SubCMD } from "../../../src/net/commands/player.ts";
import { push } from "../game/serve.ts";
import { Deed, reached } from "./deeds.ts";
import { onItemCount, withdraw } from "./items.ts";
import { findRow } from "./rows.ts";

// The backpack holds the experience within the present level, as the client's bar shows it.
onItemCount((player, itemId) => {
  if (itemId !== Id.EXP) return;
  const { role, backpack } = player;
  let used = 0;
  let next = findRow("Grade", role.level + 1);
  while (next && used + next.needExp <= backpack.count(Id.EXP)) {
    used += next.needExp;
    role.level = next.id;
    next = findRow("Grade", role.level + 1);
  }
  if (used === 0) return;
  withdraw(player, [{ itemId, itemCount: used }], Reason.PLAYER_LEVEL);
  push(player, Player_PlayerLevelPush_SubCMD, { value: role.level });
  reached(player, Deed.GRADE, role.level);
});
