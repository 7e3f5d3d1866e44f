/*
 * Sends the farm's requests, stores the answers in the data inherited from Farms and tells the
 * views about it through events. A typical request goes out by reqUnique with a row of the
 * service, writes its answer and then dispatches an event or runs the caller's callback. The own
 * farm and the visited one are kept apart, so requests that may concern either carry the owner's
 * id, by which the answer is put in its place. Fertilizing and reaping have a delayed second half,
 * timed to what the land shows. A fight is stored when it begins, taken out when its replay ends
 * and then settled by a report to the server.
 */
import { ChatSupportKey } from "../../../config/openEnums.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import type { SupportLink } from "../../../game/common/chatContent.ts";
import {
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  type OnOk,
  registerModel,
  ServerService,
  say,
  TipsManager,
  vemo,
} from "../../../game/kit.ts";
import { Home_Farm_BattleDone_SubCMD } from "../../../net/commands/home.ts";
import { RequestLine } from "../../../net/connection/RequestLine.ts";
import type {
  BriefPlayerResult,
  ChatMessageResult,
  HomeFarmBattleBeginDto,
  HomeFarmBattleParam,
  HomeFarmFertilizeParam,
  HomeFarmLogLabelDto,
  HomeFarmPlayersDto,
  HomeFarmVegetealLabelDto,
} from "../../../net/messages/index.ts";
import { expectFight, showFight } from "../shared/homeFight.ts";
import { Farms, SEEDS } from "./Farms.ts";
import { ProxyHomeFarmBattle } from "./HomeFarmBattleWindow.ts";
import { HomeFarmService as Service } from "./HomeFarmService.ts";

const LINK_IS_OVER = 900005909;
/** The fertilizer is strewn before the land changes. */
const FERTILIZE_SECONDS = 1;
/** The empty bar is seen before the harvest is. */
const REAP_REST_SECONDS = 0.5;

type Done = () => void;

/** Everything that the farm asks of the server. */
export class HomeFarmModel extends Farms {
  /** In seconds. */
  readonly reapTime = 5;
  /** When the reaping of each land ends, for as long as it goes on. */
  readonly reapEnds = new Map<number, number>();
  private readonly reports = new RequestLine(Home_Farm_BattleDone_SubCMD.id);
  /** Item ids. A picker opens on what is in stock, and keeps its last choice when nothing is. */
  selectSeedId = 0;
  selectFertilizerId = 0;
  /** The running fight began at a call for help in the chat. */
  isChatHelpBattle = false;
  /**
   * Set when a fight begins and emptied by openChallengeEnd. The params are kept so that the
   * report names the same land as the beginning did.
   */
  private fight: { readonly params: HomeFarmBattleParam; readonly begun: HomeFarmBattleBeginDto } | undefined;

