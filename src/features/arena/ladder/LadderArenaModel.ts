/*
 * Sends the ladder's requests, stores the answers in `ladderArenaData` and then raises events for
 * the windows. An info answer leads on to the opponents' request when they were asked for or when
 * the phase has changed. Every fight goes through `challenge`, which plays the result, or shows
 * the end from the log if the answer was lost, and then requests the info again. Callbacks run
 * after the data has been stored, so they can read it.
 */
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import {
  BaseModel,
  FunctionOpenEnum,
  GameEvent,
  globalParam,
  models,
  registerModel,
  TipsManager,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import { RequestLine, type Start } from "../../../net/connection/RequestLine.ts";
import type {
  LadderArenaChallengeResult,
  LadderArenaMatchInfoResult,
  LadderArenaRecordInfo,
  LadderArenaRecordInfoResult,
} from "../../../net/messages/arena.ts";
import { openChallengeEnd } from "../results/ChallengeResultWindow.ts";
import { LadderArenaData, LadderSeasonType } from "./LadderArenaData.ts";

const TICKETS_BOUGHT = 900006323;

type Done = (() => void) | undefined;
type Request<Answer> = (onOk: (answer: Answer) => void) => void;

/** The ladder's requests. Its limits are the server's to check; while it is closed, nothing is sent and nobody is called back. */
export class LadderArenaModel extends BaseModel {
  readonly ladderArenaData = new LadderArenaData();
  /**
   * The four ways to start a fight share this one line.
   */
  private readonly starts = new RequestLine(ProtoCmdData.CMD_39_2);

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.LADDER_ARENA) this.C2SLadderArenaInfo();
    });
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, (_event, change) => {
      // Other items do not touch the dots; only the ticket's count feeds one of them.
      if (change?.newData?.has(globalParam().ladderArenaChallengeItem)) this.ladderArenaData.CheckRed();
    });
    this.catchUpBy(() => {
      // Requests again only what had been loaded before: purchases and opponents that nobody has
      // looked at yet stay unrequested.
      if (this.ladderArenaData.buyInfoResult) this.C2SLadderArenaBuyInfo();
      this.C2SLadderArenaInfo(undefined, this.ladderArenaData.matchInfoReslut !== undefined);
    });
  }

  override AddNetListener(): void {
    // These are registered without a handler, since their answers go to the callback of the
    // request. Commands 9 and 10 come unasked and have handlers of their own.
    for (const request of [1, 2, 3, 4, 5, 6, 7, 11, 12, 13, 14, 15] as const) {
      this.RegisterNetListener<unknown>(ProtoCmdData[`CMD_39_${request}`]);
    }
    this.RegisterNetListener(ProtoCmdData.CMD_39_9, this.S2CLadderArenaQualifyingOpen);
    this.RegisterNetListener(ProtoCmdData.CMD_39_10, this.S2CLadderArenaQualifyingClose);
  }

  IsOpen(): boolean {
    return this.ladderArenaData.IsOpen();
  }

  // The season

  /** With `withMatch`, `onDone` waits for the opponents of the phase, if it has any. */
  C2SLadderArenaInfo(onDone?: Done, withMatch = false): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_39_1((info) => {
      const data = this.ladderArenaData;
      // Has to be read before `UpdateInfo` replaces the info. It is undefined for the first
      // answer, which therefore never counts as a new phase.
      const before = data.infoResult && data.seasonType;
      data.UpdateInfo(info);
      // When a season's end and the next one's beginning are told at once, only the first request gets through.
      const isNewPhase = before !== undefined && before !== data.seasonType;
      // SEASON_OFF has no opponents, so `onDone` is called at once, as it is when they are not
      // wanted.
      const phase = (withMatch || isNewPhase) && data.seasonType;
      if (phase === LadderSeasonType.SEASON_CLASSIFICATION) this.C2SLadderArenaDecideMatch(onDone);
      else if (phase === LadderSeasonType.SEASON_QUALIFYING) this.C2SLadderArenaMatch(onDone);
      else onDone?.();
      // Does not wait for the opponents; their answer raises LadderArenaMatchChange later.
      vemo.message.dispatchEvent(GameEvent.LadderArenaInfoChange);
    });
  }

  C2SLadderArenaRegister(onDone?: Done): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_39_4(() => {
      const info = this.ladderArenaData.infoResult;
      // Not `enrolled`: the season that is running goes on without him.
      if (info) info.nextEnrolled = true;
      onDone?.();
    });
  }

  S2CLadderArenaQualifyingOpen(): void {
    // The ranked season has opponents, so they are requested along with the info.
    this.C2SLadderArenaInfo(undefined, true);
  }
  S2CLadderArenaQualifyingClose(): void {
    this.C2SLadderArenaInfo();
  }

  // Opponents and fights

  C2SLadderArenaMatch(onDone?: Done): void {
    this.match(ProtoService.C2S_39_3, onDone);
  }
  C2SLadderArenaDecideMatch(onDone?: Done): void {
    this.match(ProtoService.C2S_39_12, onDone);
  }
  C2SLadderArenaChallenge(playerId: bigint, onDone?: Done): void {
    // The line's callbacks are passed on behind the player's id, so this request looks to it like
    // those without an argument.
    this.challenge((...callbacks) => ProtoService.C2S_39_2({ value: playerId }, ...callbacks), onDone);
  }
  C2SLadderArenaRandomChallenge(onDone?: Done): void {
    this.challenge(ProtoService.C2S_39_11, onDone);
  }
  C2SLadderArenaDecideChallenge(playerId: bigint, onDone?: Done): void {
    this.challenge((...callbacks) => ProtoService.C2S_39_13({ value: playerId }, ...callbacks), onDone);
  }
  C2SLadderArenaDecideRandomChallenge(onDone?: Done): void {
    this.challenge(ProtoService.C2S_39_14, onDone);
  }

  /**
   * Reads the stored result, so `UpdateChallengeInfo` has to come first. The map is switched
   * before the event hands the result to its listeners.
   */
  PlayChallengePVP(): void {
    const { battlePlayerResult, win } = this.ladderArenaData.challengeInfoResult ?? {};
    BBattleMgr.instance.ChangeMapEnum(MapEnum.PVP);
    models.ArenaModel.isFought = true;
    vemo.message.dispatchEvent(GameEvent.LadderArenaChallenge, { battlePlayerResult, win });
  }

  // Tickets, ranking and log

  C2SLadderArenaBuyInfo(onDone?: Done): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_39_15((info) => {
      this.ladderArenaData.UpdateBuyInfo(info);
      onDone?.();
    });
  }

  C2SLadderArenaBuy(count: number, onDone?: Done): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_39_6({ value: count }, () => {
      TipsManager.toastText(TICKETS_BOUGHT);
      // Counted here because this answer is not used for a new number. The tickets themselves
      // arrive through the backpack.
      this.ladderArenaData.ChangeData_buyCount(count);
      onDone?.();
    });
  }

  C2SLadderArenaRankInfo(onDone?: Done): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_39_7((result) => {
      this.ladderArenaData.UpdateRank(result);
      onDone?.();
    });
  }

  C2SLadderArenaRecord(onDone: (result: LadderArenaRecordInfoResult) => void): void {
    if (this.IsOpen()) ProtoService.C2S_39_5(onDone);
  }

  /**
   * The zones are ready before `onDone`, and the event for the windows comes last.
   */
  private match(request: Request<LadderArenaMatchInfoResult>, onDone: Done): void {
    if (!this.IsOpen()) return;
    request((info) => {
      this.ladderArenaData.UpdateMatchInfo(info);
      onDone?.();
      vemo.message.dispatchEvent(GameEvent.LadderArenaMatchChange);
    });
  }

  /** The server settles a fight as it begins. When its answer was lost there is nothing to watch, but the log knows the end. */
  private challenge(request: Start<LadderArenaChallengeResult>, onDone: Done): void {
    // Until the fight's window has loaded, the page can still be tapped.
    if (!this.IsOpen() || BBattleMgr.instance.IsMap(MapEnum.PVP)) return;
    vemo.message.dispatchEvent(GameEvent.ClearPVPBattleVideo);
    // A function, because an info answer replaces `infoResult` and the count has to be read afresh
    // each time.
    const fights = (): number => this.ladderArenaData.infoResult?.challengeCount ?? 0;
    // Taken before the request goes out. If the answer is lost, the info is requested and
    // compared: 3 before and 4 now means that the fight took place, 3 and 3 that it did not.
    const before = fights();
    this.starts.start<LadderArenaChallengeResult>(
      request,
      (tell) => this.C2SLadderArenaInfo(() => tell(fights() !== before)),
      (result) => {
        // Without a result the first record of the log is shown as this fight; an empty log shows
        // nothing.
        if (result) {
          this.ladderArenaData.UpdateChallengeInfo(result);
          this.PlayChallengePVP();
        } else this.C2SLadderArenaRecord(({ infoList: [last] = [] }) => last && showEnd(last));
        // Runs in either case and does not wait for the replay to end. With the opponents
        // included, the marks of those already challenged are renewed as well.
        this.C2SLadderArenaInfo(onDone, true);
      },
    );
  }
}

/**
 * Shows the same reward from the global parameters whether the fight was won or lost.
 */
const showEnd = ({ win, target }: LadderArenaRecordInfo): void =>
  openChallengeEnd({ win, player: target }, globalParam().ladderArenaBattleReward);

registerModel(LadderArenaModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    LadderArenaModel: LadderArenaModel;
  }
}
