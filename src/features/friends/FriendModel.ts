/*
 * Holds the player's friends, applicants and black list, sends the requests that change them and
 * takes in the server's answers and pushes. An info answer replaces the whole state; pushes and
 * confirmed requests amend it in between. The friend records inside friendData are the source, and
 * friendIds is derived from them, so a change of membership needs updateFriendIds after it.
 * Handlers change the data first and dispatch GameEvents afterwards, so that listeners read the
 * new state; the red dots are recomputed by checkRed.
 */
import {
  BaseModel,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type OnError,
  type OnOk,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
  whenTrue,
} from "../../game/kit.ts";
import type {
  BoolValue,
  BriefPlayerListResult,
  BriefStatePlayerListResult,
  BriefStatePlayerResult,
  FriendApplyDto,
  FriendCoinOneKeyDto,
  FriendInfoDto,
  FriendPlayerDto,
  FriendReportVo,
  LongValue,
} from "../../net/messages/index.ts";
import { FriendService } from "./FriendService.ts";

export const WAITING_FOR_AGREEMENT = "等待对方同意中";

/**
 * The values double as the keys of friendData, so renaming one means renaming the property read
 * there too.
 */
export enum FRIENDLISTTYPE {
  FRIEND = "friend",
  APPLY = "apply",
  SEARCH = "search",
  RECOMMEND = "recommend",
  BLACKLIST = "blackList",
}

/**
 * The friend list is apart because its answer is the whole FriendInfoDto, with ids and gifts; the
 * others hold plain lists of players.
 */
type OtherList = Exclude<FRIENDLISTTYPE, FRIENDLISTTYPE.FRIEND>;
type FriendData = { [FRIENDLISTTYPE.FRIEND]?: FriendInfoDto } & { [List in OtherList]?: BriefStatePlayerListResult };
type OnList = OnOk<BriefStatePlayerListResult>;

/** How the player stands with another. */
export interface FriendMarks {
  readonly isFriend: boolean;
  /** The other has applied. */
  readonly isApply: boolean;
  readonly isBlack: boolean;
  readonly isGiven: boolean;
  /** The player has applied, and waits. */
  readonly isApplying: boolean;
}

/**
 * Zero stands for a record without an id. updateFriendIds leaves such records out.
 */
export const friendIdOf = (friend: FriendPlayerDto): bigint => friend.statePlayerResult?.briefPlayer?.id ?? 0n;

/**
 * Takes out one entry at most: without 5, the list 5, 7, 5 becomes 7, 5. If nothing matches, the
 * index is -1, which no position equals, and a full copy comes back.
 */
function withoutFirst<T>(list: readonly T[], isIt: (entry: T) => boolean): T[] {
  const index = list.findIndex(isIt);
  return list.filter((_, at) => at !== index);
}

/** Friends, applications and the black list. Limits and amounts are the server's business. */
export class FriendModel extends BaseModel {
  /** The last answer for each list. */
  readonly friendData: FriendData = {};
  /**
   * Pushes append to this array in place, so it must not be shared with the answer it came from.
   */
  applyIds: bigint[] = [];
  blackIds: bigint[] = [];
  /** The friends who have had today's coins. */
  giveIds: bigint[] = [];
  /**
   * Derived from the friend records by updateFriendIds; don't edit it by hand.
   */
  friendIds: bigint[] = [];
  /** The players whose answer to an application is awaited. */
  readonly applyingData = new Set<bigint>();
  /** The list that the window shows. */
  selectType: FRIENDLISTTYPE | undefined;
  /** Whether the last answer to the one key named anybody. */
  friendCoinOneKey = false;

