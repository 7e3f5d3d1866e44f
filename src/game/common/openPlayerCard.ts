import { GameEvent } from "../../framework/events/GameEvent.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";
import type { BriefPlayerResult } from "../../net/messages/players.ts";

/** Opens another player's card; for oneself or nobody, nothing. */
export function openPlayerCard(player: Pick<BriefPlayerResult, "id" | "serverId"> | undefined): void {
  if (!player?.id || player.id === models.LoginModel.id) return;
  vemo.message.dispatchEvent2(GameEvent.OpenVisitPlayerView, player.id, player.serverId);
}
