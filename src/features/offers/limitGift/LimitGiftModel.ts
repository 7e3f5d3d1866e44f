import { Logger } from "../../../framework/log/Logger.ts";
import { Pages } from "../../../game/common/offers/Pages.ts";
import { GuideManager } from "../../../game/guide/GuideManager.ts";
import {
  BaseModel,
  DataCache,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  registerModel,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import type { BoxLimitGiftInfoDto, LimitGiftDto, LimitGiftItemDto } from "../../../net/messages/shop.ts";
import { refreshEntry } from "../shared.ts";
import { type LimitGiftEntry, LimitGiftType, rowOf } from "./LimitGiftEntry.ts";
import { ProxyLimitGift } from "./LimitGiftWindow.ts";

const { LIMIT_GIFT, BOX_LIMIT_GIFT } = FunctionOpenEnum;
const HOUR = 3_600_000;

/** The short-lived offers that the player's progress has unlocked, and that he hasn't bought. */
export class LimitGiftModel extends BaseModel {
  readonly pages = new Pages(
    () => this.GetlimitGiftItems(),
    ({ type, config_id }) => `${type}_${config_id}`,
  );
  private entries: LimitGiftEntry[] = [];

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === LIMIT_GIFT) this.C2SLimitGiftInfo();
      if (id === BOX_LIMIT_GIFT) this.C2SLimitBoxInfo();
    });
    this.RegisterMessageListener(GameEvent.ShopGoodsBought, (_event, goodsId) => {
      const bought = this.entries.find((entry) => rowOf(entry)?.shopGoodsId === goodsId);
      if (bought) this.remove(bought.type, bought.config_id);
      // In any case: its time or a push may have removed it meanwhile, and the window still shows it.
      this.tellOfChange();
    });
    this.catchUpBy(() => {
      this.C2SLimitGiftInfo();
      this.C2SLimitBoxInfo();
    });
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_54_1);
    this.RegisterNetListener(ProtoCmdData.CMD_54_2);
    this.RegisterNetListener(ProtoCmdData.CMD_54_50, this.S2CLimitGiftUnlockPush);
    this.RegisterNetListener(ProtoCmdData.CMD_54_51, this.S2CLimitBoxUnlockPush);
  }

  IsGiftOpen(): boolean {
    return FunctionManager.instance.IsOpen(LIMIT_GIFT);
  }
  IsBoxOpen(): boolean {
    return FunctionManager.instance.IsOpen(BOX_LIMIT_GIFT);
  }
  CheckIconOpen(): boolean {
    return (this.IsGiftOpen() || this.IsBoxOpen()) && this.GetlimitGiftItems().length > 0;
  }

  /** The one that ends first comes first. Reading the list drops what has expired. */
  GetlimitGiftItems(): readonly LimitGiftEntry[] {
    const now = DateHelper.getTime();
    this.entries = this.entries
      .filter(({ expireTime }) => expireTime > now)
      .sort((a, b) => a.expireTime - b.expireTime);
    return this.entries;
  }

  /** None for a gift that the tables don't know. */
  GetlimitGiftStamp({ id = 0, unlockTime = 0n }: LimitGiftItemDto): number | undefined {
    const row = DataCache.tables.TbLimitGift.get(id);
    return row && row.limit * HOUR + Number(unlockTime);
  }

  C2SLimitGiftInfo(): void {
    if (this.IsGiftOpen())
      ProtoService.C2S_54_1((gifts) => this.replace(LimitGiftType.GIFT, () => this.UpdateGiftItems(gifts)));
  }
  C2SLimitBoxInfo(): void {
    if (this.IsBoxOpen())
      ProtoService.C2S_54_2((box) => this.replace(LimitGiftType.BOX, () => this.UpdateBoxItem(box)));
  }

  UpdateGiftItems({ items = [] }: LimitGiftDto): void {
    for (const item of items) {
      const expireTime = this.GetlimitGiftStamp(item);
      if (expireTime === undefined) Logger.logModel2(item, "A limited gift without a row is skipped:");
      else this.entries.push({ config_id: item.id ?? 0, expireTime, type: LimitGiftType.GIFT });
    }
    refreshEntry(LIMIT_GIFT);
  }

  UpdateBoxItem({ curGift = 0, buyFlag, expireTime = 0n }: BoxLimitGiftInfoDto): void {
    this.remove(LimitGiftType.BOX, curGift);
    if (buyFlag || expireTime <= DateHelper.getTime()) return;
    this.entries.push({ config_id: curGift, expireTime: Number(expireTime), type: LimitGiftType.BOX });
    refreshEntry(LIMIT_GIFT);
  }

  S2CLimitGiftUnlockPush(gifts: LimitGiftDto): void {
    if (!this.IsGiftOpen() || !gifts.items?.length) return;
    this.UpdateGiftItems(gifts);
    // Before the opening: a window that is there at once would hear it, and keep its page.
    this.tellOfChange();
    this.popUp();
  }

  /** An open window keeps its pages. */
  S2CLimitBoxUnlockPush(box: BoxLimitGiftInfoDto): void {
    if (!this.IsBoxOpen()) return;
    this.UpdateBoxItem(box);
    this.popUp();
    refreshEntry(BOX_LIMIT_GIFT);
  }

  /** An answer tells of all that is on offer. What it leaves out was bought or has ended, and no push may have said so. */
  private replace(type: LimitGiftType, add: () => void): void {
    const shown = (): string => String(this.GetlimitGiftItems().map(this.pages.keyOf));
    const before = shown();
    this.entries = this.entries.filter((entry) => entry.type !== type);
    add();
    if (shown() !== before) this.tellOfChange();
  }

  private popUp(): void {
    if (!this.CheckIconOpen() || GuideManager.instance.checkGuideShow() || ProxyLimitGift.IsOpened()) return;
    ProxyLimitGift.Open((window) => window.updateTollgate(1));
  }

  private remove(type: LimitGiftType, configId: number): void {
    const index = this.entries.findIndex((entry) => entry.type === type && entry.config_id === configId);
    if (index >= 0) this.entries.splice(index, 1);
  }

  private tellOfChange(): void {
    vemo.message.dispatchEvent(GameEvent.LimitGiftChange);
    refreshEntry(LIMIT_GIFT);
  }
}

registerModel(LimitGiftModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    LimitGiftModel: LimitGiftModel;
  }
}
