/*
 * Holds the previews of coming functions and follows each from out of reach through claimable to
 * received. The server's answer to `onInfoReq` rebuilds the list; after that `hasNewOpen` promotes
 * entries by checking their conditions locally. A claim's answer marks entries as received and
 * leaves their ids in `rewardIds` for the window, which sorts the list and clears them. The id
 * arrays and the entries' states tell the same story twice, so they have to change together.
 */
import { DataCache } from "../../config/DataCache.ts";
import { FunctionOpenEnum } from "../../config/enums.ts";
import type { PredictionCondEnum } from "../../config/openEnums.ts";
import type { Prediction } from "../../config/records/system.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { registerModel } from "../../framework/models/ModelManager.ts";
import { RedDef } from "../../framework/redDots/RedDef.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { OnOk } from "../../net/connection/RequestCallbacks.ts";
import type { BoolValue } from "../../net/messages/envelope.ts";
import type { PredictionInfoDto } from "../../net/messages/players.ts";
import { FunctionManager } from "../gate/FunctionManager.ts";
import { setDot } from "../redDots/dots.ts";
import { numbersOf, previewConditions } from "./previewConditions.ts";

export enum FUNCTIONPREVIEW_REWARD_STATE {
  CANTRECEIVE = 0,
  CANRECEIVE = 1,
  RECEIVED = 2,
}
const { CANTRECEIVE, CANRECEIVE, RECEIVED } = FUNCTIONPREVIEW_REWARD_STATE;
/**
 * An entry's place here is its rank in the list: claimable first, then those still to come,
 * received last. The enum's own numbers would sort differently.
 */
const ORDER = [CANRECEIVE, CANTRECEIVE, RECEIVED];

/** A row of the table with the player's state. */
export type FunctionPreviewInfo = Prediction & { state: FUNCTIONPREVIEW_REWARD_STATE };

/**
 * Only entries not yet claimable pass, so none is promoted twice. A kind without a condition
 * yields undefined, which the comparison with `true` turns into "not reached".
 */
const isNewlyReached = ({ state, cond, condParam }: FunctionPreviewInfo): boolean =>
  state === CANTRECEIVE && previewConditions[cond]?.isMet(...numbersOf(condParam)) === true;

/** What the player will grow into, each with a reward. The client itself finds out when one is reached. */
export class FunctionPreviewModel extends BaseModel {
  /** Kept sorted. */
  result: FunctionPreviewInfo[] = [];
  canReceiveIds: number[] = [];
  /**
   * Has to hold listed ids only, each once, because `isAllReceived` merely compares lengths.
   */
  receivedIds: number[] = [];
  /** Of the last claim, until they are shown. */
  rewardIds: number[] = [];

  /**
   * Also true while the list is empty, which keeps the main screen's icon hidden until the first
   * answer.
   */
  get isAllReceived(): boolean {
    return this.receivedIds.length === this.result.length;
  }

