import { DataCache } from "../../config/DataCache.ts";
import { UseLogicType } from "../../config/enums.ts";
import { byKey } from "../../framework/collections/byKey.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { vemo } from "../../framework/vemo.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { BackpackDataPush, BoolValue, PlayerInfoResult } from "../../net/messages/index.ts";
import { ProxyRewards } from "../common/Rewards.ts";

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    /** None when the whole backpack has come. */
    [GameEvent.BackpackDataUpdate]: BackpackDataPush | null;
    [GameEvent.BackpackItemRecoverUpdate]: Items;
    [GameEvent.OnBackpackDataAdd]: Gain;
  }
}

type Items = ReadonlyMap<number, bigint>;

/** What there is more of an item than before, and why. */
export interface Gain {
  readonly traceId: number;
  readonly itemId: number;
  readonly itemCount: bigint;
}

/** The part of `LoginModel` that knows what the player owns: the one source of all item counts. */
export class Backpack extends BaseModel {
  backpackItemMap = new Map<number, bigint>();
  /** For goods that grow back by themselves: when the present period began. */
  itemRecoverMap = new Map<number, bigint>();
  /** The gifts whose content the player picks. */
  optionalGiftMap = new Dictionary<number, bigint>();

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_6_34);
    this.RegisterNetListener(ProtoCmdData.CMD_6_58, this.onS2CBackpackDataPush);
  }

  getBackItemById(itemId: number): bigint {
    return this.backpackItemMap.get(itemId) ?? 0n;
  }

  getBackItemByIdAndFormat(itemId: number): string {
    if (itemId) return this.getNumFormat(this.getBackItemById(itemId));
    vemo.log.logModel("获取背包数据、数据转换错误，请检查参数");
    return "";
  }

  getNumFormat(value: number | bigint): string {
    return StringUtil.numberToThousand(Number(value));
  }

  getItemRecoverTime(itemId: number): bigint | undefined {
    return this.itemRecoverMap.get(itemId);
  }

  /** Adds to the times that are known. */
  setItemRecoverMap(times: Items | undefined): void {
    if (!times) return;
    for (const [itemId, time] of times) this.itemRecoverMap.set(itemId, time);
    vemo.message.dispatchEvent(GameEvent.BackpackItemRecoverUpdate, times);
  }

  /** `values`: the gift's item id, and which of its contents is taken. */
  C2SUseOptionalGift(values: number[], onDone?: (answer: BoolValue) => void): void {
    ProtoService.C2S_6_34({ values }, (answer) => {
      onDone?.(answer);
      if (answer.value) vemo.message.dispatchEvent(GameEvent.OptionalGiftUseSuccess);
    });
  }

  onBackpackDataPush(push: BackpackDataPush): void {
    vemo.log.logBattle2(push, "背包更新");
    const gains = this.takeCounts(push);
    if (push.tip && (push.traceId ?? 0) > 0) ProxyRewards.Show(gains);
    if (byKey(push.newData).some(([itemId]) => useLogicOf(itemId) === UseLogicType.GIFT_OPTIONAL)) {
      vemo.message.dispatchEvent(GameEvent.OptionalGiftUpdate);
    }
    vemo.log.logModel2(push, "player 背包数据推送更新:");
    vemo.message.dispatchEvent(GameEvent.BackpackDataUpdate, push);
  }

  onS2CBackpackDataPush({ itemRecoverMap }: BackpackDataPush): void {
    this.setItemRecoverMap(itemRecoverMap);
  }

  protected takeBackpack(info: PlayerInfoResult): void {
    this.backpackItemMap = new Map(info.backpackInfo?.itemMap);
    this.readOptionalGifts();
    this.setItemRecoverMap(info.backpackInfo?.itemRecoverMap);
  }

  /** Takes the new counts over and answers what there is more than before. */
  private takeCounts({ newData, traceId = 0 }: BackpackDataPush): Gain[] {
    const gains: Gain[] = [];
    for (const [itemId, count] of byKey(newData)) {
      const logic = useLogicOf(itemId);
      // A soul is a thing of its own: whatever comes is new.
      const itemCount = logic === UseLogicType.SOUL ? count : count - this.getBackItemById(itemId);
      if (logic === UseLogicType.GIFT_OPTIONAL) this.setOptionalGift(itemId, count);
      this.backpackItemMap.set(itemId, count);
      vemo.log.logModel(`player 背包数据更新 key: ${itemId}, value: ${count}`);
      if (itemCount <= 0n) continue;
      const gain = { traceId, itemId, itemCount };
      vemo.message.dispatchEvent(GameEvent.OnBackpackDataAdd, gain);
      gains.push(gain);
    }
    return gains;
  }

  private readOptionalGifts(): void {
    const lines = ["背包数据返回"];
    // The last one may have gone while the connection was away.
    let changed = this.optionalGiftMap.size > 0;
    this.optionalGiftMap.Clear();
    for (const [itemId, count] of byKey(this.backpackItemMap)) {
      lines.push(`key: ${itemId}, value: ${count}`);
      if (useLogicOf(itemId) !== UseLogicType.GIFT_OPTIONAL) continue;
      this.setOptionalGift(itemId, count);
      changed = true;
    }
    vemo.log.logModel(lines.join("\n"));
    if (changed) vemo.message.dispatchEvent(GameEvent.OptionalGiftUpdate);
  }

  private setOptionalGift(itemId: number, count: bigint): void {
    if (count > 0n) this.optionalGiftMap.Set(itemId, count);
    else this.optionalGiftMap.Delete(itemId);
  }
}

const useLogicOf = (itemId: number): UseLogicType | undefined =>
  DataCache.tables.TbGeneralItem.get(itemId)?.useLogic?.logic;
