/*
 * Keeps what the server has told of retainers, employer, fights and rewards, and sends the
 * requests that change it. Answers are stored before callbacks and events go out, so listeners
 * read the new state; a release or a capture is entered locally without fetching everything again.
 * A fight goes from begin through the replay to report, and the fields set at its beginning are
 * what openChallengeEnd reads at its end. Changes among the retainers also have the rewards
 * fetched anew, and a timer lights the red dot when enough time has gathered.
 */
import { VTimer } from "../../../framework/timers/VTimer.ts";
import type { SupportLink } from "../../../game/common/chatContent.ts";
import {
  BaseModel,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  isDotLit,
  models,
  RedDef,
  registerModel,
  ServerService,
  say,
  setDot,
  TipsManager,
  vemo,
} from "../../../game/kit.ts";
import { servantCommands } from "../../../net/commands/home.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import { RequestLine } from "../../../net/connection/RequestLine.ts";
import type {
  BattlePlayerResult,
  ChatMessageResult,
  HomeSlaveBattleBeginDto,
  HomeSlaveBattleVo,
  HomeSlaveBriefPlayerListDto,
  HomeSlaveDetailDto,
  HomeSlaveDto,
  HomeSlaveRankItemDto,
  HomeSlaveRecordLabelDto,
  HomeSlaveRemarkVo,
  HomeSlaveRewardDto,
  HomeSlaveRewardLabelDto,
  HomeSlaveSearchLabelDto,
  RankingPageParam,
} from "../../../net/messages/index.ts";
import { row } from "../../../net/services/service.ts";
import { arenaParts } from "../../arena/arenaParts.ts";
import { expectFight, showFight } from "../shared/homeFight.ts";

/**
 * Counts from 1 because openChallengeEnd takes a falsy kind for no fight; a member with the value
 * 0 would never be reported.
 */
export enum SlaveBattleType {
  arrest = 1,
  rebel,
}

/**
 * Each number completes a name from CMD_53_1 to CMD_53_15 in AddNetListener, so a further request
 * needs its number here. The const assertion keeps the literal types that the lookup by name
 * needs.
 */
const REQUESTS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15] as const;
const LINK_IS_OVER = 900005909;
const ONLINE_TIMER = "HomeSlaveModel.onlineAccumuTime";
/** In percent, for each retainer. */
const WEAKENING = 10;

const rankPage = row(servantCommands[15]).build;

type Done = () => void;
/** With what the player is told of it. */
type Told = (line: string) => void;
type Begun = (begun: HomeSlaveBattleBeginDto) => void;

/**
 * Kept from the begin answer until the replay is over, when the verdict and the opponent are read
 * from it again.
 */
interface FightRecord {
  readonly battlePlayerResult: BattlePlayerResult | undefined;
  /** The server's verdict. */
  readonly win: boolean;
}

/** Who serves the player and whom he serves, the fights about that, and what the retainers earn. */
export class HomeSlaveModel extends BaseModel {
  /**
   * Undefined until the first answer, which the checks below treat as having no employer and no
   * retainers.
   */
  homeSlaveInfo: HomeSlaveDto | undefined;
  /**
   * The last other player that was looked up; the own details have a field of their own, so
   * looking at somebody else doesn't overwrite them.
   */
  playerDetailInfo: HomeSlaveDetailDto | undefined;
  selfPlayerDetailInfo: HomeSlaveDetailDto | undefined;
  searchLabelInfo: HomeSlaveSearchLabelDto | undefined;
  friendLabelInfo: HomeSlaveBriefPlayerListDto | undefined;
  battleRecordLabelInfo: HomeSlaveRecordLabelDto | undefined;
  rewardLabelInfo: HomeSlaveRewardLabelDto | undefined;
  /**
   * To begin the ranking anew, assign a new array instead of emptying this one: a page still under
   * way is pushed into the array that stood here when it was asked for.
   */
  rankList: HomeSlaveRankItemDto[] = [];
  /** The main window opens on the retainer that it showed last. */
  curSelectSlaveIndex = 0;
  /**
   * One hour in milliseconds, compared with the gathered time of both the online and the offline
   * reward.
   */
  readonly rewardRedDotTime = 3_600_000;

