import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { duelScreenFields } from "../../../battle/view/panels/DuelScreen.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { globalParam, models, proxyOf, viewOf } from "../../../game/kit.ts";
import type {
  HomeParkBattleBeginResult,
  HomeParkBattleDoneResult,
  HomeParkBattleParam,
} from "../../../net/messages/index.ts";
import { type HomeBattleOptions, HomeBattleScreen } from "../shared/HomeBattleScreen.ts";

export class HomeParkBattleView extends viewOf("HomeParkBattleView", duelScreenFields) {}

/** The fight for a parked mount's income. */
export class HomeParkBattleController extends HomeBattleScreen {
  /** As at the start, until a fight that is played to its end says otherwise. */
  private defenderHp = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(BattleEvent.PARKPVP_BattleResultEvent, (_event, { VideoResult: result, hp }) => {
      this.defenderHp = BigInt(Math.floor(hp));
      this.final(result);
    });
  }

  setData(begun: HomeParkBattleBeginResult, params: HomeParkBattleParam, options?: HomeBattleOptions): void {
    const {
      battlePlayerResult: opponent,
      canWin: serverWin = false,
      debuffLayer = 0,
      defenceDebuffLayer = 0,
      defenceHp = 0n,
    } = begun;
    const model = models.HomeParkModel;
    this.defenderHp = defenceHp;
    this.run({
      ...options,
      opponent,
      serverWin,
      model,
      timeLimit: globalParam().PVPBATTLETIMELIMIT,
      timerName: "HomeParkBattleView.Timer",
      play: () =>
        BattleManager.instance.PlayParkPvp(debuffLayer, opponent, defenceDebuffLayer, Number(defenceHp), serverWin),
      report: (win, end) => {
        const complete = (answer?: HomeParkBattleDoneResult): void =>
          end(() => model.battleComplete(win, opponent?.briefPlayer, answer));
        model.homeParkBattleDoneReq({ ...params, hp: win ? 0n : this.defenderHp }, complete, complete);
      },
    });
  }
}

export class ProxyHomeParkBattle extends proxyOf({
  view: HomeParkBattleView,
  controller: HomeParkBattleController,
  prefab: "uiprefab/HomeParkBattleView",
  close: "destroyRelease",
  isOutcome: true,
}) {}
