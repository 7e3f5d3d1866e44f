/*
 * Shows the screen that lies over a plot battle and turns battle events into titles, counters,
 * warnings and fades. In the other direction a tap on the canvas becomes an attack event, and the
 * skip button leads to a question. The screen doesn't end the battle itself: a confirmed skip
 * calls the function its opener passed to `ProxyPlotBattle.Open`. The proxy at the end ties view,
 * controller and prefab together and hands the skip settings over before the opener gets the
 * screen.
 */
import { WarnType } from "../../../config/openEnums.ts";
import { Animation } from "../../../engine/animation/Animation.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { Label } from "../../../engine/text/Label.ts";
import { RichText } from "../../../engine/text/RichText.ts";
import { stopAllByTarget } from "../../../engine/tween/index.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { ProxyTips } from "../../../framework/dialogs/Tips.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { say } from "../../../framework/text/say.ts";
import { vemo } from "../../../framework/vemo.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { PassingEffects } from "../../../game/common/PassingEffects.ts";
import { boldOutlined, showWaveTip, waveWords } from "../../../game/common/waves/waveTip.ts";
import { GuideManager } from "../../../game/guide/GuideManager.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { slideIn } from "../../view/panels/slideIn.ts";
import { BattleSkillBoxController } from "../../view/skillBar/BattleSkillBox.ts";
import type { Fade } from "../directorEvents.ts";

/**
 * Only types: it gives the fade event its payload, so that the handler below receives a checked
 * `Fade`.
 */
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.Plot_BlackScreen]: Fade;
  }
}

export class PlotBattleView extends viewOf("PlotBattleView", {
  LongBattleCanvas: Sprite,
  CanvasBtn: Button,
  bottom: Node,
  skillContent: Node,
  top: Node,
  SkipBtn: Button,
  SkipLabel: Label,
  topEffect: Node,
  BossComingRoll: Sprite,
  GroupBg: Node,
  GroupText: RichText,
  WaveBg: Node,
  WaveText: RichText,
  TitleNameBg: Node,
  TitleNameText: RichText,
  NewbieFont: Node,
  LRTipsPos: Node,
  BattleBlackScreen: UIOpacity,
}) {}

/** The one title that has a picture. It goes by the text, so only in Chinese. */
const PICTURED_TITLE = "绿猪王入侵";
const DISPLAY_SECONDS = 0.1;
const SLIDE_DISTANCE = 140;
/**
 * The band's `time` runs from 0 to -20: 2 seconds at a rate of -10, updated in steps of 0.01.
 */
const BAND = { countdown: "PlotConBossCommingDelayCloseCd", seconds: 2, step: 0.01, rate: -10 };

/**
 * A kind without an entry is logged as an error by `OnMonsterWarnHandler` and shows nothing.
 */
const warnings: Partial<Record<WarnType, { readonly path: string; readonly seconds: number }>> = {
  [WarnType.BOSS]: { path: "effect/c_eff_boss_comingtext", seconds: 2.2 },
  [WarnType.MORE]: { path: "effect/c_eff_gaosu_comingtext", seconds: 2.1 },
};

type Count = readonly [number, number];
const counted = ([nth, all]: Count): string => boldOutlined(`${nth}/${all}`, 2);
/**
 * Of two waves, `[1, 2]` gets a tip and `[2, 2]` doesn't, as the last one goes without; `[0, 2]`
 * means that none has begun.
 */
const deservesTip = ([nth, all]: Count): boolean => nth > 0 && nth !== all;

