import { BattleManager } from "../../src/battle/manager/BattleManager.ts";
import { BaseSolider } from "../../src/battle/units/BaseSolider.ts";
import { GameEvent } from "../../src/framework/events/GameEvent.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { held } from "./framework.ts";

const OF_A_BATTLE =
  /^listener: (?!BSoliderMgr)\w*(Director|Solider|Plot)|^(battle timer|tween|pooled)|^timer: .*(BATTLE|SHOW|LONG|PLOT)/;

/** Logs out in the middle of a director's battle, and answers what is left of that once all its delays would have ended. */
export async function leftByLogout(game: { wait(seconds: number): Promise<void> }): Promise<string[]> {
  const { layer_solider } = BattleManager.instance;
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await game.wait(5);
  const units = layer_solider.getComponentsInChildren(BaseSolider).map(({ node }) => `unit: ${node.name}`);
  return [...units, ...held().filter((line) => OF_A_BATTLE.test(line))];
}
