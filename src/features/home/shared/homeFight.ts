import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { GameEvent, models, vemo } from "../../../game/kit.ts";
import type { BattlePlayerResult } from "../../../net/messages/index.ts";
import "../../arena/index.ts";

type Challenge = (typeof GameEvent)["HomeFarmChallenge" | "HomeParkChallenge" | "HomeSlaveChallenge"];

/** Before the request: the video may overtake the answer, and must not be mistaken for an older one. */
export const expectFight = (): void => void vemo.message.dispatchEvent(GameEvent.ClearPVPBattleVideo);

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
