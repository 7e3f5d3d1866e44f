import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleManager } from "../../manager/BattleManager.ts";

/** The bar shows what the own hero has in the director's fight, which in a test isn't what the player has equipped. */
export function showHeroSkills(): void {
  const skillIds = BattleManager.instance.soliderMgr?.SelfHero?.baseProp.activeSkills.map(({ id }) => id);
  if (skillIds) vemo.message.dispatchEvent(BattleEvent.RefreshSKillToSkillBoxEvent, skillIds);
}
