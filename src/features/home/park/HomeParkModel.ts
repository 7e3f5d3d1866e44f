import { ChatSupportKey } from "../../../config/openEnums.ts";
import { readId, type SupportLink } from "../../../game/common/chatContent.ts";
import {
  DataCache,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  type OnOk,
  RedDef,
  registerModel,
  ServerService,
  say,
  setDot,
  TipsManager,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import { RequestLine } from "../../../net/connection/RequestLine.ts";
import type {
  BriefPlayerResult,
  HomeParkAdornUseVo,
  HomeParkAreaDto,
  HomeParkBattleBeginResult,
  HomeParkBattleDoneResult,
  HomeParkBattleParam,
  HomeParkBriefInfoDto,
  HomeParkedDto,
  HomeParkInfoDto,
  HomeParkLogsDto,
  HomeParkManagementDto,
  HomeParkPlayersDto,
  HomeParkSearchDto,
  HomeParkSpaceQuitDto,
  HomeParkVo,
} from "../../../net/messages/index.ts";
import { expectFight, showFight } from "../shared/homeFight.ts";
import { Parks } from "./Parks.ts";
import { adornRows, idOf, isAt, type ParkPair } from "./parkRules.ts";
import { ProxyHomeParkBattleSuccess } from "./spaces/HomeParkBattleSuccessWindow.ts";
import { ProxyHomeParkOtherReward } from "./spaces/HomeParkOtherRewardWindow.ts";

const REQUESTS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17] as const;
const ADORN_ITEMS = [5102, 5103, 5202, 5203, 5302, 5303, 5402, 5403];
const LINK_IS_OVER = 900005909;
/** Seconds, so that a few lines of the log bring one request. */
const AT_ONCE = 0.1;

type Done = () => void;

/** Everything that the car park asks of the server. */
export class HomeParkModel extends Parks {
  homeParkLogInfo: HomeParkLogsDto | undefined;
  homeParkFriendInfo: HomeParkPlayersDto | undefined;
  homeParkSearchInfo: HomeParkSearchDto | undefined;
  private chosenMount = 0;
  /** Which answers of a refresh have come. They outlast a second refresh whose requests the gate refuses. */
  private otherBriefBack = false;
  private parkInfoBack = false;
  /** From a call for help in the chat until the end of the next rob. */
  isChatHelpBattle = false;
  private readonly reports = new RequestLine(ProtoCmdData.CMD_34_5);
  private fight: { readonly params: HomeParkBattleParam; readonly begun: HomeParkBattleBeginResult } | undefined;

