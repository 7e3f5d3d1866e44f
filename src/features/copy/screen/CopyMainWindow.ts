/*
 * Runs the screen over a copy fight. SetData drops the old handler, resets the widgets for the new
 * fight, builds the handler its kind names and plays the intro, and only the intro's end starts
 * the fight. From registration on, battle events and frame updates go to whichever handler is
 * current, or nowhere when the kind has none. The canvases that show the battle come in two sets,
 * one for maps that fill the screen, and are chosen anew whenever the map or the window size may
 * have changed.
 */
import { showBattleOn } from "../../../battle/view/panels/battleCanvas.ts";
import { PassiveSkillItem, PassiveSkillItemController } from "../../../battle/view/panels/PassiveSkillItem.ts";
import { playVersusIntro } from "../../../battle/view/panels/versus.ts";
import { BattleSkillBoxController } from "../../../battle/view/skillBar/BattleSkillBox.ts";
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { BMapMgr } from "../../../battle/world/BMapMgr.ts";
import { MapEnum, MapEvent } from "../../../battle/world/mapKinds.ts";
import { CopyTypeEnum } from "../../../config/openEnums.ts";
import { tween } from "../../../engine/tween/index.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { EventMessage } from "../../../framework/events/GameEvent.ts";
import { WaveBoxController } from "../../../game/common/waves/WaveBox.ts";
import { GameEvent, proxyOf, say, texts, UIController } from "../../../game/kit.ts";
import type { BaseCopyHandler } from "./BaseCopyHandler.ts";
import { forwardFight } from "./CopyFightHandler.ts";
import { CopyMainView } from "./CopyMainView.ts";
import type { CopyArgs, CopyUIData } from "./CopyUIData.ts";
import { copyHandlers, copyKindOf } from "./copyKinds.ts";

const Text = { hint: 900003337, towerHint: 900003338 };
const BOTTOM_HEIGHT = { normal: 606, fullMap: 235 };

/** Lies over the fight of a copy or a boss. It plays the intro, and leaves the rest to the handler of the fight's kind. */
export class CopyMainController extends UIController<CopyMainView> {
  data: CopyUIData | undefined;
  /**
   * Undefined before the first SetData, after disposal, and for a kind that names no handler, such
   * as MAGIC_NET. Every use must allow for that; the forwarded events are then simply dropped.
   */
  handler: BaseCopyHandler | undefined;
  private waveBox: WaveBoxController | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("giveUpBtn", "OnGiveUpBtnHandler");
    this.hear(EventMessage.GAME_RESIZE, this.takeCameras);
    // Only these two kinds of map choose the canvases again once loaded; for the others the choice
    // made in OnStartShow, build or on a resize stands.
    this.hear(MapEvent.OnLoaded, (_event, kind) => {
      if (kind === MapEnum.Thief || kind === MapEnum.Long) this.takeCameras();
    });
    // The box exists only for the refit factory and only once putChild has delivered it. Updates
    // before that are lost, which is why build gives the box its first state from the map.
    this.hear(BattleEvent.QZ_DB_WaveUpdate, (_event, state) => this.waveBox?.UpdateWaveState(state));
    this.hear(BattleEvent.QZ_GuardTeam_WaveUpdate, this.showGuard);
    this.hear(BattleEvent.QZ_GuardTeam_ScoreUpdate, this.showGuard);
    this.hear(GameEvent.CopySelectPassiveSkill, (_event, passiveId) => this.addPassive(passiveId));

