// Which handler plays which fight on the older copy screen, and those of the tollgate copies and the soul tower.
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { battleModels } from "../../../battle/manager/battleModels.ts";
import { CopyTypeEnum as Copy, CopyTagEnum as Tag } from "../../../config/openEnums.ts";
import { slot, slots } from "../../../framework/slots/slots.ts";
import { GameEvent, type ItemAmount, models, vemo } from "../../../game/kit.ts";
import { ProxyCopy4Reward } from "../guard/Copy4RewardWindow.ts";
import { offerRefit, ProxyCopySkillSelect } from "../refit/CopySkillSelectWindow.ts";
import type { CopyUIData } from "../screen/CopyUIData.ts";
import { BaseCopyBattleHandler } from "./BaseCopyBattleHandler.ts";
import { CopyMultiBossHandler } from "./CopyMultiBossHandler.ts";

/**
 * The class itself and not an instance of it.
 */
type Handler = typeof BaseCopyBattleHandler;
/**
 * The methods of the battle manager that take just an id and a verdict. `PlayCopy4` is not among
 * them, as it needs a team as well.
 */
type Entry = `PlayCopy${1 | 2 | 3 | 5}` | "PlaySoulTower" | "PlayFactionTransferBoss";

/** The family enters the handlers of its bosses here. */
export const legacyCopyHandlers = slots("legacyCopyHandlers", {
  CopyFamilySingleBossHandler: slot<Handler>(),
  FamilyMultiBossReadyHandler: slot<Handler>(),
  FamilyMultiBossBattleHandler: slot<Handler>(),
});

/**
 * Makes a handler class whose `play` calls the named method with the copy's id and the server's
 * verdict. A verdict that is not there yet is passed as false.
 */
const playing = (entry: Entry): Handler =>
  class extends BaseCopyBattleHandler {
    override play(): void {
      BattleManager.instance[entry](this.UIData.id, this.severWin ?? false);
    }
  };

const CopyBattle1Handler = playing("PlayCopy1");
const CopyBattle2Handler = playing("PlayCopy2");
const CopyBattleFactionTransferHandler = playing("PlayFactionTransferBoss");

/** The cave pays only a win that the server has foreseen. */
class CopyBattle3Handler extends playing("PlayCopy3") {
  /**
   * A verdict that is still undefined counts as a loss here too.
   */
  override win(progress: number): void {
    if (this.severWin) super.win(progress);
    else this.fail();
  }
}

class CopyBattle4Handler extends BaseCopyBattleHandler {
  /**
   * The guard takes the matched players and a partner into the fight. Without a card for that
   * partner, the guard's id and level are undefined and the fight is started all the same.
   */
  override play(): void {
    const { matchList: players, guardPartnerId } = models.CopyModel;
    const card = battleModels.PartnerModel.getPartnerItemDataById(guardPartnerId);
    const team = { players, guardPartnerId: card?.cfg?.id, guardPartnerLevel: card?.level };
    BattleManager.instance.PlayCopy4(this.UIData.id, this.severWin ?? false, team);
  }

  /**
   * Replaces just the window for the rewards; the rest of the win stays with the base class.
   */
  protected override showRewards(rewards: ItemAmount[], progress: number): void {
    ProxyCopy4Reward.Open((popUp) => popUp.initeData(rewards, progress));
  }
}

class CopyBattle5Handler extends playing("PlayCopy5") {
  /**
   * The map stands still until the offer is answered, whether by a pick, a skip or the automatic
   * choice.
   */
  override onWaveIndexEnd(): void {
    offerRefit();
  }

  /**
   * The window for the pick is separate from the copy screen and could otherwise stay open after
   * the fight is gone.
   */
  override Dispose(): void {
    super.Dispose();
    ProxyCopySkillSelect.Close();
  }
}

/**
 * The tower has neither a failure window nor rewards of its own here. Skipping and failing raise
 * `SoulChallengeFinish` directly, while a win goes through a request.
 */
class CopyBattleSoulTowerHandler extends playing("PlaySoulTower") {
  override skip(): void {
    super.skip();
    vemo.message.dispatchEvent(GameEvent.SoulChallengeFinish, undefined);
  }

  /**
   * Leaves out `super.fail()` on purpose of the shorter ending: the screen is closed first and the
   * event raised after it.
   */
  override fail(): void {
    this.closeScreen();
    vemo.message.dispatchEvent(GameEvent.SoulChallengeFinish, undefined);
  }

  /**
   * The screen is closed in the callback of the request, not at the moment of the win.
   */
  override win(): void {
    battleModels.SoulModel.onSoulChallengeFinishReq(this.UIData.id, () => this.closeScreen());
  }
}

/**
 * The tag decides first, and the type counts only under `Tag.COPY`: there `GUARD_PRINCESS` gives
 * `CopyBattle4Handler`, while `SOUL_TOWER` gives its own handler for any type. The slots are read
 * on each call, so a family handler that is entered later is still found. Where nothing is
 * entered, or the type has no entry, the result is undefined.
 */
export function legacyHandlerOf({ tag, type }: CopyUIData): Handler | undefined {
  const byType: Partial<Record<Copy, Handler | undefined>> = {
    [Copy.CHASE_THIEF]: CopyBattle1Handler,
    [Copy.MONSTER_INVADE]: CopyBattle2Handler,
    [Copy.MAGIC_NET]: CopyBattle3Handler,
    [Copy.GUARD_PRINCESS]: CopyBattle4Handler,
    [Copy.REFIT_FACTORY]: CopyBattle5Handler,
    [Copy.MULTI_BOSS]: CopyMultiBossHandler,
    [Copy.FACTION_TRANSFER]: CopyBattleFactionTransferHandler,
  };
  return {
    [Tag.COPY]: byType[type],
    [Tag.SOUL_TOWER]: CopyBattleSoulTowerHandler,
    [Tag.FAMILY_SINGLE_BOSS]: legacyCopyHandlers.CopyFamilySingleBossHandler,
    [Tag.FAMILY_MUlTI_BOSS_READY]: legacyCopyHandlers.FamilyMultiBossReadyHandler,
    [Tag.FAMILY_MUlTI_BOSS_BATTLE]: legacyCopyHandlers.FamilyMultiBossBattleHandler,
  }[tag];
}