  /** The window that parks a mount opens on the last choice. */
  get manageParkCurSelectIndex(): number {
    return this.chosenMount;
  }
  set manageParkCurSelectIndex(index: number) {
    this.chosenMount = index;
    vemo.message.dispatchEvent(GameEvent.HomeParkManageParkChangeSelect);
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, (_event, push) => {
      if (ADORN_ITEMS.some((id) => push?.newData?.has(id)) && this.isHomeParkOpen()) this.checkAdornRed();
    });
    // Mounts come, go and are robbed while the connection is down.
    this.catchUpBy(() => this.updateParkInfo());
  }

  override AddNetListener(): void {
    for (const sub of REQUESTS) this.RegisterNetListener<unknown>(ProtoCmdData[`CMD_34_${sub}`]);
    this.RegisterNetListener(ProtoCmdData.CMD_34_50, this.S2CUpdateMyParkedPush);
    this.RegisterNetListener(ProtoCmdData.CMD_34_51, () => {
      setDot(RedDef.Home_Park_Log_Btn, true);
      // A guest has parked, or somebody has robbed a mount.
      this.followNews();
    });
  }

  isHomeParkOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.HOME_PARK);
  }

  // Loading car parks

  /** While the car park is closed nothing is sent, and `done` never runs. */
  homeParkInfoReq(done?: Done): void {
    if (!this.isHomeParkOpen()) return;
    ProtoService.C2S_34_1((info) => {
      const isFirst = !this.homeParkInfo;
      this.homeParkInfo = info;
      if (isFirst) this.checkFirstRed();
      this.checkReceiveBtnRed();
      this.checkAdornRed();
      vemo.message.dispatchEvent(GameEvent.HomeParkInfoReqBack);
      done?.();
    });
  }

  /** Makes that car park the viewed one. */
  homeParkGetBriefInfoReq(park: ParkPair, done: Done): void {
    askForPark(park, (brief) => {
      this.visited = isAt(park, models.LoginModel.id) ? undefined : brief;
      done();
    });
  }

  /** A car park's spaces and bonuses alone. Nothing is kept, and the viewed car park stays. */
  homeParkGetSpaceInfoReq(park: ParkPair, done: OnOk<HomeParkAreaDto>): void {
    ProtoService.C2S_34_16(onWire(park), done);
  }

  /** Loads the viewed car park again. The answer is dropped when the player has left it by then. */
  reloadViewed(done: Done): void {
    if (!this.visited) return this.homeParkInfoReq(done);
    const park = this.getBattlePlayerIdAndPublicId();
    askForPark(park, (brief) => {
      if (this.viewedId !== idOf(park)) return;
      this.visited = brief;
      done();
    });
  }

  /** After anything that moves a mount. On the own car park there is one answer only, which redraws by itself. */
  updateParkInfo(): void {
    this.otherBriefBack = this.parkInfoBack = false;
    if (this.visited) this.reloadViewed(() => this.checkUpdateParkInfoBack("otherBriefBack"));
    const onOwn = (): void => this.checkUpdateParkInfoBack("parkInfoBack");
    // The viewed car park is drawn anew also when this one is refused or given up.
    ServerService.watch(() => this.homeParkInfoReq(onOwn), onOwn);
  }

  private checkUpdateParkInfoBack(answer: "otherBriefBack" | "parkInfoBack"): void {
    this[answer] = true;
    if (!this.otherBriefBack || !this.parkInfoBack) return;
    vemo.message.dispatchEvent(GameEvent.HomeParkUpdateSelfParked);
    this.otherBriefBack = this.parkInfoBack = false;
    this.checkReceiveBtnRed();
  }

  private S2CUpdateMyParkedPush({ belongPlayerId = 0n, publicId = 0 }: HomeParkSpaceQuitDto): void {
    const park = { playerId: belongPlayerId, publicId };
    if (isAt(park, models.LoginModel.id) || isAt(park, this.viewedId)) this.followNews();
  }

  private followNews(): void {
    this.askSoon("News", () => this.updateParkInfo(), AT_ONCE);
  }

  // Parking

  homeParkInParkReq(body: HomeParkVo, done: Done): void {
    ProtoService.C2S_34_2(
      body,
      ({ parked }) => {
        if (parked) this.keepParked(parked);
        this.updateParkInfo();
        done();
      },
      // Somebody else may have taken the space, which no push tells a visitor.
      () => this.followNews(),
    );
  }

  homeParkReceiveReq(mountId: number, done: Done): void {
    ProtoService.C2S_34_3({ value: mountId }, () => {
      this.updateParkInfo();
      done();
    });
  }

  /** Afterwards the model has no record of a mount that isn't parked any more. */
  homeParkGetParkedInfoReq(mountId: number, done: Done): void {
    ProtoService.C2S_34_17({ value: mountId }, ({ parked, parkMill = 0n }) => {
      if (parked) this.keepParked(parked);
      else this.homeParkInfo?.parkedMap?.delete(mountId);
      this.patch({ parkTimeMap: new Map(this.homeParkInfo?.parkTimeMap).set(mountId, parkMill) });
      done();
    });
  }
  /** The same for who watches it earn. */
  followParked(mountId: number, done: Done): void {
    this.askSoon("Parked", () => this.homeParkGetParkedInfoReq(mountId, done), AT_ONCE);
  }

  private keepParked(parked: HomeParkedDto): void {
    this.patch({ parkedMap: new Map(this.homeParkInfo?.parkedMap).set(parked.id ?? 0, parked) });
  }

  private patch(change: HomeParkInfoDto): void {
    if (this.homeParkInfo) Object.assign(this.homeParkInfo, change);
  }

  // The own car park

  homeParkChangeNameReq(name: string, done: Done): void {
    ProtoService.C2S_34_6({ value: name }, () => {
      this.patch({ name });
      done();
    });
  }

  homeParkSetManagementReq(management: HomeParkManagementDto, done: Done): void {
    ProtoService.C2S_34_9(management, () => {
      this.patch({ management });
      vemo.message.dispatchEvent(GameEvent.HomeParkUpdateManageFee);
      done();
    });
  }

  /** Unlocks it, or adds a star. */
  homeParkAdornUpdateReq(adornId: number, done: Done): void {
    ProtoService.C2S_34_7({ value: adornId }, (adorn) => {
      this.patch({ hasAdornMap: new Map(this.homeParkInfo?.hasAdornMap).set(adornId, adorn) });
      this.checkAdornRed();
      vemo.message.dispatchEvent(GameEvent.HomeParkAdornUpgradeSuccess);
      done();
    });
  }

  /** The answer names the adorn that holds the kind's place from now on, if there is one. */
  homeParkAdornUseReq(body: Required<HomeParkAdornUseVo>, done: Done): void {
    ProtoService.C2S_34_8(body, (placed) => {
      const adornMap = new Map(this.homeParkInfo?.adornMap);
      if (placed.id) {
        const kind = DataCache.tables.TbHomeParkAdorn.get(body.adornId)?.type;
        adornMap.delete(adornRows(adornMap).find(({ type }) => type === kind)?.id ?? 0);
        adornMap.set(placed.id, placed);
      } else if (!body.use) adornMap.delete(body.adornId);
      this.patch({ adornMap });
      vemo.message.dispatchEvent(GameEvent.HomeParkUseAdornSuccess);
      done();
    });
  }

  // Other players

  homeParkMarkPlayerReq(playerId: bigint, collect: boolean, done: Done): void {
    ProtoService.C2S_34_10({ playerId, collect }, () => {
      const others = this.homeParkInfo?.collectIds?.filter((id) => id !== playerId) ?? [];
      this.patch({ collectIds: collect ? [...others, playerId] : others });
      done();
    });
  }

  homeParkLogInfoReq(done: Done): void {
    if (!this.isHomeParkOpen()) return;
    ProtoService.C2S_34_11((log) => {
      this.homeParkLogInfo = log;
      setDot(RedDef.Home_Park_Log_Btn, false);
      done();
    });
  }
  /** The same for who reads it while it grows. */
  followLog(done: Done): void {
    this.askSoon("Log", () => this.homeParkLogInfoReq(done), AT_ONCE);
  }
  getTargetPlayerInfoInLog(playerId: bigint | undefined): BriefPlayerResult | undefined {
    return this.homeParkLogInfo?.targetPlayers?.find(({ id }) => id === playerId);
  }

  homeParkFriendInfoReq(done: Done): void {
    ProtoService.C2S_34_12((friends) => {
      this.homeParkFriendInfo = friends;
      done();
    });
  }

  homeParkSearchInfoReq(done: Done): void {
    ProtoService.C2S_34_13((found) => {
      this.homeParkSearchInfo = found;
      done();
    });
  }

  homeParkRefreshPlayersReq(done: Done): void {
    ProtoService.C2S_34_14((idle) => {
      this.homeParkSearchInfo = {
        ...this.homeParkSearchInfo,
        idle,
        refreshTime: BigInt(Math.floor(DateHelper.getTime())),
      };
      done();
    });
  }

  // Robbing

  homeParkBattleBeginReq(params: HomeParkBattleParam): void {
    const begin = expectFight<HomeParkBattleBeginResult>((begun) => {
      this.fight = { params, begun };
      showFight(GameEvent.HomeParkChallenge, begun.battlePlayerResult, begun.canWin ?? false);
    });
    ProtoService.C2S_34_4(params, begin);
  }

  /** The replay is over. It counts as won only when the server said so too. */
  openChallengeEnd(win: boolean): void {
    if (!this.fight) return;
    const { params, begun } = this.fight;
    this.fight = undefined;
    const success = win && !!begun.canWin;
    const complete = (answer?: HomeParkBattleDoneResult): void => {
      this.battleComplete(success, begun.battlePlayerResult?.briefPlayer, answer);
      this.isChatHelpBattle = false;
    };
    this.reports.order<HomeParkBattleDoneResult>(
      (...callbacks) => this.homeParkBattleDoneReq(params, ...callbacks),
      (answer = {}) => complete(answer),
      complete,
    );
  }

  homeParkBattleDoneReq(
    params: HomeParkBattleParam,
    done: (answer: HomeParkBattleDoneResult) => void,
    failed: Done,
  ): void {
    ProtoService.C2S_34_5(
      params,
      (answer) => {
        this.updateParkInfo();
        done(answer);
      },
      () => failed(),
    );
  }

  /** Without an answer the report was refused. */
  battleComplete(success: boolean, opponent: BriefPlayerResult | undefined, answer?: HomeParkBattleDoneResult): void {
    TipsManager.toast(success && answer ? say("掠夺成功") : say("掠夺失败"));
    if (!success) models.CommonBattleResultModel.openCommonBattleResultView(false, opponent);
    else if (answer) ProxyHomeParkBattleSuccess.Open((popUp) => popUp.setData(answer, opponent));
  }

  /** A call for help leads to a space, and makes its car park the viewed one. */
  clickFromChatLink(link: SupportLink | undefined): void {
    if (!link || !FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.HOME_PARK, true)) return;
    const params = models.ChatModel.ChatData.chatSupportInfoDic.get(link.id)?.paramMap;
    const [spaceId, playerId, publicId] = [
      ChatSupportKey.PARK_SPACE,
      ChatSupportKey.PARK_PLAYER,
      ChatSupportKey.PARK_PUBLIC,
    ].map((key) => readId(params?.get(key)));
    if (spaceId === undefined || playerId === undefined || publicId === undefined)
      return TipsManager.toastText(LINK_IS_OVER);
    askForPark({ playerId, publicId: Number(publicId) }, (brief) => {
      const isOwn = playerId === models.LoginModel.id;
      this.isChatHelpBattle = true;
      this.visited = isOwn ? undefined : brief;
      // What was kept of the own spaces may be older than the link.
      if (isOwn && brief.area) this.patch({ area: brief.area });
      // An open screen must not offer the spaces of one car park under the picture of another.
      this.jumpToViewed();
      const space = this.getInfoByParkid(Number(spaceId));
      if (space) ProxyHomeParkOtherReward.Open((window) => window.initData(space, true));
      else TipsManager.toast(say("原车位已被他人抢夺"));
    });
  }
}

const onWire = ({ playerId, publicId }: ParkPair) => ({ values: [playerId, BigInt(publicId)] });

function askForPark(park: ParkPair, onOk: OnOk<HomeParkBriefInfoDto>): void {
  ProtoService.C2S_34_15(onWire(park), onOk);
}

registerModel(HomeParkModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    HomeParkModel: HomeParkModel;
  }
}