  override AddMessageListener(): void {
    // `onInfoRet` sends no event itself, so whoever needs a redraw passes it as the callback.
    const redraw = (): void => vemo.message.dispatchEvent(GameEvent.FunctionPreviewUpdate, undefined);
    this.catchUpBy(() => this.onInfoReq(redraw));
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_31_1);
    this.RegisterNetListener(ProtoCmdData.CMD_31_2);
    this.RegisterNetListener(ProtoCmdData.CMD_31_3);
  }

  onInfoReq(callback?: OnOk<PredictionInfoDto>): void {
    ProtoService.C2S_31_1((answer) => {
      // The model is updated before the callback runs, so the callback already sees the new list.
      this.onInfoRet(answer);
      callback?.(answer);
    });
  }

  onReceiveReq({ id }: FunctionPreviewInfo, callback?: OnOk<BoolValue>): void {
    ProtoService.C2S_31_2({ value: id }, (answer) => {
      this.onReceiveRet(id);
      callback?.(answer);
    });
  }

  onReceiveAllReq(callback?: OnOk<BoolValue>): void {
    ProtoService.C2S_31_3((answer) => {
      this.onReceiveRet();
      callback?.(answer);
    });
  }

  onInfoRet({ canReceiveIds = [], receivedIds = [] }: PredictionInfoDto): void {
    const rows = DataCache.tables.TbPrediction.getDataList().filter(({ disable }) => !disable);
    const isListed = (id: number): boolean => rows.some((row) => row.id === id);
    // Each row is copied, so the player's state is written to the copy and not to the shared
    // table.
    this.result = rows.map((row) => ({ ...row, state: CANTRECEIVE }));
    // Ids of disabled or unknown rows are dropped; they would light the dot for an entry nobody
    // can see, or upset the count in `isAllReceived`.
    this.canReceiveIds = canReceiveIds.filter(isListed);
    this.receivedIds = receivedIds.filter(isListed);
    this.handleData();
    this.checkRed();
  }

  /** Without an id, all that could be claimed was, also what still waits to be announced. */
  onReceiveRet(id?: number): void {
    // Gathered before any state changes, since the filter reads the states. With entry 1
    // claimable, entry 2 just reached and entry 3 out of reach, a claim without an id takes 1 and
    // 2.
    const claimed = this.result.filter((entry) =>
      id === undefined ? entry.state === CANRECEIVE || isNewlyReached(entry) : entry.id === id,
    );
    for (const entry of claimed) entry.state = RECEIVED;
    this.rewardIds = claimed.map((entry) => entry.id);
    this.receivedIds.push(...this.rewardIds);
    this.canReceiveIds = id === undefined ? [] : this.canReceiveIds.filter((other) => other !== id);
    this.checkRed();
    // Sent last, when states, ids and dot are up to date. The list isn't sorted again here; the
    // window does that on this event.
    vemo.message.dispatchEvent(GameEvent.FunctionReceiveReward);
  }

  handleData(): void {
    for (const entry of this.result) {
      // Received wins if an id should be in both arrays.
      if (this.receivedIds.includes(entry.id)) entry.state = RECEIVED;
      else entry.state = this.canReceiveIds.includes(entry.id) ? CANRECEIVE : CANTRECEIVE;
    }
    this.sortData();
  }

  sortData(): void {
    // Equal ranks give 0, which lets the row's own `sort` decide. The array is sorted in place.
    this.result.sort((a, b) => ORDER.indexOf(a.state) - ORDER.indexOf(b.state) || a.sort - b.sort);
  }

  /** Makes at most one entry claimable, and says whether it is to be announced. Before the first answer it says nothing. */
  hasNewOpen(callback: (show: boolean, entry?: FunctionPreviewInfo) => void): void {
    // The callback isn't called at all here; past this line it is called exactly once.
    if (this.result.length === 0) return;
    // The first in list order. If several were reached at once, the others wait for later calls.
    const reached = this.result.find(isNewlyReached);
    if (!reached) return callback(false);
    reached.state = CANRECEIVE;
    this.sortData();
    this.canReceiveIds.push(reached.id);
    vemo.message.dispatchEvent(GameEvent.FunctionPreviewUpdate, undefined);
    // Without `iconPush` the entry becomes claimable all the same, only without being announced.
    if (reached.iconPush) callback(true, reached);
    else callback(false);
  }

  /** The condition in words. */
  checkCondition(kind: PredictionCondEnum, param: string, short: boolean, entry: FunctionPreviewInfo): string {
    const condition = previewConditions[kind];
    if (!condition) return "";
    const numbers = numbersOf(param);
    // A condition without a short form falls through to the full description.
    if (short && condition.short) return condition.short(...numbers);
    return texts.fill(entry.description, ...condition.values(...numbers));
  }

  checkRed(): void {
    // Both are needed: the feature itself must be open, and something must be waiting to be
    // claimed.
    const lit = FunctionManager.instance.IsOpen(FunctionOpenEnum.PREDICTION) && this.canReceiveIds.length > 0;
    setDot(RedDef.Red_Main_FuncPreview, lit);
  }

  CheckIconOpen(): boolean {
    return !this.isAllReceived && this.getFirstFunctionInfo() !== undefined;
  }

  /** What the main screen's button presents: the next to come, else one to claim. */
  getFirstFunctionInfo(): FunctionPreviewInfo | undefined {
    // In a sorted list this finds the entry with the lowest `sort` among those of the wanted
    // state.
    const first = (wanted: FUNCTIONPREVIEW_REWARD_STATE) => this.result.find(({ state }) => state === wanted);
    return first(CANTRECEIVE) ?? first(CANRECEIVE);
  }

  onClearRewardIds(): void {
    this.rewardIds = [];
  }
}

registerModel(FunctionPreviewModel);

/**
 * Merges the class into the shared interface, which gives `models.FunctionPreviewModel` its type.
 */
declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    FunctionPreviewModel: FunctionPreviewModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    /** True when the last one has been claimed. */
    [GameEvent.FunctionPreviewUpdate]: boolean | undefined;
  }
}
