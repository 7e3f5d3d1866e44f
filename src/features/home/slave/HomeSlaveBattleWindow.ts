/*
 * Runs the window for a capture or an escape fight on the shared home battle screen. setData joins
 * the begin answer with the caller's options into the battle that run starts, and supplies its
 * play and report functions. The director's result event leads to final, which calls report, and
 * the result view opens once the model has its answer or refusal.
 */
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { duelScreenFields } from "../../../battle/view/panels/DuelScreen.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { globalParam, models, proxyOf, say, viewOf } from "../../../game/kit.ts";
import type { HomeSlaveBattleBeginDto } from "../../../net/messages/index.ts";
import { type HomeBattleOptions, HomeBattleScreen } from "../shared/HomeBattleScreen.ts";
import { SlaveBattleType } from "./HomeSlaveModel.ts";

interface RetainerFight extends HomeBattleOptions {
  readonly kind: SlaveBattleType;
  /** Whom the begin request named. */
  readonly targetId: bigint;
  /** The retainers of each side, who weaken it. */
  readonly ownCount: number;
  readonly targetCount: number;
  /**
   * Runs after the window has closed and just before the result view opens. A test fight reports
   * nothing and so never calls it.
   */
  readonly onFinish?: () => void;
}

export class HomeSlaveBattleView extends viewOf("HomeSlaveBattleView", duelScreenFields) {}

/** The fight to capture somebody, or to get away from an employer. */
export class HomeSlaveBattleController extends HomeBattleScreen {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // A result that comes after a skip does no harm, since final ignores whatever follows the
    // first end of a fight.
    this.hear(BattleEvent.PVP_BattleResultEvent, (_event, result) => this.final(result));
  }

  setData(
    begun: HomeSlaveBattleBeginDto,
    { kind, targetId, ownCount, targetCount, onFinish, ...options }: RetainerFight,
  ): void {
    // A missing canWin counts as a defeat, and then no result of the director can turn it into a
    // win.
    const { player: opponent, canWin: serverWin = false } = begun;
    const model = models.HomeSlaveModel;
    this.view.titleLabel.string = kind === SlaveBattleType.arrest ? say("抓捕战斗") : say("叛逃战斗");
    this.run({
      ...options,
      opponent,
      serverWin,
      model,
      timeLimit: globalParam().SLAVEPVPTIMELIMIT,
      timerName: "HomeSlaveBattleView.Timer",
      // Used only when the options bring no startFight of their own.
      play: () => BattleManager.instance.PlaySlavePvp(ownCount, opponent, targetCount, serverWin),
      // The report names targetId and not the opponent, who may be that player's employer. The won
      // that comes back can be false although win was true, as a refused report ends as a defeat.
      report: (win, end) =>
        model.report(kind, { playerId: targetId, win }, (won) =>
          end(() => {
            onFinish?.();
            models.CommonBattleResultModel.openCommonBattleResultView(won, opponent?.briefPlayer);
          }),
        ),
    });
  }
}

export class ProxyHomeSlaveBattle extends proxyOf({
  view: HomeSlaveBattleView,
  controller: HomeSlaveBattleController,
  prefab: "uiprefab/HomeSlaveBattleView",
  close: "destroyRelease",
  isOutcome: true,
}) {}