/** Shows a plot battle. Its opener plays and stops that, and says what skipping does. */
export class PlotBattleController extends UIController<PlotBattleView> {
  private _skipCallback: (() => void) | undefined;
  private isAsking = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { GroupBg, WaveBg, SkipBtn } = this.view;
    // Hidden until `setdata` allows it and its delay has passed.
    SkipBtn.node.active = false;
    this.tap("SkipBtn", () => this.askToSkip());
    this.tap("CanvasBtn", () => vemo.message.dispatchEvent(BattleEvent.HandCommonAtkEvent));
    this.hear(BattleEvent.Plot_BlackScreen, (_event, fade) => this.fade(fade));
    this.hear(BattleEvent.Plot_TitleTextEvent, (_event, title) => this.showTitle(title));
    this.hear(BattleEvent.Plot_MonsterGroupWarnEvent, (_event, kind) => this.OnMonsterWarnHandler(kind));
    this.hear(BattleEvent.Plot_GoupPercEvent, (_event, groups) => this.countGroups(groups));
    this.hear(BattleEvent.Plot_WavePercEvent, (_event, waves) => this.countWaves(waves));
    // Besides hiding the counter, this decides whether `countGroups` shows a tip.
    this.hear(BattleEvent.Plot_Display_GoupPercEvent, (_event, shown) => (GroupBg.active = shown));
    this.hear(BattleEvent.Plot_Display_WavePercEvent, (_event, shown) => (WaveBg.active = shown));
    this.putChild("skillContent", BattleSkillBoxController, (bar) => bar.SetData(battleType.Plot, false));
  }

  override OnDispose(): void {
    super.OnDispose();
    // The question is a dialog of its own and would outlive this screen. The flag keeps the screen
    // from closing tips that it didn't open.
    if (this.isAsking) ProxyTips.Close();
    GuideManager.instance.onCloseDialogue();
    GuideManager.instance.onCloseGuide();
    vemo.message.dispatchEvent(GameEvent.NewbiePlotBattle, false);
  }

  setdata(onSkip: (() => void) | undefined, showSkip: boolean, skipDelay: number): void {
    this._skipCallback = onSkip;
    // The callback is stored even when the button stays hidden.
    if (!showSkip) return;
    // A negative delay counts as 0, so -3 shows the button without a wait.
    this.SetCd("PLOT_DELAY_SHOWSKIP", Math.max(0, skipDelay), undefined, () => {
      this.view.SkipBtn.node.active = true;
    });
  }

  display(): void {
    const show = (): void => vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, this.view.LongBattleCanvas);
    this.scheduleOnce(show, DISPLAY_SECONDS);
  }

  showViewTween(): void {
    // The opposite signs let the two bars come in from opposite sides.
    slideIn(this, this.view.bottom, -SLIDE_DISTANCE);
    slideIn(this, this.view.top, SLIDE_DISTANCE);
  }

  private fade([covers, seconds]: Fade): void {
    const { BattleBlackScreen } = this.view;
    // A fade may arrive while another runs; without this stop both would pull at the same opacity.
    // The new one starts from the opacity reached so far, so turning back at 100 doesn't jump to
    // 255 first.
    stopAllByTarget(BattleBlackScreen);
    this.animate(BattleBlackScreen)
      .to(seconds, { opacity: covers ? 255 : 0 })
      .start();
  }

  private showTitle(title: string): void {
    const { TitleNameBg, TitleNameText, NewbieFont } = this.view;
    // An empty title hides the band. A pictured one keeps it, but empties the text so that the
    // words don't appear twice.
    TitleNameBg.active = title !== "";
    NewbieFont.active = title === PICTURED_TITLE;
    TitleNameText.string = NewbieFont.active ? "" : boldOutlined(title, 3);
  }

  private countGroups(groups: Count): void {
    const { GroupBg, GroupText, LRTipsPos } = this.view;
    GroupText.string = counted(groups);
    // The text is updated even while the counter is hidden, and is right when it appears; only the
    // tip depends on its being shown.
    if (GroupBg.active && deservesTip(groups))
      showWaveTip(PassingEffects.of(this), LRTipsPos, boldOutlined(say("第%s波", groups[0]), 3));
  }

  private countWaves(waves: Count): void {
    const { WaveText, LRTipsPos } = this.view;
    WaveText.string = counted(waves);
    // Waves get their tip whether or not `WaveBg` is shown, unlike the groups.
    if (deservesTip(waves)) showWaveTip(PassingEffects.of(this), LRTipsPos, waveWords(waves[0]));
  }

  private OnMonsterWarnHandler(kind: WarnType): void {
    const warning = warnings[kind];
    if (!warning) return Logger.logBattleError(`OnMonsterWarnHandler error type ${kind}`);
    const play = (words: Node): void => words.getComponent(Animation)?.play("animation");
    PassingEffects.of(this).show(warning.path, warning.seconds, play, this.view.topEffect);
    // The other kind of warning has only its text effect.
    if (kind === WarnType.BOSS) this.rollBand();
  }

  private rollBand(): void {
    const band = this.view.BossComingRoll;
    // Gets the seconds left, not those gone: with 1.5 left, 0.5 have passed and `time` is -5.
    const roll = (remaining: number): void => {
      band.time = BAND.rate * (BAND.seconds - remaining);
    };
    band.node.active = true;
    this.SetCd(BAND.countdown, BAND.seconds, roll, () => (band.node.active = false), BAND.step);
  }

  private askToSkip(): void {
    // `_skipCallback` is read when the player confirms, not when the question is built. `ifOpen`
    // ties the answer to this screen's being open.
    const question = {
      titleText: say("提示"),
      contentText: say("是否跳过剧情?"),
      sureBtnText: say("确定"),
      cancelBtnText: say("取消"),
      backgroundClose: false,
      sureCallBack: this.ifOpen(() => this._skipCallback?.()),
      // Nothing to undo: the battle isn't paused for the question, and the flag is reset by the
      // callback given to `Open`.
      cancelCallBack: () => {},
    };
    // Set before the dialog is requested, so that a screen disposed from now on closes it.
    this.isAsking = true;
    ProxyTips.Open(
      (tips) => tips.onSetData(question),
      () => (this.isAsking = false),
      LayerType.System,
    );
  }
}

class PlotBattleProxy extends proxyOf({
  view: PlotBattleView,
  controller: PlotBattleController,
  prefab: "uiprefab/PlotBattleView",
}) {}

/**
 * All optional, so an opener that needs none of them can leave the whole object out.
 */
interface Opening {
  readonly onOpened?: (screen: PlotBattleController) => void;
  readonly onClosed?: () => void;
  readonly layer?: LayerType;
}

/**
 * `Open` takes care of `setdata`; `OpenAsync` is the plain proxy's method, and there the call is
 * left to the caller.
 */
export const ProxyPlotBattle = {
  Open(onSkip: (() => void) | undefined, showSkip: boolean, skipDelay: number, opening: Opening = {}): void {
    const onOpened = (screen: PlotBattleController): void => {
      // Comes first, so the opener's own callback finds the skip settings in place.
      screen.setdata(onSkip, showSkip, skipDelay);
      opening.onOpened?.(screen);
    };
    PlotBattleProxy.Open(onOpened, opening.onClosed, opening.layer);
  },
  OpenAsync: PlotBattleProxy.OpenAsync.bind(PlotBattleProxy),
  Close: (): void => PlotBattleProxy.Close(),
  IsOpened: (): boolean => PlotBattleProxy.IsOpened(),
};
