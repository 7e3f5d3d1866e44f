/*
 * Turns experience into levels whenever its count in the backpack changes. The watcher raises the
 * level, withdraws what that used, then tells the client; the veterans' share takes the same path
 * through its grant.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { ItemTraceEnum as Reason } from "../../../src/game/common/itemTrace.ts";
import { Player_PlayerLevelPush_SubCMD } from "../../../src/net/commands/player.ts";
import { push } from "../game/serve.ts";
import { veteranShare } from "../town/shares.ts";
import { Deed, reached } from "./deeds.ts";
import { grantQuietly, onItemCount, withdraw } from "./items.ts";
import { findRow } from "./rows.ts";

// The backpack holds the experience within the present level, as the client's bar shows it.
onItemCount((player, itemId) => {
  if (itemId !== Id.EXP) return;
  const { role, backpack } = player;
  let used = 0;
  let next = findRow("Grade", role.level + 1);
  // With 250 held and needs of 100 and 120, two levels are gained and 30 stays.
  while (next && used + next.needExp <= backpack.count(Id.EXP)) {
    used += next.needExp;
    role.level = next.id;
    next = findRow("Grade", role.level + 1);
  }
  // The withdrawal below calls this watcher again, which ends here once the rest is too little for
  // another level.
  if (used === 0) return;
  withdraw(player, [{ itemId, itemCount: used }], Reason.PLAYER_LEVEL);
  push(player, Player_PlayerLevelPush_SubCMD, { value: role.level });
  reached(player, Deed.GRADE, role.level);
});

veteranShare("experience", (player) => {
  const needed = findRow("Grade", player.role.level + 1)?.needExp ?? 0;
  grantQuietly(player, [{ itemId: Id.EXP, itemCount: Math.floor(needed * 0.6) }], Reason.PLAYER_LEVEL);
});
