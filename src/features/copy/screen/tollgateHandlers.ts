// The handlers of the tollgate copies and the soul tower. Only the guard's and the trial's maps announce a result; the
// others claim or report it themselves.
import { GameEvent, type ItemAmount, vemo } from "../../../game/kit.ts";
import { ProxyCopy4Reward } from "../guard/Copy4RewardWindow.ts";
import { ProxyCopyMatch } from "../guard/CopyMatchWindow.ts";
import { offerRefit, ProxyCopySkillSelect } from "../refit/CopySkillSelectWindow.ts";
import { BaseCopyHandler } from "./BaseCopyHandler.ts";
import { copyHandlers } from "./copyKinds.ts";

/** A fight that begins when the intro is over, and has nothing else of its own. */
class PlainCopyHandler extends BaseCopyHandler {
  override play(): void {
    this.startFight();
  }
}

/** The guard. Its waves stand beside its score. */
class Copy4Handler extends PlainCopyHandler {
  override onWaveIndexStart(): void {}

  protected override showRewards(rewards: ItemAmount[], progress: number): void {
    ProxyCopy4Reward.Open((popUp) => popUp.initeData(rewards, progress));
  }

  override GiveUp(): void {
    ProxyCopyMatch.Close();
  }
}

/** The refit factory. Its waves are on the wave box. */
class Copy5Handler extends PlainCopyHandler {
  override onWaveIndexStart(): void {}

  override onWaveIndexEnd(): void {
    offerRefit();
  }

  override Dispose(): void {
    super.Dispose();
    ProxyCopySkillSelect.Close();
  }
}

class CopySoulTowerHandler extends PlainCopyHandler {
  override fail(): void {
    vemo.message.dispatchEvent(GameEvent.SoulChallengeFinish, undefined);
  }

  override GiveUp(): void {
    this.fail();
  }
}

Object.assign(copyHandlers, {
  Copy1Handler: PlainCopyHandler,
  Copy2Handler: PlainCopyHandler,
  CopyFactionTransferHandler: PlainCopyHandler,
  Copy4Handler,
  Copy5Handler,
  CopySoulTowerHandler,
} satisfies Partial<typeof copyHandlers>);
