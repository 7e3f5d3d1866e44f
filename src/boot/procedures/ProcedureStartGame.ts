import { DataCache } from "../../config/DataCache.ts";
import { globalParam } from "../../config/globalParam.ts";
import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { Sleep } from "../../framework/nodes/ExtraHelper.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { say } from "../../framework/text/say.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { ActivityManager } from "../../game/activities/ActivityManager.ts";
import { FunctionManager } from "../../game/gate/FunctionManager.ts";
import { ProxyMain } from "../../game/main/MainWindow.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import type { PlayerInfoResult, UserInfo } from "../../net/messages/login.ts";
import { gameParts, preloaded } from "../gameParts.ts";
import { fetchWindows, preload } from "../loadAhead.ts";
import { openLoading, ProxyInitLoad } from "../loading/ProxyInitLoad.ts";
import { askForMore, feedModels } from "../playerInfo.ts";
import { knowsVipAndFamily } from "../sdk/roleFacts.ts";
import { ReportKind } from "../sdk/SdkHost.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { ProxyHotUpdate } from "../updates/HotUpdateWindow.ts";
import { ProxyNoticeUnavail } from "../windows/NoticeUnavailWindow.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { LoginRun } from "./LoginRun.ts";
import { ProcedureCheckGame } from "./ProcedureCheckGame.ts";

const PLOT_PLAYED = "OverNewbiePlotBattle";

const REPORT = "LoginReport";
/** Seconds. */
const REPORT_PACE = 0.25;
const LONGEST_WAIT = 5;
/** In milliseconds. */
const LONGEST_LOOK = 2000;
/**
 * Milliseconds for the player's information: at the first try, and at most. A server in a rush may need longer than the first, and
 * would let nobody in if each try ended like that one.
 */
const [FIRST_PATIENCE, LAST_PATIENCE] = [30_000, 120_000];
let longestSilence = FIRST_PATIENCE;

/** Fills the models with the player's state, then builds up the battle and the screens. */
export class ProcedureStartGame extends BaseProcedure<UserInfo> {
  readonly p_name = "[流程9]-ProcedureStartGame";
  protected override readonly dash = " ";
  private party: Promise<unknown> | undefined;
  private patience: ClockTimer | undefined;

  protected async play(user: UserInfo): Promise<void> {
    FunctionManager.instance.Setup();
    ActivityManager.instance.Setup();
    gameParts.EquipHelper?.addPropTipPool();
    await this.wait(openLoading());
    director.building = true;
    const { playerLevel = 0 } = await this.playerInfo(user);
    await this.setUpBattle();
    if (ModelManager.instance.NoticeUnavailModel.notice) {
      // Nobody plays here, and a server that goes off then needs no dialog over its notice.
      GameNetManager.instance.disconnect();
      ProxyNoticeUnavail.Open(null, null, LayerType.System);
      return;
    }
    await this.openScreens();
    await this.startBattle(playerLevel);
    // Whatever ends the game from here on ends the battle, too.
    ModelManager.instance.LoginModel.loadingFinish = true;
    await this.fieldShown();
    ProxyInitLoad.Close(true);
    ProxyHotUpdate.Close(true, true);
    vemo.message.dispatchEvent(GameEvent.LoadFinish);
    SdkManager.instance.requirePrivacyAuthorize();
    this.change(new ProcedureCheckGame());
    void preloadWindows();
  }

  /** Also when the game start fails or the player leaves: what opens next must not wait for a game that never comes. */
  override exit(): void {
    director.building = false;
    this.patience?.cancel();
    super.exit();
  }

  /** The answer is taken at once, before any push that follows it. */
  private playerInfo(user: UserInfo): Promise<PlayerInfoResult> {
    const onSilence = (): void => {
      longestSilence = Math.min(2 * longestSilence, LAST_PATIENCE);
      this.giveUp(say("网络连接超时"));
    };
    this.patience = clock.after(longestSilence, this.ifCurrent(onSilence));
    return new Promise((resolve) => {
      const onOk = this.ifCurrent((info: PlayerInfoResult) => {
        this.patience?.cancel();
        longestSilence = FIRST_PATIENCE;
        // They are large, and would come last if the many small ones of the main screen were asked for before.
        void preload(gameParts.picturesOfPlace?.(info.hookInfoResult?.tollgateId ?? 0) ?? []);
        takePlayerInfo(user, info);
        this.party = preload(gameParts.picturesOfParty?.() ?? []);
        resolve(info);
      });
      ModelManager.instance.LoginModel.onPlayerInfoReq(
        onOk,
        this.ifCurrent(() => this.giveUp()),
      );
    });
  }

