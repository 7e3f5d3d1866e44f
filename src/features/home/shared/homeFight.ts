import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { tappedFor } from "../../../framework/window/tappedFor.ts";
import { GameEvent, models, vemo } from "../../../game/kit.ts";
import type { BattlePlayerResult } from "../../../net/messages/index.ts";
import "../../arena/index.ts";

type Challenge = (typeof GameEvent)["HomeFarmChallenge" | "HomeParkChallenge" | "HomeSlaveChallenge"];

/**
 * Is called before the request leaves: the video may overtake the answer, and must not be mistaken for an older one. Nothing is spent
 * by the time of the answer, so who has gone on meanwhile isn't torn out of what he does.
 */
export function expectFight<Begun>(begin: (begun: Begun) => void): (begun: Begun) => void {
  vemo.message.dispatchEvent(GameEvent.ClearPVPBattleVideo);
  return (begun) => tappedFor.isForgotten || begin(begun);
}

/** The PvP map replays the fight, and then calls `openChallengeEnd` of the model that the event belongs to. */
export function showFight(
  challenge: Challenge,
  battlePlayerResult: BattlePlayerResult | undefined,
  win: boolean,
): void {
  BBattleMgr.instance.ChangeMapEnum(MapEnum.PVP);
  models.ArenaModel.isFought = false;
  vemo.message.dispatchEvent(challenge, { battlePlayerResult, win });
}