  override AddMessageListener(): void {
    this.catchUpBy(() => {
      // Whoever refused meanwhile may be asked again.
      this.applyingData.clear();
      this.reload();
    });
    // The dots depend on whether the feature is open, so they are worked out again when that
    // changes.
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.FRIEND) this.checkRed();
    });
  }

  isFriendById(id: bigint | undefined): boolean {
    return id !== undefined && this.friendIds.includes(id);
  }
  isBlackById(id: bigint | undefined): boolean {
    return id !== undefined && this.blackIds.includes(id);
  }
  /**
   * A snapshot, not a live view. Several marks can hold at once, and choosing among them is left
   * to the caller.
   */
  marksOf(id: bigint): FriendMarks {
    return {
      isFriend: this.isFriendById(id),
      isApply: this.applyIds.includes(id),
      isBlack: this.isBlackById(id),
      isGiven: this.giveIds.includes(id),
      isApplying: this.applyingData.has(id),
    };
  }

  /** In the server's order; nothing in place of an empty list. */
  GetFriendsDto(): FriendPlayerDto[] | undefined {
    return this.friends.length > 0 ? this.friends : undefined;
  }
  GetBriefStatePlayerResultList(): BriefStatePlayerResult[] | undefined {
    // Friends without a state record are skipped, so positions here can differ from those in
    // GetFriendsDto.
    return this.GetFriendsDto()?.flatMap((friend) => friend.statePlayerResult ?? []);
  }
  checkDataIsValid(list: FRIENDLISTTYPE): boolean {
    // Asks whether an answer has been stored, not whether it names anybody: an empty list counts
    // as valid.
    return list in this.friendData;
  }

  // Asking

  onInfoReq(onOk?: OnOk<FriendInfoDto>, onErr?: OnError): void {
    // The info row in FriendService hands the answer to onInfoRet, so the model is filled even
    // when no callback is passed.
    ServerService.req(FriendService.info(), onOk, onErr);
  }
  /** After what changes the friends without telling how. Whichever list shows by then draws them anew. */
  reload(): void {
    this.onInfoReq(() => vemo.message.dispatchEvent(GameEvent.FriendChange));
  }
  onRecommendReq(onOk?: OnList, onErr?: OnError): void {
    ServerService.req(FriendService.recommend(), this.keptAs(FRIENDLISTTYPE.RECOMMEND, onOk), onErr);
  }
  onSearchPlayerReq(name: string, onOk?: OnList, onErr?: OnError): void {
    ServerService.req(FriendService.searchPlayer(name), this.keptAs(FRIENDLISTTYPE.SEARCH, onOk), onErr);
  }
  onBriefStatePlayersByIdReq(ids: bigint[], onOk?: OnList, onErr?: OnError): void {
    ServerService.req(FriendService.briefStatePlayersById(ids), onOk, onErr);
  }
  /**
   * Turns the known ids into players to show. The ids themselves stay as they are; the answer goes
   * into friendData.
   */
  getApplyList(onDone: OnList): void {
    this.onBriefStatePlayersByIdReq(this.applyIds, this.keptAs(FRIENDLISTTYPE.APPLY, onDone));
  }
  getBlackList(onDone: OnList): void {
    this.onBriefStatePlayersByIdReq(this.blackIds, this.keptAs(FRIENDLISTTYPE.BLACKLIST, onDone));
  }
  onOnlineFriendsReq(onOk?: OnOk<BriefPlayerListResult>, onErr?: OnError): void {
    ServerService.req(FriendService.onlineFriends(), onOk, onErr);
  }

  // Doing. An `onDone` runs only when the server has done it.

  onReceiveCoinReq(friendId: bigint, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.req(FriendService.receiveCoin(friendId), onOk, onErr);
  }
  onGiveCoinReq(friendId: bigint, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.req(FriendService.giveCoin(friendId), onOk, onErr);
  }
  onCoinOneKeyReq(onOk?: OnOk<FriendCoinOneKeyDto>, onErr?: OnError): void {
    ServerService.req(FriendService.coinOneKey(), onOk, onErr);
  }
  onReportReq(report: FriendReportVo, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.req(FriendService.report(report), onOk, onErr);
  }

  onAddApplyReq(playerId: bigint, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    // The id stays in the set until a refusal is pushed, the player turns up among the friends, or
    // the catch-up clears it.
    const applied = whenTrue(() => this.applyingData.add(playerId), onOk);
    ServerService.req(FriendService.addApply(playerId), applied, onErr);
  }

  /**
   * The id leaves applyIds before onDone and the events run, so whoever redraws then no longer
   * finds the applicant. An accepted friend isn't added here; the reload fetches the list that has
   * him.
   */
  onHandleApplyReq(verdict: { playerId: bigint; agree: boolean }, onDone: () => void): void {
    const handled = whenTrue(() => {
      this.applyIds = withoutFirst(this.applyIds, (id) => id === verdict.playerId);
      onDone();
      this.reload();
      vemo.message.dispatchEvent(GameEvent.FriendApplyRefresh);
      this.checkRed();
    });
    ServerService.req(FriendService.handleApply(verdict), handled);
  }

  /** The friend ids and the dots follow with the server's push that the friendship has ended. */
  addBlackReq(playerId: bigint, onDone?: () => void): void {
    const added = whenTrue(() => {
      // An id must not stand here twice, because removeBlackReq takes out a single entry and the
      // player would stay marked as black-listed.
      if (!this.isBlackById(playerId)) this.blackIds.push(playerId);
      this.dropFriend(playerId);
      onDone?.();
      vemo.message.dispatchEvent(GameEvent.FriendChange);
    });
    ServerService.req(FriendService.addBlack(playerId), added);
  }

  removeBlackReq(playerId: bigint, onDone?: () => void): void {
    const removed = whenTrue(() => {
      // A new array takes the old one's place, so a reference kept from earlier doesn't see the
      // removal.
      this.blackIds = withoutFirst(this.blackIds, (id) => id === playerId);
      onDone?.();
      vemo.message.dispatchEvent(GameEvent.FriendApplyRefresh);
      vemo.message.dispatchEvent(GameEvent.FriendChange);
      this.checkRed();
    });
    ServerService.req(FriendService.removeBlack(playerId), removed);
  }

  removeFriendReq(playerId: bigint, onDone?: () => void): void {
    const removed = whenTrue(() => {
      // The record goes first, since updateFriendIds reads the ids off what is left.
      this.dropFriend(playerId);
      this.updateFriendIds();
      onDone?.();
      vemo.message.dispatchEvent(GameEvent.FriendChange);
    });
    ServerService.req(FriendService.deleteFriend(playerId), removed);
  }

  // Answers and pushes

  onInfoRet(info: FriendInfoDto): void {
    this.friendData.friend = info;
    // These two are copied because applyIds and blackIds are appended to in place, which would
    // otherwise alter the stored answer. giveIds is replaced whole and needs no copy.
    this.applyIds = [...(info.applyIds ?? [])];
    this.blackIds = [...(info.blackIds ?? [])];
    this.giveIds = info.giveIds ?? [];
    // Also ends the waiting for players who have become friends, through the clean-up in
    // updateFriendIds.
    this.updateFriendIds();
    this.checkRed();
  }

  onCoinOneKeyRet({ giveIds = [] }: FriendCoinOneKeyDto): void {
    // The ids in the answer replace the old ones and aren't added to them. An answer without ids
    // lowers the flag but leaves the known gifts alone.
    this.friendCoinOneKey = giveIds.length > 0;
    if (this.friendCoinOneKey) this.giveIds = giveIds;
    this.updateFriendIds();
    this.checkRed();
  }

  onFriendApplyResultPush({ agree, playerId, friendPlayer }: FriendApplyDto): void {
    // Agreement needs the new friend's record, which goes to the end of the list. The waiting mark
    // then falls away in updateFriendIds.
    if (agree && friendPlayer) this.friends = [...this.friends, friendPlayer];
    // A refusal changes no friend, so the mark is taken off here; the player can then be applied
    // to again.
    if (!agree && playerId) this.applyingData.delete(playerId);
    this.updateFriendIds();
    vemo.message.dispatchEvent(GameEvent.FriendChange);
    vemo.message.dispatchEvent(GameEvent.FriendApplyRefresh);
  }

  onFriendApplyPushRet({ value: applicantId = 0n }: LongValue): void {
    this.applyIds.push(applicantId);
    vemo.message.dispatchEvent(GameEvent.FriendChange);
    vemo.message.dispatchEvent(GameEvent.FriendApplyRefresh);
    this.checkRed();
  }

  onFriendRemovePushRet({ value: friendId = 0n }: LongValue): void {
    this.dropFriend(friendId);
    this.updateFriendIds();
    vemo.message.dispatchEvent(GameEvent.FriendChange);
    this.checkRed();
  }

  onFriendCoinPushRet(giver: FriendPlayerDto): void {
    // The giver's record is swapped where it stands, so the order holds and no row moves. A giver
    // who isn't in the list changes nothing. Membership stays the same, hence no updateFriendIds.
    this.friends = this.friends.map((friend) => (friendIdOf(friend) === friendIdOf(giver) ? giver : friend));
    vemo.message.dispatchEvent(GameEvent.FriendChange);
    this.checkRed();
  }

  /**
   * Call it after a change to the friends' coins or to applyIds. While the feature is closed both
   * dots are off, whatever the data say.
   */
  checkRed(): void {
    const open = FunctionManager.instance.IsOpen(FunctionOpenEnum.FRIEND);
    setDot(RedDef.Red_Friend_Coin, open && this.friends.some((friend) => friend.tempCoinCount));
    setDot(RedDef.Red_Friend_Apply, open && this.applyIds.length > 0);
  }

  /**
   * Before the first info answer this is a fresh empty array, so pushing onto it would be lost.
   * Assign a new array instead.
   */
  private get friends(): FriendPlayerDto[] {
    return this.friendData.friend?.friendPlayers ?? [];
  }
  private set friends(friends: FriendPlayerDto[]) {
    // Without a stored answer there is nothing to write into and the change is dropped; the info
    // answer brings the complete list anyway.
    if (this.friendData.friend) this.friendData.friend.friendPlayers = friends;
  }

  private dropFriend(id: bigint): void {
    this.friends = withoutFirst(this.friends, (friend) => friendIdOf(friend) === id);
  }

  private updateFriendIds(): void {
    this.friendIds = this.friends.map(friendIdOf).filter((id) => id !== 0n);
    // A friend can't be awaited any more, so both sets are kept apart here.
    for (const id of this.friendIds) this.applyingData.delete(id);
  }

  /**
   * Wraps a callback so that the answer is stored before the caller hears of it; onOk can
   * therefore read friendData. A newer answer replaces the older one whole.
   */
  private keptAs(list: OtherList, onOk?: OnList): OnList {
    return (answer) => {
      this.friendData[list] = answer;
      onOk?.(answer);
    };
  }
}

registerModel(FriendModel);

/**
 * Gives models.FriendModel its type; registerModel above makes it exist at run time.
 */
declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    FriendModel: FriendModel;
  }
}