  isChatHelpBattle = false;
  curSlaveBattleType: SlaveBattleType | undefined;
  homeSlaveBattleBeginDto: FightRecord | undefined;
  /** Whom the fight is about; the opponent may be that player's employer. */
  targetPlayerId: bigint | undefined;
  /**
   * Shared by the reports of both kinds of fight, captures and escapes alike.
   */
  private readonly reports = new RequestLine(ProtoCmdData.CMD_53_10);
  private readonly endedServices = new Set<string>();

  override AddMessageListener(): void {
    this.catchUpBy(() => {
      // Only what has been loaded before is fetched again.
      if (this.rewardLabelInfo) this.rewardLabelReq();
      if (this.homeSlaveInfo) this.homeSlaveInfoReq();
    });
    // The first retainer begins the earning, and the last one ends it.
    this.RegisterMessageListener(GameEvent.HomeSlaveUpdateSlaveInfo, () => this.followRewards());
  }

  override AddNetListener(): void {
    for (const sub of REQUESTS) this.RegisterNetListener<unknown>(ProtoCmdData[`CMD_53_${sub}`]);
  }

  isHomeSlaveOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.HOME_SLAVE);
  }

  // Employer and retainers

  getMySlavesCount(): number {
    return this.homeSlaveInfo?.slaves?.length ?? 0;
  }
  checkIsMyMaster(playerId: bigint | undefined): boolean {
    // The test of playerId comes first because an absent employer can be undefined or 0n, and an
    // equally empty id would otherwise match it.
    return !!playerId && this.homeSlaveInfo?.masterId === playerId;
  }
  checkIsMySlave(playerId: bigint | undefined): boolean {
    return this.homeSlaveInfo?.slaves?.some((slave) => slave.playerId === playerId) ?? false;
  }
  detailOf(isOwn: boolean): HomeSlaveDetailDto | undefined {
    return isOwn ? this.selfPlayerDetailInfo : this.playerDetailInfo;
  }
  getPlayerDetailDebuff(isOwn: boolean): number {
    // Three retainers give 30. Details that aren't loaded yet give 0.
    return WEAKENING * (this.detailOf(isOwn)?.slave?.players?.length ?? 0);
  }

  /**
   * While the feature is closed nothing is sent and done is never called, so a caller must not
   * depend on it.
   */
  homeSlaveInfoReq(done?: Done): void {
    if (!this.isHomeSlaveOpen()) return;
    ProtoService.C2S_53_1((info) => {
      this.homeSlaveInfo = info;
      vemo.message.dispatchEvent(GameEvent.HomeSlaveInfoReqBack);
      done?.();
    });
  }

  getOtherPlayerDetailReq(playerId: bigint, done: Done): void {
    ProtoService.C2S_53_2({ value: playerId }, (detail) => {
      if (playerId === models.LoginModel.id) this.selfPlayerDetailInfo = detail;
      else this.playerDetailInfo = detail;
      done();
    });
  }

  changeRemarkReq(change: Required<HomeSlaveRemarkVo>, done: Done): void {
    ProtoService.C2S_53_14(change, () => {
      const slave = this.homeSlaveInfo?.slaves?.find(({ playerId }) => playerId === change.playerId);
      // Changed in place and without an event, so it is up to done to redraw.
      if (slave) slave.remark = change.remark;
      done();
    });
  }

  releaseReq(playerId: bigint, done: Done): void {
    ProtoService.C2S_53_11({ value: playerId }, () => {
      // Both stored lists must lose the retainer before the event goes out, or its listeners would
      // still find him there. The same event has the rewards fetched again.
      this.updateReleaseInfo(playerId);
      this.updateSelfPlayerDetailReleaseInfo(playerId);
      vemo.message.dispatchEvent(GameEvent.HomeSlaveUpdateSlaveInfo);
      done();
    });
  }

  /** A retainer's time is up. The server is asked once, whichever rows count down to it, and not for one who has left. */
  serviceEnded(playerId: bigint | undefined, deadline: number): void {
    // The deadline is part of the key, so a player who serves again with another deadline is asked
    // about once more.
    const key = `${playerId} ${deadline}`;
    const isListed = this.selfPlayerDetailInfo?.slave?.players?.some(({ briefPlayer }) => briefPlayer?.id === playerId);
    if (!isListed || this.endedServices.has(key)) return;
    // Noted before the request leaves, so that other rows reaching zero in the meantime don't ask
    // again.
    this.endedServices.add(key);
    this.homeSlaveInfoReq();
    vemo.message.dispatchEvent(GameEvent.HomeSlaveUpdateSlaveInfo);
  }

  private updateReleaseInfo(playerId: bigint): void {
    const { slaves = [], releases = [] } = this.homeSlaveInfo ?? {};
    // Builds a new object, which also works when no info has been loaded, and notes the release
    // with the server's time.
    this.homeSlaveInfo = {
      ...this.homeSlaveInfo,
      slaves: slaves.filter((slave) => slave.playerId !== playerId),
      releases: [...releases, { playerId, releaseTime: serverTime() }],
    };
  }

  private updateSelfPlayerDetailReleaseInfo(playerId: bigint): void {
    const list = this.selfPlayerDetailInfo?.slave;
    if (list?.players) list.players = list.players.filter(({ briefPlayer }) => briefPlayer?.id !== playerId);
  }

  // Lists

  searchLabelReq(done: Done): void {
    ProtoService.C2S_53_3((lists) => {
      this.searchLabelInfo = lists;
      done();
    });
  }

  refreshOtherReq(done: Done): void {
    ProtoService.C2S_53_4((other) => {
      // The answer holds only the newly drawn players, so the other lists are carried over and the
      // time of the draw is set here.
      this.searchLabelInfo = { ...this.searchLabelInfo, other, refreshTime: serverTime() };
      done();
    });
  }

  friendLabelReq(done: Done): void {
    ProtoService.C2S_53_5((friends) => {
      this.friendLabelInfo = friends;
      done();
    });
  }

  recordLabelReq(done: Done): void {
    ProtoService.C2S_53_6((records) => {
      this.battleRecordLabelInfo = records;
      done();
    });
  }

  /** The page joins the list that it was asked for, not one begun since. Answers whether the request has left. */
  rankLabelReq(page: RankingPageParam, done: Done, failed?: Done): boolean {
    // Taken before the request, because rankList may be another array by the time of the answer.
    const list = this.rankList;
    return ServerService.reqUnique(
      rankPage(page),
      ({ rankingList = [] }) => {
        list.push(...rankingList);
        done();
      },
      failed,
    );
  }

  // Rewards

  rewardLabelReq(done?: Done): void {
    if (!this.isHomeSlaveOpen()) return;
    ProtoService.C2S_53_7((rewards) => {
      this.rewardLabelInfo = rewards;
      this.checkHomeSlaveRewardRed();
      // The timer starts with the first answer; later answers find it running and don't start a
      // second one.
      if (!VTimer.instance.HasTimer(ONLINE_TIMER))
        VTimer.instance.SetTimer(ONLINE_TIMER, () => this.updateOnlineAccumuTime());
      done?.();
    });
  }

  /** The same where nobody has tapped for it: a busy sign would keep touches away. */
  followRewards(done?: Done): void {
    this.askSoon("Rewards", () => this.rewardLabelReq(done), 0);
  }

  receiveRewardReq(isOnline: boolean, done: Done): void {
    ProtoService.C2S_53_8({ value: isOnline }, (reward) => {
      // The answer replaces the reward just collected and leaves the other one alone. The check
      // after it puts the dot out if the new time is under the hour.
      this.rewardLabelInfo = { ...this.rewardLabelInfo, [isOnline ? "onlineReward" : "offlineReward"]: reward };
      this.checkHomeSlaveRewardRed();
      done();
    });
  }

  rewardOf(isOnline: boolean): HomeSlaveRewardDto | undefined {
    return isOnline ? this.rewardLabelInfo?.onlineReward : this.rewardLabelInfo?.offlineReward;
  }

  /** In milliseconds, without the cap. */
  getOnlineAccumuTime(): number {
    const reward = this.rewardOf(true);
    // Time since openTime plus what was gathered before: opened 10 minutes ago with a statMill of
    // 3,000,000, it gives 3,600,000, just enough for the dot.
    return reward ? DateHelper.getTime() - Number(reward.openTime ?? 0n) + Number(reward.statMill ?? 0n) : 0;
  }
  getOfflineAccumuTime(): number {
    // This one doesn't grow with the clock; it stays as the server last gave it.
    return Number(this.rewardOf(false)?.statMill ?? 0n);
  }

  checkHomeSlaveRewardRed(): void {
    // Sets the dot either way, so the same call lights it and puts it out. Exactly one hour
    // already lights it.
    const light = (key: string, time: number): void => setDot(key, time >= this.rewardRedDotTime);
    light(RedDef.Home_Slave_Reward_OnlineTab_ReceiveBtn, this.getOnlineAccumuTime());
    light(RedDef.Home_Slave_Reward_OfflineTab_ReceiveBtn, this.getOfflineAccumuTime());
  }

  private updateOnlineAccumuTime(): void {
    const isLit = isDotLit(RedDef.Home_Slave_Reward_OnlineTab_ReceiveBtn);
    // Run by the timer, it only ever has to light the dot. Once that is lit, the full check is
    // spared until a reward is received or loaded.
    if (!isLit && this.getOnlineAccumuTime() >= this.rewardRedDotTime) this.checkHomeSlaveRewardRed();
  }

  // Fights

  arrestBeginReq(playerId: bigint, onBegun: Begun): void {
    this.begin(SlaveBattleType.arrest, playerId, onBegun);
  }

  /** With the own id the player runs away, with another's he frees that retainer. */
  rebelBeginReq(playerId: bigint, onBegun: Begun): void {
    this.begin(SlaveBattleType.rebel, playerId, onBegun);
  }

  private begin(kind: SlaveBattleType, playerId: bigint, onBegun: Begun): void {
    // expectFight clears the older video at once, before the request below, and drops the answer
    // if the player has gone on to something else.
    const begin = expectFight<HomeSlaveBattleBeginDto>((begun) => {
      // The target and the cleared flag must be in place before the replay is dispatched, and
      // onBegun comes last so that it can still change them.
      this.targetPlayerId = playerId;
      this.isChatHelpBattle = false;
      this.PlayChallengePVP({ battlePlayerResult: begun.player, win: begun.canWin ?? false }, kind);
      onBegun(begun);
    });
    // The kind picks the begin command. A refusal may mean that the stored employer is out of
    // date, so the info is fetched again.
    ProtoService[kind === SlaveBattleType.arrest ? "C2S_53_9" : "C2S_53_12"]({ value: playerId }, begin, () =>
      this.askWhoServes(),
    );
  }

  /** The employer may be another by now, or none, as the server has decided or others have done meanwhile. */
  private askWhoServes(): void {
    this.askSoon("Fight", () => this.homeSlaveInfoReq());
  }

  PlayChallengePVP(fight: FightRecord, kind: SlaveBattleType): void {
    // Stored before showFight dispatches the challenge, since openChallengeEnd has nothing else to
    // tell which fight was played.
    this.homeSlaveBattleBeginDto = fight;
    this.curSlaveBattleType = kind;
    showFight(GameEvent.HomeSlaveChallenge, fight.battlePlayerResult, fight.win);
  }

  /** The replay is over. It counts as won only when the server said so too, and has accepted the report. */
  openChallengeEnd(replayWon: boolean): void {
    const { homeSlaveBattleBeginDto: fight, curSlaveBattleType: kind, targetPlayerId: playerId } = this;
    // Without a begun fight there is nothing to report, and neither a result nor a closing
    // follows.
    if (!fight || !kind || !playerId) return;
    this.report(kind, { playerId, win: fight.win && replayWon }, (win) => {
      this.battleComplete(win);
      arenaParts.closeArenaBattle?.();
    });
  }

  /** Sends the done request of that kind of fight. A refused one ends as a defeat. */
  report(kind: SlaveBattleType, outcome: Required<HomeSlaveBattleVo>, then: (win: boolean) => void): void {
    const isArrest = kind === SlaveBattleType.arrest;
    // The toast is only scheduled here, so then can open the result before the line appears.
    const end = (won: boolean, line?: string): void => {
      if (line) toastSoon(line);
      then(won);
    };
    this.reports.order<string>(
      (...callbacks) => this[isArrest ? "arrestDoneReq" : "rebelDoneReq"](outcome, ...callbacks),
      (line) => {
        // A win with a line has been dealt with by the done request itself. After a defeat, or
        // without a line, the stored info may be stale and is fetched.
        if (!line || !outcome.win) this.askWhoServes();
        end(outcome.win, line);
      },
      () => {
        this.askWhoServes();
        // Passes false even when outcome.win was true. Only a capture gets a line here; a refused
        // escape ends without one.
        end(false, isArrest ? say("抓捕失败") : undefined);
      },
    );
  }

  arrestDoneReq(outcome: HomeSlaveBattleVo, done: Told, failed: Done): void {
    ProtoService.C2S_53_10(
      outcome,
      (slave) => {
        // An answer without a player id adds nobody. Otherwise the new retainer goes to the front
        // of the list before the event tells of him.
        if (slave.playerId) {
          this.homeSlaveInfo = { ...this.homeSlaveInfo, slaves: [slave, ...(this.homeSlaveInfo?.slaves ?? [])] };
          vemo.message.dispatchEvent(GameEvent.HomeSlaveUpdateSlaveInfo);
        }
        done(outcome.win ? say("抓捕成功") : say("抓捕失败"));
      },
      failed,
    );
  }

  rebelDoneReq(outcome: HomeSlaveBattleVo, done: Told, failed: Done): void {
    const { playerId, win } = outcome;
    ProtoService.C2S_53_13(
      outcome,
      () => {
        // The own id means that the player himself ran away, and only then does a win change his
        // employer. Freeing somebody else touches nothing in the stored info.
        const isOwn = playerId === models.LoginModel.id;
        if (isOwn && win) {
          // 0n stands for no employer, and checkIsMyMaster never matches it.
          this.homeSlaveInfo = { ...this.homeSlaveInfo, masterId: 0n };
          vemo.message.dispatchEvent(GameEvent.HomeSlaveUpdateEmployerInfo);
        }
        if (isOwn) done(win ? say("叛逃成功") : say("叛逃失败"));
        else done(win ? say("战斗胜利，成功助其脱离魔爪") : say("战斗失败，无法助其脱离魔爪"));
      },
      failed,
    );
  }

  /**
   * For the replayed fight only; the battle window opens its result view itself. The flag is
   * cleared last, so it still holds while the view is being opened.
   */
  private battleComplete(win: boolean): void {
    const opponent = this.homeSlaveBattleBeginDto?.battlePlayerResult?.briefPlayer;
    models.CommonBattleResultModel.openCommonBattleResultView(win, opponent);
    this.isChatHelpBattle = false;
  }

  clickFromChatLink(message: ChatMessageResult, link: SupportLink): void {
    const senderId = message.sender?.id;
    // A tap on the player's own call for help, or on a message without a sender, does nothing.
    if (!senderId || senderId === models.LoginModel.id) return;
    if (!models.ChatModel.ChatData.chatSupportInfoDic.has(link.id)) return TipsManager.toastText(LINK_IS_OVER);
    // begin clears the flag just before it calls back, so it has to be set here and not ahead of
    // the request. It then marks only fights begun from a chat link.
    this.rebelBeginReq(senderId, () => (this.isChatHelpBattle = true));
  }
}

/**
 * BigInt throws on a fraction, so the time is rounded down first.
 */
const serverTime = (): bigint => BigInt(Math.floor(DateHelper.getTime()));

/** The result window comes first. */
const toastSoon = (line: string): void =>
  void VTimer.instance.SetCd("HomeSlaveModel.outcome", 1, null, () => TipsManager.toast(line));

registerModel(HomeSlaveModel);

/**
 * This adds only the type; the call above registers the class itself, and models.HomeSlaveModel
 * needs both.
 */
declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    HomeSlaveModel: HomeSlaveModel;
  }
}
