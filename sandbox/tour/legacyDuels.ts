// In the game only the testers' fight opens the older screen between players. Its other two kinds come in here.
import { BattleManager } from "../../src/battle/manager/BattleManager.ts";
import { PvPBattleTypeEnum } from "../../src/config/openEnums.ts";
import { ProxyArenaBattle } from "../../src/features/arena/legacy/ArenaBattleWindow.ts";
import { UIController } from "../../src/framework/mvc/UIController.ts";
import { VTimer } from "../../src/framework/timers/VTimer.ts";
import { models } from "../../src/game/kit.ts";
import { Arena_Challenge_CMD, ladderArenaCommands } from "../../src/net/commands/arena.ts";
import type { BattlePlayerResult } from "../../src/net/messages/battle.ts";
import { type Player, perform } from "../server/index.ts";
import { nodeNamed, windowOf } from "./screen.ts";
import type { Step } from "./stop.ts";

interface Challenge {
  readonly battlePlayerResult?: BattlePlayerResult;
  readonly win?: boolean;
}

function open(type: PvPBattleTypeEnum, play: "PlayPvp" | "PlayLadderPvp", answer: Challenge): void {
  const { battlePlayerResult: battlePlayer = {}, win: serverWin = false } = answer;
  const playCallback = (): void => BattleManager.instance[play](battlePlayer, serverWin);
  ProxyArenaBattle.Open((screen) => screen.setData({ type, battlePlayer, serverWin, playCallback }));
}

// The challenges go past the models, whose own requests would start the replay on the map.

export function openLegacyArena(player: Player, rival: Player): void {
  open(PvPBattleTypeEnum.ARENA, "PlayPvp", perform(player, Arena_Challenge_CMD, { value: BigInt(rival.id) }));
}

export function openLegacyLadder(player: Player): void {
  const answer = perform(player, ladderArenaCommands[11]);
  models.LadderArenaModel.ladderArenaData.UpdateChallengeInfo(answer);
  open(PvPBattleTypeEnum.LADDER_ARENA, "PlayLadderPvp", answer);
}

/** The banner stays, for its picture: what would end it is called off. */
export const heldAtBanner: Step = async ({ until, wait }) => {
  await until("VSBackground");
  await wait(0.6);
  VTimer.instance.CancelCd("MainConVSUIDelayCloseCd");
  windowOf(nodeNamed("VSBackground"))?.getComponent(UIController)?.unscheduleAllCallbacks();
};

/** Both stand still from their first moment, so that nobody has won when the bars are in. */
export const heldFor =
  (seconds: number): Step =>
  async ({ until, wait }) => {
    await until(() => BattleManager.instance.soliderMgr?.SelfHero?.isPause === false);
    BattleManager.instance.pause();
    await wait(seconds);
  };