  override AddMessageListener(): void {
    // The red mark is worked out again only if the push names one of the seeds; changes to other
    // items cannot lead to it from here.
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, (_event, push) => {
      if (SEEDS.some((seed) => push?.newData?.has(seed))) this.checkHomeFarmRed();
    });
    // Thieves come and answers are lost while the connection is down.
    this.catchUpBy(() => {
      this.homeFarmInfoReq();
      if (this.visited) this.reloadShownFarm();
    });
  }

  homeFarmInfoReq(): void {
    // While the farm is not open to the player nothing is sent, and so HomeFarmInfoReqBack does
    // not follow either.
    if (!FunctionManager.instance.IsOpen(FunctionOpenEnum.HOME_FARM)) return;
    ServerService.reqUnique(Service.homeFarmInfo(), (farm) => {
      this.homeFarmInfo = farm;
      this.checkHomeFarmRed();
      vemo.message.dispatchEvent(GameEvent.HomeFarmInfoReqBack);
    });
  }

  homeFarmExtraInfo(): void {
    ServerService.reqUnique(Service.homeFarmExtraInfo(), (extInfo) => {
      // The old extra info is replaced as a whole. Without a loaded farm the answer is dropped,
      // yet the event still goes out, so its listeners must cope with an undefined homeFarmInfo.
      if (this.homeFarmInfo) this.homeFarmInfo.extInfo = extInfo;
      vemo.message.dispatchEvent(GameEvent.HomeFarmUpdateExtInfo);
    });
  }

  // Crops

  homeFarmPlantReq(landId: number, seedRowId: number, done: Done): void {
    ServerService.reqUnique(Service.homeFarmPlant({ values: [landId, seedRowId] }), (land) => {
      // Stored before done runs, so the caller's step already meets the planted land.
      this.updateLandInfo(landId, land);
      done();
    });
  }

  homeFarmFertilizeReq(params: Required<HomeFarmFertilizeParam>, done: Done): void {
    const { farmPlayerId, landId } = params;
    const ownLand = () => this.homeFarmInfo?.info?.landInfoMap?.get(landId);
    ServerService.reqUnique(Service.homeFarmFertilize(params), (land) => {
      // Only the own land holds its new record back for the effect; on another farm it is stored
      // at once. Either way done runs immediately, which for the own land is before its record
      // changes.
      if (farmPlayerId === models.LoginModel.id) {
        // Remembered before the wait begins, to tell afterwards whether anything else has written
        // this land.
        const before = ownLand();
        vemo.message.dispatchEvent(GameEvent.HomeFarmFertilizeBack, landId);
        // What the server tells of the land meanwhile is newer than this answer, but may not show yet.
        after(`Fertilize_${landId}`, FERTILIZE_SECONDS, () => {
          // The two are compared by identity. If the map still holds the object from before the
          // wait, the answer is stored; if another one has taken its place, that one is put
          // instead, so the older answer does not overwrite it.
          const told = ownLand();
          this.putLand(farmPlayerId, landId, told === before ? land : told);
        });
      } else this.putLand(farmPlayerId, landId, land);
      done();
    });
  }

  homeFarmReapReq(landId: number, done: Done): void {
    // A late answer finds part of the work done.
    const end = DateHelper.getTime() + this.reapTime * 1000;
    ServerService.reqUnique(Service.homeFarmReap({ value: landId }), (land) => {
      // An answer that takes 2 seconds leaves 3 of the 5. One that takes longer than the whole
      // reaping leaves 0 rather than a negative time, and only the rest of half a second remains.
      const left = Math.max(0, end - DateHelper.getTime()) / 1000;
      // Has to come before the land is updated: a reaped land counts as being reaped only while it
      // is listed here, and would otherwise show its harvest at once.
      this.reapEnds.set(landId, end);
      this.updateLandInfo(landId, land);
      done();
      after(`ReapTimeUpdate_${landId}`, left + REAP_REST_SECONDS, () => {
        // Removed before the event, because the redraw that the event causes looks here again and
        // must now find the harvest.
        this.reapEnds.delete(landId);
        vemo.message.dispatchEvent(GameEvent.HomeFarmReapComplete, landId);
      });
    });
  }

  homeFarmReceiveReq(landId: number, done: Done): void {
    ServerService.reqUnique(Service.homeFarmReceive({ value: landId }), (info) => {
      const own = this.homeFarmInfo;
      // Without a loaded farm there is nothing to write to, so neither done nor the events follow.
      if (!own) return;
      // The levels must be compared before the next line replaces the old info. A rise from 4 to 5
      // asks for the whole farm again, while an unchanged level does not.
      if ((info.level ?? 0) > (own.info?.level ?? 0)) this.homeFarmInfoReq();
      own.info = info;
      // The answer is stored as info alone, so this harvest is counted into the buff here. The
      // second event below lets the views show the new count.
      if (own.addStatus) own.addStatus.count = (own.addStatus.count ?? 0) + 1;
      done();
      this.checkHomeFarmRed();
      vemo.message.dispatchEvent(GameEvent.HomeFarmReceiveSuccess, landId);
      vemo.message.dispatchEvent(GameEvent.HomeFarmAddBuffUpdate);
    });
  }

  // Buildings and the shop

  homeFarmBuildUpgradeReq(buildId: number): void {
    ServerService.reqUnique(Service.homeFarmBuildUpgrade({ value: buildId }), (upgrade) => {
      if (this.homeFarmInfo) this.homeFarmInfo.buildUpgradeInfo = upgrade;
      this.checkHomeFarmRed();
      vemo.message.dispatchEvent(GameEvent.HomeFarmBuildUpgradeReqBack);
    });
  }

  homeFarmBuildSpeedUpProp(itemId: number, count: number): void {
    // BigInt throws on a fraction, so count must be a whole number.
    const request = Service.homeFarmBuildSpeedUpProp({ list: [{ itemId, itemCount: BigInt(count) }] });
    ServerService.reqUnique(request, (result) => this.updateBuildSpeedUpBackData(result));
  }

  homeFarmBuy(shopRowId: number, count: number): void {
    // The answer itself is not read. The extra info is fetched anew, and its event refreshes the
    // views.
    ServerService.reqUnique(Service.homeFarmBuy({ values: [shopRowId, count] }), () => this.homeFarmExtraInfo());
  }

  // Other players

  homeFarmLogInfoReq(onOk: OnOk<HomeFarmLogLabelDto>): void {
    ServerService.reqUnique(Service.homeFarmLogInfo(), onOk);
  }
  /** The same for who reads it while it grows. */
  followLog(onOk: OnOk<HomeFarmLogLabelDto>): void {
    this.askSoon("Log", () => this.homeFarmLogInfoReq(onOk));
  }
  homeFarmFriendInfoReq(onOk: OnOk<HomeFarmPlayersDto>): void {
    ServerService.reqUnique(Service.homeFarmFriendInfo(), onOk);
  }
  homeFarmVegetealInfoReq(onOk: OnOk<HomeFarmVegetealLabelDto>): void {
    ServerService.reqUnique(Service.homeFarmVegetealInfo(), onOk);
  }
  homeFarmRefreshPlayersReq(onOk: OnOk<HomeFarmPlayersDto>): void {
    ServerService.reqUnique(Service.homeFarmRefreshPlayers(), onOk);
  }

  /** Player and farm change together, with the answer. */
  visit(player: BriefPlayerResult, isStillWanted = (): boolean => true): void {
    ServerService.reqUnique(Service.homeFarmGetFarmInfo({ value: player.id ?? 0n }), (farm) => {
      // Asked when the answer arrives and not when the request leaves. A player who has moved on
      // in the meantime is thereby not taken back to the farm he left.
      if (!isStillWanted()) return;
      const isOwn = player.id === models.LoginModel.id;
      // The pair is a new object, but a reload passes the same player object on. The window relies
      // on that to tell a reload from a new visit.
      if (!isOwn) this.visited = { player, farm };
      else if (this.homeFarmInfo) this.homeFarmInfo.info = farm;
      vemo.message.dispatchEvent(isOwn ? GameEvent.HomeFarmUpdateFarmInfo : GameEvent.HomeFarmJumpToOtherFarm);
    });
  }

  reloadShownFarm(): void {
    const player = this.visited?.player;
    // The comparison is by identity, so a late reload is dropped after the visit has ended and
    // also after another visit has begun, even one that reached the same person through a
    // different player object.
    if (player) this.visit(player, () => this.visited?.player === player);
    else this.homeFarmInfoReq();
  }

  homeFarmVegetealReq(ownerId: bigint, landId: number, done: Done): void {
    ServerService.reqUnique(
      Service.homeFarmVegeteal({ values: [ownerId, BigInt(landId)] }),
      ({ vegeteal, targetLandInfo }) => {
        const own = this.homeFarmInfo;
        // The answer brings just the new theft, so it is added after the known ones. Both the
        // extra info and its list are built anew instead of being changed in place.
        if (own && vegeteal) own.extInfo = { ...own.extInfo, vegeteals: [...this.thefts, vegeteal] };
        this.putLand(ownerId, landId, targetLandInfo);
        done();
        vemo.message.dispatchEvent(GameEvent.HomeFarmVegetealReqBack);
      },
    );
  }

  // Driving a thief off

  homeFarmBattleBeginReq(farmPlayerId: bigint, landId: number, isChatHelp = false): void {
    const params = { farmPlayerId, landId, hp: 0n };
    const begin = expectFight<HomeFarmBattleBeginDto>((begun) => {
      // Stored before the fight is shown, since openChallengeEnd does nothing without it.
      this.fight = { params, begun };
      this.isChatHelpBattle = isChatHelp;
      showFight(GameEvent.HomeFarmChallenge, begun.battlePlayerResult, begun.canWin ?? false);
    });
    ServerService.reqUnique(Service.homeFarmBattleBegin(params), begin);
  }

  /** The replay is over. It counts as won only when the server said so too. */
  openChallengeEnd(win: boolean): void {
    if (!this.fight) return;
    const { params, begun } = this.fight;
    // Emptied before the report goes out, so a second call for the same replay finds no fight and
    // cannot report it again.
    this.fight = undefined;
    this.report(params, win && !!begun.canWin, (won, line) => {
      TipsManager.toast(line);
      ProxyHomeFarmBattle.Close();
      models.CommonBattleResultModel.openCommonBattleResultView(won, begun.battlePlayerResult?.briefPlayer);
      this.isChatHelpBattle = false;
    });
  }

  /** Sends the done request, and says how the fight has ended. A refused one ends as a defeat. */
  report(params: HomeFarmBattleParam, won: boolean, then: (won: boolean, line: string) => void): void {
    // The wording depends on whose farm was defended: the player's own, or that of someone who was
    // helped.
    const accepted = (): void => {
      if (params.farmPlayerId === models.LoginModel.id) then(won, won ? say("驱赶成功") : say("驱赶失败"));
      else then(won, won ? say("战斗胜利,成功追回丢失的农作物") : say("战斗失败,无法助其追回农作物"));
    };
    const refused = (): void => {
      // A refusal brings no land record. The event makes the views read the stored one again, and
      // the result is given as a defeat whatever the replay showed.
      vemo.message.dispatchEvent(GameEvent.HomeFarmUpdateLandInfo, params.landId ?? 0);
      then(false, say("驱赶失败"));
    };
    // The order carries no value, because homeFarmBattleDoneReq has already put the land in place
    // before it calls onOk.
    this.reports.order<void>(
      (onOk, onErr) => this.homeFarmBattleDoneReq(params, () => onOk(), onErr),
      accepted,
      refused,
    );
  }

  homeFarmBattleDoneReq(params: HomeFarmBattleParam, done: Done, failed: Done): void {
    ServerService.reqUnique(
      Service.homeFarmBattleDone(params),
      ({ targetLandInfo }) => {
        this.putLand(params.farmPlayerId, params.landId ?? 0, targetLandInfo);
        done();
      },
      failed,
    );
  }

  /** A call for help always means a land of its sender. */
  clickFromChatLink(message: ChatMessageResult, link: SupportLink): void {
    const senderId = message.sender?.id;
    // A message without a sender, or one of the player's own, is ignored without a word.
    if (!senderId || senderId === models.LoginModel.id) return;
    const land =
      models.ChatModel.ChatData.chatSupportInfoDic.get(link.id)?.paramMap?.get(ChatSupportKey.FARM_LAND) ?? "";
    // The land arrives as text. One to nine digits are accepted, which keeps the number whole and
    // at most 999999999: "3" begins a fight for land 3, while a missing land, "-1" or "3.5" only
    // brings up the toast.
    if (/^\d{1,9}$/.test(land)) this.homeFarmBattleBeginReq(senderId, Number(land), true);
    else TipsManager.toastText(LINK_IS_OVER);
  }
}

/**
 * The names carry the land id, so the timers of two lands, or of fertilizing and reaping, do not
 * share one.
 */
const after = (name: string, seconds: number, run: () => void): void =>
  void VTimer.instance.SetCd(`HomeFarmModel.${name}`, seconds, null, run);

registerModel(HomeFarmModel);

declare module "../../../framework/models/ModelManager.ts" {
  // Merges the model into the type of models, which is what lets other modules write
  // models.HomeFarmModel with its full type.
  interface Models {
    HomeFarmModel: HomeFarmModel;
  }
}
declare module "../../../framework/events/MessageManager.ts" {
  // The type of what each event carries. It is the land id, save for the one marked below.
  interface EventData {
    [GameEvent.HomeFarmUpdateLandInfo]: number;
    [GameEvent.HomeFarmReceiveSuccess]: number;
    [GameEvent.HomeFarmReapComplete]: number;
    [GameEvent.HomeFarmFertilizeBack]: number;
    /** The crop. */
    [GameEvent.HomeFarmPlaySproutDescEff]: number;
  }
}
