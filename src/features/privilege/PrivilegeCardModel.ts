import type { PrivilegeEnum } from "../../config/enums.ts";
import { PrivilegeCardEnum, PrivilegeCardActivatedEnum as State } from "../../config/openEnums.ts";
import {
  BaseModel,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  type OnError,
  type OnOk,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../game/kit.ts";
import type { BoolValue, PrivilegeCardInfoDto, PrivilegeCardItemDto } from "../../net/messages/index.ts";
import { cardRow, cardRows, goodsOfCard, isTribalLevel } from "./cardRows.ts";
import { PrivilegeCardService } from "./PrivilegeCardService.ts";

/** The term, and the end, of a card that has none. */
export const PERMANENT = -1;
const DAY_MS = 86_400_000;

const isOpen = (gate: FunctionOpenEnum): boolean => FunctionManager.instance.IsOpen(gate);
const paysDaily = (cardId: number): boolean => Boolean(cardRow(cardId)?.dailyReward.length);

/** The player's cards and the sums of their privileges. A card is owned while the server lists it: its end is only shown. */
export class PrivilegeCardModel extends BaseModel {
  itemMap = new Map<number, PrivilegeCardItemDto>();
  /** The server's sums by kind; none before its first word. */
  privilegeMap: Map<number, number> | undefined;
  idList: number[] = [];
  private _privilegeOpenDic: Map<number, FunctionOpenEnum> | undefined;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.ShopGoodsBought, (_event, goodsId) => {
      const card = cardRows().find(({ shopGoodsId }) => shopGoodsId === goodsId);
      if (!card) return;
      this.askSoon("Cards", () => this.infoReq(), 0);
      vemo.message.dispatchEvent(GameEvent.PrivilegeCardUpdate, card.id);
    });
  }

  // Privileges

  getPrivilegeByType(kinds: readonly PrivilegeEnum[]): number {
    let sum = 0;
    for (const kind of kinds) {
      const value = this.privilegeMap?.get(kind);
      if (value && this.CheckPrivilegeOpen(kind)) sum += value;
    }
    return sum;
  }

  /** A kind has the gate of the last gated card that grants it. Without one it counts for nothing. */
  CheckPrivilegeOpen(kind: PrivilegeEnum): boolean {
    this._privilegeOpenDic ??= new Map(
      cardRows().flatMap(({ functionOpenId: gate, privilege }) =>
        gate ? privilege.map(({ type }) => [type, gate] as const) : [],
      ),
    );
    const gate = this._privilegeOpenDic.get(kind);
    return gate !== undefined && isOpen(gate);
  }

  // Cards

  /** A term runs from the midnight before the card was gained. */
  getPrivilegeCardEndStamp(cardId: number): [state: State, end: number] {
    const card = this.itemMap.get(cardId);
    if (!card) return [State.NONE, 0];
    if (cardId === PrivilegeCardEnum.DAILY_GIFT) return [State.CAN_RECEIVE, DateHelper.getNextDayZeroTime()];
    const { durationDay = 0, gainTime = 0n } = card;
    if (durationDay === PERMANENT) return [State.ACTIVATED, PERMANENT];
    return [State.ACTIVATED, DateHelper.getDayZeroTime(Number(gainTime)) + durationDay * DAY_MS];
  }

  isDailyRecived(cardId: number): boolean {
    return Boolean(this.itemMap.get(cardId)?.received);
  }

  checkPrivilegeCardStatus(cardId: number): State {
    const [state] = this.getPrivilegeCardEndStamp(cardId);
    if (state === State.NONE) return state;
    if (this.isDailyRecived(cardId)) return State.RECEIVED;
    return paysDaily(cardId) ? State.CAN_RECEIVE : state;
  }

  hasCanReceivedCard(): boolean {
    return this.getPrivileCardIdList().some((id) => this.checkPrivilegeCardStatus(id) === State.CAN_RECEIVE);
  }

  /** What the list shows. The tribe's levels have a window of their own. */
  getPrivileCardIdList(): number[] {
    this.idList = cardRows()
      .filter((row) => !row.functionOpenId || (!isTribalLevel(row) && isOpen(row.functionOpenId)))
      .map(({ id }) => id);
    this.sortId();
    return this.idList;
  }

  /** By id, with the daily gift first until it is taken, and last from then on. */
  sortId(): void {
    const { DAILY_GIFT } = PrivilegeCardEnum;
    const giftPlace = this.isDailyRecived(DAILY_GIFT) ? 1 : -1;
    const place = (id: number): number => (id === DAILY_GIFT ? giftPlace : 0);
    this.idList.sort((a, b) => place(a) - place(b) || a - b);
  }

  checkRed(): void {
    const lit = isOpen(FunctionOpenEnum.PRIVILEGE_CARD) && this.hasCanReceivedCard();
    setDot(RedDef.Red_Privilege_Card_OneKey_Button, lit);
  }

  // What the player does

  infoReq(done?: () => void): void {
    this.privilegeCardInfoReq((info) => {
      this.take(info);
      done?.();
      this.checkRed();
      vemo.message.dispatchEvent(GameEvent.PrivilegeUpdate);
      vemo.message.dispatchEvent(GameEvent.ActivityOpenChanged, FunctionOpenEnum.PRIVILEGE_CARD);
    });
  }

  /** The cards are known anew with the next `PrivilegeUpdate`. */
  buyCard(cardId: number): void {
    const goods = goodsOfCard(cardId);
    if (goods) models.ShopModel.buy(goods);
  }

  receiveReward(cardId: number, done?: () => void): void {
    this.privilegeCardReceiveReq(cardId, () => this.markReceived([cardId], done));
  }
  receiveRewardOneKey(done?: () => void): void {
    this.privilegeCardReceiveOneKeyReq(() => this.markReceived([...this.itemMap.keys()].filter(paysDaily), done));
  }

  // Requests and answers

  privilegeCardInfoReq(onOk?: OnOk<PrivilegeCardInfoDto>, onErr?: OnError): void {
    ServerService.reqUnique(PrivilegeCardService.privilegeCardInfo(), onOk, onErr);
  }
  privilegeCardReceiveReq(cardId: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(PrivilegeCardService.privilegeCardReceive(cardId), onOk, onErr);
  }
  privilegeCardReceiveOneKeyReq(onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(PrivilegeCardService.privilegeCardReceiveOneKey(), onOk, onErr);
  }

  /** At the login. */
  onPrivilegeCardInfoRet(info: PrivilegeCardInfoDto | undefined): void {
    this.take(info);
    this.checkRed();
  }

  private take({ itemMap = new Map(), privilegeMap = new Map() }: PrivilegeCardInfoDto = {}): void {
    this.itemMap = itemMap;
    this.privilegeMap = privilegeMap;
  }

  /** Any answer but an error means that it was paid, whatever its value. */
  private markReceived(cardIds: readonly number[], done: (() => void) | undefined): void {
    for (const cardId of cardIds) {
      const card = this.itemMap.get(cardId);
      if (card) card.received = true;
    }
    done?.();
    this.checkRed();
  }
}

registerModel(PrivilegeCardModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    PrivilegeCardModel: PrivilegeCardModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.PrivilegeCardUpdate]: number;
  }
}
