/*
 * Runs one duel from intro to ending. setData builds the handler for the fight's type, sets the
 * time limit and plays the intro, then countIn shows the 3-2-1, after which the skip wait starts
 * and the handler's updateView runs. The result event and a tap on skip both go to the current
 * handler, which picks the ending and closes the screen through its reference to this controller.
 */
import type { TestDuel } from "../../../battle/manager/BattleEntries.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { countDown } from "../../../battle/view/panels/countDown.ts";
import { BARS, DuelScreen, duelScreenFields } from "../../../battle/view/panels/DuelScreen.ts";
import type { PvPBattleTypeEnum } from "../../../config/openEnums.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { globalParam, Node, proxyOf, vemo, viewOf } from "../../../game/kit.ts";
import { type BasePVPBattleHandler, pvpHandlers } from "./pvpHandlers.ts";

export interface ArenaBattleData extends TestDuel {
  readonly type: PvPBattleTypeEnum;
}

export class ArenaBattleView extends viewOf("ArenaBattleView", { ...duelScreenFields, preBattle321: Node }) {}

/** The older screen of a fight between players: a director fights it out, and a handler gives it the ending of its kind. */
export class ArenaBattleController extends DuelScreen {
  declare view: ArenaBattleView;
  private handler: BasePVPBattleHandler | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("skipButton", () => {
      BattleManager.instance.stop();
      this.handler?.pass();
    });
    this.hear(BattleEvent.PVP_BattleResultEvent, (_event, result) => this.handler?.onPVP_BattleResultEvent(result));
  }

  override OnDispose(): void {
    this.handler?.OnDispose();
    this.handler = undefined;
    super.OnDispose();
  }

  setData(data: ArenaBattleData): void {
    // A screen that is given a second fight first retires the old handler and drops callbacks
    // still scheduled for it, such as a pending 3-2-1 or pop-up, so neither can act on the new
    // fight.
    this.handler?.OnDispose();
    this.unscheduleAllCallbacks();
    const handler = new pvpHandlers[data.type](data, this);
    this.handler = handler;
    this.prepare(globalParam().PVPBATTLETIMELIMIT);
    this.playIntro(data.battlePlayer, data.playCallback, () => this.countIn());
  }

  private countIn(): void {
    // The sound and the 3-2-1 are held back for BARS.seconds after the intro has finished.
    this.scheduleOnce(() => {
      vemo.audio.playOneShoot("audio/sound/sound_fight");
      countDown(this, this.view.preBattle321, () => {
        this.startSkipWait("ArenaBattleView.Timer");
        this.handler?.updateView();
      });
    }, BARS.seconds);
  }
}

export class ProxyArenaBattle extends proxyOf({
  view: ArenaBattleView,
  controller: ArenaBattleController,
  prefab: "uiprefab/ArenaBattleView",
  close: "destroyRelease",
  isOutcome: true,
}) {}