  private async setUpBattle(): Promise<void> {
    const { TOTAL_LOAD_PERC } = DataCache;
    showProgress(TOTAL_LOAD_PERC, 900020044);
    await this.wait(gameParts.CameraManager?.instance.SetupAsync());
    const onProgress = (part: number): void => showProgress(TOTAL_LOAD_PERC + (1 - TOTAL_LOAD_PERC) * part, 900020045);
    await this.wait(gameParts.BattleManager?.instance.SetupAsync(onProgress));
    vemo.message.dispatchEvent(GameEvent.LoadingPercUpdate, 0.99);
  }

  private async openScreens(): Promise<void> {
    const { SkillMaskMgr, ProxyBattleCanves, ProxyNavigation, GuideManager } = gameParts;
    await this.wait(SkillMaskMgr?.instance.SetUp());
    vemo.log.logBusiness("初始化主界面");
    if (ProxyBattleCanves) await this.open(ProxyBattleCanves);
    const main = await this.open(ProxyMain);
    if (ProxyNavigation) main._refNavigationController = await this.open(ProxyNavigation);
    GuideManager?.instance.Setup();
  }

  /** A new role first plays through a story, once. */
  private async startBattle(playerLevel: number): Promise<void> {
    const { BattleManager, BattleConst, BBattleMgr } = gameParts;
    const plotWanted = BattleConst?.NEWBIE_PLOTBATTLE_ENABLE && playerLevel <= 1 && !vemo.storage.getBool(PLOT_PLAYED);
    if (BattleManager && plotWanted) {
      // Here the player sees something already.
      director.building = false;
      vemo.message.dispatchEvent(GameEvent.NewbiePlotBattle, true);
      const plot = globalParam().newbiePlottollgateId;
      const onEnd = this.ifCurrent(() => BattleManager.instance.ContinueTollgate_LONG());
      await this.wait(BattleManager.instance.PlayPlotNewAsync(plot, onEnd));
      vemo.storage.setBool(PLOT_PLAYED, true);
    }
    BBattleMgr?.instance.Init();
    vemo.message.dispatchEvent(GameEvent.NewbiePlotBattle, false);
  }

  /**
   * Until then the login's picture would lie behind the main screen, and nobody would stand before it. What doesn't come holds
   * nobody up.
   */
  private async fieldShown(): Promise<void> {
    const maps = gameParts.BMapMgr?.instance;
    // The party's files take longer, and leave the time for drawing.
    const place = maps?.MoveMapHelper.firstPlace.then(() => void director.drawAhead());
    const field = Promise.all([place, maps?.GetHangUpMap()?.firstParty, this.party]);
    await this.wait(Promise.race([field, Sleep(LONGEST_LOOK)]));
    director.building = false;
    await this.wait(director.prepare());
  }
}

/**
 * One by one, beside the running game, until the player leaves it. Nobody waits: a window whose prefab isn't there loads it itself.
 */
async function preloadWindows(): Promise<void> {
  const run = LoginRun.current;
  await fetchWindows();
  output.log("开始加载资源", preloaded);
  let failure: Error | undefined;
  for (const [index, path] of preloaded.entries()) {
    if (run.over) return;
    const error = await preload(path);
    failure ??= error;
    output.log("【加载资源】", `${index + 1}/${preloaded.length}`);
  }
  if (failure) output.log("【加载资源错误】", failure.message);
  else output.log("【加载资源】已完成所有下载");
}

function takePlayerInfo({ serverId = 0, id = 0n }: UserInfo, info: PlayerInfoResult): void {
  // From here on every setting belongs to this role, also those that the models read at once.
  vemo.storage.setUser(`${serverId}_${id}`);
  feedModels(info);
  askForMore();
  reportLogin();
  SdkManager.instance.onShareAppMessage();
}

/** The channel is told when the answers have come that it wants to hear of, and without them if they take too long. */
function reportLogin(): void {
  const { instance: timers } = VTimer;
  let looks = 0;
  timers.SetTimer(
    REPORT,
    () => {
      if (!knowsVipAndFamily() && ++looks * REPORT_PACE < LONGEST_WAIT) return;
      timers.CancelTimer(REPORT);
      SdkManager.instance.onReportRole(ReportKind.login);
    },
    REPORT_PACE,
  );
}

function showProgress(part: number, textId: number): void {
  vemo.message.dispatchEvent(GameEvent.LoadingPercUpdate, part);
  vemo.message.dispatchEvent(GameEvent.LoadingTextUpdate, LocalizationManager.instance.get(textId));
}
