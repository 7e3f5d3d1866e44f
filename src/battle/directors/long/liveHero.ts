// What the player changes during a long battle. Looks, class and skills follow as in the idle battle; here is the rest.
import { AppearanceEnum } from "../../../config/openEnums.ts";
import type { MessageEventData } from "../../../framework/events/EventDispatcher.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import type { PartnerData } from "../../manager/records.ts";
import {
  followHeroChanges,
  type HeroField,
  heroListeners,
  refreshProperties,
  takeOver,
} from "../../maps/hangUp/heroChanges.ts";
import type { HeroSolider } from "../../units/HeroSolider.ts";
import type { PartnerSolider } from "../../units/PartnerSolider.ts";
import { BattleHudManager } from "../../view/hud/BattleHudManager.ts";
import type { SoliderMgr } from "../SoliderMgr.ts";

interface LongBattle {
  /** None between two battles. */
  units(): SoliderMgr | undefined;
  /**
   * It is handed on as a bare function, so an implementation can't count on `this` being the
   * battle.
   */
  isDecided(): boolean;
  /** The party has left its places for the boss, and stays as it is. */
  facesBoss(): boolean;
}

/**
 * Joins the shared hero listeners to the long battle and adds three of its own. Units are asked
 * for anew at each use, so the listeners hold across battles and find no hero between two of them.
 */
export function followLiveHero(events: MessageEventData, battle: LongBattle): void {
  let newestPlan: readonly PartnerData[] | undefined;

  function replacePartners(plan: readonly PartnerData[], hero: HeroSolider): void {
    const units = battle.units();
    if (!units || battle.facesBoss()) return;
    // Set only after the checks: a plan that is turned down here must not make the partners of the
    // one before unwanted.
    newestPlan = plan;
    const onEach = (partner: PartnerSolider): void => {
      // Partners can arrive after a newer plan has come. Plans are compared by identity, so a
      // latecomer of plan A is removed once plan B is the newest, even if both list the same
      // partners.
      if (plan !== newestPlan) return units.removeSolider(partner);
      partner.setShadow(false);
      partner.startAnimatorFsm();
      partner.Letsgo();
      // One who joins during a pause has to stand still like the rest.
      partner.isPause = units.isPausedState;
    };
    units.addPartners(plan, hero, { replace: true, onEach });
  }

  const field: HeroField = {
    hero: () => battle.units()?.SelfHero,
    partners: () => battle.units()?.SelfPartner ?? [],
    isDecided: battle.isDecided,
    replacePartners,
  };
  followHeroChanges(events, field);

  const on = heroListeners(events, field);
  on(GameEvent.UserPropertyUpdate, (hero) => {
    // This comes first, because the cooldown and the detector's range are then read from the
    // hero's refreshed values.
    refreshProperties(hero);
    hero.AttackCdDurationTime = hero.atkHz;
    hero.setDetectorRange(hero.atkRange);
    for (const partner of field.partners()) partner.RefreshOverridePartnerProp();
  });
  on(GameEvent.AppearanceWearSuccess, (hero, kind) => {
    if (kind !== AppearanceEnum.FOUNDATION) return;
    BattleHudManager.instance.TryUpdateWall(hero, AppearanceHelper.getFoundationId(), true);
  });
  on(GameEvent.MagicNetBallChange, (hero) => {
    // The new id is taken over before the old net goes and the next is set up.
    takeOver(hero, ["magicNetId"]);
    hero.disposeMagicNet();
    hero.setMagicNet();
  });
}
