/*
 * Stages the duel with a farm thief and reports how it ended. setData hands the shared battle
 * screen the opponent, the time limit, a way to play the fight and a way to report it. The
 * battle's result event leads to final, and the window closes as an outcome that the model's
 * report has settled.
 */
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { duelScreenFields } from "../../../battle/view/panels/DuelScreen.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { globalParam, models, proxyOf, TipsManager, viewOf } from "../../../game/kit.ts";
import type { HomeFarmBattleBeginDto, HomeFarmBattleParam } from "../../../net/messages/index.ts";
import { type HomeBattleOptions, HomeBattleScreen } from "../shared/HomeBattleScreen.ts";

export class HomeFarmBattleView extends viewOf("HomeFarmBattleView", duelScreenFields) {}

/** The fight against a thief, on the own farm or a friend's. */
export class HomeFarmBattleController extends HomeBattleScreen {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(BattleEvent.PVP_BattleResultEvent, (_event, result) => this.final(result));
  }

  setData(begun: HomeFarmBattleBeginDto, params: HomeFarmBattleParam, options?: HomeBattleOptions): void {
    const { battlePlayerResult: opponent, canWin: serverWin = false } = begun;
    const model = models.HomeFarmModel;
    // The options come first, so the fields set here win over any of the same name.
    this.run({
      ...options,
      opponent,
      serverWin,
      model,
      timeLimit: globalParam().PVPBATTLETIMELIMIT,
      timerName: "HomeFarmBattleView.Timer",
      play: () => BattleManager.instance.PlayFarmPvp(opponent, serverWin),
      // A thief who has any health left has stood his ground.
      report: (win, end) =>
        model.report(win ? params : { ...params, hp: 1n }, win, (won, line) =>
          end(() => {
            // Toast and result window go by the won and the line that the report hands back, not
            // by the win of the replay, and wait until end lets them run.
            TipsManager.toast(line);
            models.CommonBattleResultModel.openCommonBattleResultView(won, opponent?.briefPlayer);
          }),
        ),
    });
  }
}

export class ProxyHomeFarmBattle extends proxyOf({
  view: HomeFarmBattleView,
  controller: HomeFarmBattleController,
  prefab: "uiprefab/HomeFarmBattleView",
  close: "destroyRelease",
  isOutcome: true,
}) {}