    forwardFight(this);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.takeCameras();
    const circle = this.view.TollgateCircleFlag;
    // One full turn per second, repeated for as long as the screen's animation runs.
    const turn = tween(circle).by(1, { angle: -360 });
    this.animate(circle).repeatForever(turn).start();
  }

  override OnDispose(): void {
    this.dropHandler();
    super.OnDispose();
  }

  override update(dt: number): void {
    // The handler gets frames as soon as SetData has made it, so also during the intro, before
    // playCopy.
    this.handler?.update(dt);
  }

  /** May be called again on the open screen, whose fight it then replaces. */
  SetData(verdict: boolean | undefined, data: CopyUIData, args?: CopyArgs): void {
    // Must come before the new fight is set up: Dispose marks the old handler, so a reward that
    // arrives late still shows but can no longer close this screen. It also empties the wave
    // label, which would otherwise wipe the new fight's text.
    this.dropHandler();
    this.data = data;
    this.build(data);
    const name = copyKindOf(data).handler;
    const Handler = name && copyHandlers[name];
    // Built after the widgets are reset, so that nothing the handler sets up is undone by build,
    // and before playIntro, which takes this.handler as the one to start.
    this.handler = Handler && new Handler(data, this, verdict, args);
    this.playIntro(data);
  }

  /** The server isn't told. */
  OnGiveUpBtnHandler(): void {
    // The handler goes first, while it still has its screen and the map of its fight.
    this.handler?.GiveUp();
    BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
    this.Close();
  }

  private dropHandler(): void {
    this.handler?.Dispose();
    // The wave box is forgotten with the handler, so waves of the next fight don't reach a box of
    // the last one.
    this.handler = this.waveBox = undefined;
  }

  private build(data: CopyUIData): void {
    const { view } = this;
    const isFull = BMapMgr.instance.IsFullMap();
    const isRefit = data.type === CopyTypeEnum.REFIT_FACTORY;
    this.takeCameras();
    view.buttomBg.transform!.height = isFull ? BOTTOM_HEIGHT.fullMap : BOTTOM_HEIGHT.normal;
    view.contentNormal.active = !isFull;
    view.NornalDes.active = !isRefit;
    view.Copy5Des.active = isRefit;
    // These start hidden and are turned on by whoever needs them; BaseCopyHandler shows the wave
    // group at its first wave, for example.
    view.TimeLimitProgress.node.active = view.waveGroup.active = view.heartList.active = false;
    view.desLabel.string = texts.get(data.des);
    view.titleLabel.string = texts.get(data.name).replace("%s", String(data.level));
    // Clears the passive skill icons that addPassive collected here during the previous fight.
    this.DisposeCacheChildUIUnder(view.itemContent);
    this.showGuard();

    // A bar is told its kind only once, and the family's lobby hands the screen on to a fight of another.
    const { skillBar } = copyKindOf(data);
    // The screen may have shown the other layout before, so the container not in use is given null
    // and only one holds a skill bar.
    this.putChild(isFull ? "skillContent" : "skillContent2", null);
    this.putChild(isFull ? "skillContent2" : "skillContent", BattleSkillBoxController, (bar) => {
      if (skillBar) bar.SetData(skillBar, true);
    });
    this.putChild("waveBoxParent", isRefit && WaveBoxController, (box) => {
      this.waveBox = box;
      // Without a refit map or its data both waves count as 1, so the box gets cur 1 and max 0.
      // With MaxWave 10 it gets max 9.
      const { CurWave = 1, MaxWave = 1 } = BMapMgr.instance.GetDriendBoneMap()?.DriedBoneData ?? {};
      box.UpdateWaveState({ cur: CurWave, max: MaxWave - 1, isBoss: false, isShow: true });
    });
  }

  private takeCameras(): void {
    const { mapCanvas, soliderCanvas, mapCanvas2, soliderCanvas2 } = this.view;
    const isFull = BMapMgr.instance.IsFullMap();
    mapCanvas.node.active = soliderCanvas.node.active = !isFull;
    mapCanvas2.node.active = soliderCanvas2.node.active = isFull;
    // The battle is drawn on the pair that was just made active, so both choices must follow the
    // same isFull.
    const [mapSp, soliderSp] = isFull ? [mapCanvas2, soliderCanvas2] : [mapCanvas, soliderCanvas];
    showBattleOn({ mapSp, soliderSp });
  }

  private showGuard(): void {
    const { guardGroup, monsterInfo, guardWave } = this.view;
    const maps = BMapMgr.instance;
    // Any map but the guard's gives undefined, which hides the group. That makes the method fit
    // for build as well as for the two guard events.
    const guard = maps.IsMap(MapEnum.GuardTeam) ? maps.GetMap(MapEnum.GuardTeam)?.GuardTeamData : undefined;
    guardGroup.active = guard !== undefined;
    if (!guard) return;
    monsterInfo.string = say("怪物波次：%s/%s", guard.CurWave, guard.MaxWave);
    guardWave.string = `${guard.CurScore}/${guard.TotalScore}`;
  }

  private addPassive(id: number): void {
    // An id of 0 stands for no skill and adds no icon.
    if (!id) return;
    const show = (icon: PassiveSkillItemController): void => icon.onSetData({ id }, null, true);
    this.AddCacheChildUI(PassiveSkillItemController, PassiveSkillItem.NAME, this.view.itemContent, show);
  }

  /** New data or the screen's closing end it, and its fight is then never started. */
  private playIntro({ type, modelId }: CopyUIData): void {
    // The handler is taken now, not when the intro ends, so start can tell whether its fight is
    // still the current one.
    const { view, handler } = this;
    view.BattleBlackScreen.node.active = false;
    view.LongBattleTopNode.active = true;
    view.tipsLabel.string = texts.get(type === CopyTypeEnum.SOULTOWER ? Text.towerHint : Text.hint);
    const start = (): void => {
      handler?.playCopy();
      // playCopy may itself lead to new data or to closing, which replaces this.handler. The old
      // handler must then not draw on the view.
      if (handler === this.handler) handler?.UpdateView();
    };
    const hideBanner = (): void => {
      view.LongBattleTopNode.active = false;
    };
    playVersusIntro(this, { modelId }, hideBanner, start);
  }
}

export class ProxyCopyMain extends proxyOf({
  view: CopyMainView,
  controller: CopyMainController,
  prefab: "uiprefab/copy/CopyMainView",
  isOutcome: true,
}) {}
