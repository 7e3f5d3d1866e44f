/*
 * Hosts a fight on the older copy screen and passes its events on to a handler chosen by the kind
 * of copy. setData replaces the handler, resets the panels and plays the versus intro or a short
 * wait; begin then starts the fight and brings the panels in. The handler may be undefined, before
 * setData, after closing or for a kind without one, so the calls to it use "?.". Disposing drops
 * the handler and then stops the battle.
 */
import "../../../battle/directors/directorEvents.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { VideoResult } from "../../../battle/manager/battleKinds.ts";
import { WHOLE_PROGRESS } from "../../../battle/maps/copies/copyEvents.ts";
import { slideIn } from "../../../battle/view/panels/slideIn.ts";
import { playVersusIntro } from "../../../battle/view/panels/versus.ts";
import { BattleSkillBoxController } from "../../../battle/view/skillBar/BattleSkillBox.ts";
import { type CopyTagEnum, CopyTypeEnum } from "../../../config/openEnums.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { WaveBoxController, type WaveState } from "../../../game/common/waves/WaveBox.ts";
import { models, proxyOf, texts, UIController } from "../../../game/kit.ts";
import { NetEvent } from "../../../net/connection/NetEvent.ts";
import { forwardFight } from "../screen/CopyFightHandler.ts";
import type { CopyArgs, CopyUIData } from "../screen/CopyUIData.ts";
import { copyKindOf } from "../screen/copyKinds.ts";
import type { BaseCopyBattleHandler } from "./BaseCopyBattleHandler.ts";
import { CopyBattleView } from "./CopyBattleView.ts";
import { ProxyCopyCurrSkill } from "./CopyCurrSkillWindow.ts";
import { legacyHandlerOf } from "./legacyHandlers.ts";

/**
 * The top panel slides by this distance and the bottom one by its negative, so they move in
 * opposite directions.
 */
const SLIDE_DISTANCE = 350;
const WITHOUT_INTRO_SECONDS = 0.1;

/** The older copy screen, whose fights the directors play. It owns its battle: closing it stops that. */
export class CopyBattleController extends UIController<CopyBattleView> {
  /**
   * Also read by CloseIfOf, to tell which kind of fight the screen shows.
   */
  data: CopyUIData | undefined;
  handler: BaseCopyBattleHandler | undefined;
  private waveBox: WaveBoxController | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("skipButton", "onSkipButtonHandler");
    this.tap("winButton", "onWinButtonHandler");
    this.tap("failButton", () => this.handler?.fail());
    this.tap("waveEndButton", () => this.handler?.onWaveIndexEnd(0));
    this.tap("showSkillBtn", () => ProxyCopyCurrSkill.Open((picks) => picks.initData()));
    forwardFight(this);
    // A reconnect to the game server ends the running fight in the same way as the skip button.
    this.hear(NetEvent.GameServerReconnected, this.onSkipButtonHandler);
    this.hear(BattleEvent.COPY_BlackScreen, (_event, fade) => this.handler?.onBlackScreen(fade));
    this.hear(BattleEvent.COPY_BattleStarted, () => this.handler?.onBattleStarted());
    this.hear(BattleEvent.COPY_BattlePaused, () => this.handler?.onBattlePaused());
    this.hear(BattleEvent.COPY_BattleStopped, () => this.handler?.onBattleStopped());
    this.hear(BattleEvent.COPY4_NPC_HpChanged, (_event, health) => this.handler?.onCopy4NpcHpChange(health));
  }

  override OnDispose(): void {
    this.handler?.Dispose();
    // Clearing both fields makes late events and updates run into "?." and do nothing.
    this.handler = this.waveBox = undefined;
    models.CopyBattleModel.Dispose();
    super.OnDispose();
    BattleManager.instance.stop();
  }

  override update(dt: number): void {
    this.handler?.update(dt);
  }

  setData(serverWin: boolean, data: CopyUIData & { readonly showVS?: boolean }, args?: CopyArgs): void {
    const { view } = this;
    const Handler = legacyHandlerOf(data);
    const { skillBar } = copyKindOf(data);
    // The old handler cleans up the shared view before the new one is made; the other way round it
    // could remove what the new one has added.
    this.handler?.Dispose();
    this.data = data;
    this.handler = Handler && new Handler(data, this, serverWin, args);
    // Takes out the bar of the previous fight, so that a kind without a skillBar doesn't keep the
    // old skills.
    this.putChild("skillContent", null);
    this.putChild("skillContent", BattleSkillBoxController, (bar) => {
      if (skillBar) bar.SetData(skillBar, true);
    });
    const buttons = [view.waveEndButton.node, view.showSkillBtn.node];
    const panels = [view.top, view.bottom, view.left, view.Layout, view.heartList, view.TimeLimitProgress.node];
    // Everything starts hidden, because the same view serves different kinds of fight. begin and
    // the handler show again what the current one needs.
    for (const node of [...buttons, ...panels, view.BattleBlackScreen.node]) node.active = false;
    view.desLabel.string = texts.get(data.des);

    const begin = (): void => this.begin(data);
    const hideBanner = (): void => {
      view.VSBackground.active = false;
    };
    // The intro is the default: only an explicit false skips it. The fight begins when the intro
    // calls begin.
    if (data.showVS ?? true) return playVersusIntro(this, data, hideBanner, begin);
    view.BattleBlackScreen.node.active = true;
    // Keeps the waiting start together with its undo, so that a start still pending can be
    // cancelled.
    this.belongings.replace("intro", () => {
      this.scheduleOnce(begin, WITHOUT_INTRO_SECONDS);
      return () => this.unschedule(begin);
    });
  }

  AddWaveBox(): void {
    this.putChild("WaveNode", WaveBoxController, (box) => {
      this.waveBox = box;
    });
  }
  updateWave(state: WaveState): void {
    // A state that arrives before the box is there is dropped.
    this.waveBox?.UpdateWaveState(state);
  }

  onSkipButtonHandler(): void {
    this.handler?.skip();
  }

  onWinButtonHandler(): void {
    // Ends the fight by hand with the result in severWin, counted as full progress.
    this.handler?.final(this.handler.severWin ? VideoResult.Ateam : VideoResult.Bteam, WHOLE_PROGRESS);
  }

  private begin({ name, level, type }: CopyUIData): void {
    const { view, handler } = this;
    // Repeats what setData does without an intro, as the path through the intro has not shown it
    // yet.
    view.BattleBlackScreen.node.active = true;
    handler?.playCopy();
    // playCopy can end the fight or close the screen at once. The handler has then changed, and
    // the panels must not be shown for a fight that is over.
    if (handler !== this.handler) return;
    view.left.active = true;
    slideIn(this, view.top, SLIDE_DISTANCE);
    slideIn(this, view.bottom, -SLIDE_DISTANCE);
    // Only the first "%s" is replaced, so a name without one is shown unchanged.
    view.titleLabel.string = texts.get(name).replace("%s", String(level));
    view.showSkillBtn.node.active = type === CopyTypeEnum.REFIT_FACTORY;
    handler?.updateView();
  }
}

export class ProxyCopyBattle extends proxyOf({
  view: CopyBattleView,
  controller: CopyBattleController,
  prefab: "uiprefab/CopyBattleView",
  isOutcome: true,
}) {
  /** Closes the screen if it shows a fight of one of these kinds. */
  static CloseIfOf(tags: readonly CopyTagEnum[]): void {
    const screen = UIModuleManager.GetCtrl<CopyBattleController>(CopyBattleView.NAME);
    // An open screen that has not received its data yet is left alone.
    if (screen?.data && tags.includes(screen.data.tag)) screen.Close();
  }
}
