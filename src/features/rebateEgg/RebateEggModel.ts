import type { RebateEgg } from "../../config/records/lottery.ts";
import { ActivityManager } from "../../game/activities/ActivityManager.ts";
import {
  BaseModel,
  DataCache,
  FunctionOpenEnum,
  GameEvent,
  RedDef,
  registerModel,
  setDot,
  vemo,
} from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { ActivityStatusPush } from "../../net/messages/activities.ts";
import type { RebateEggDto } from "../../net/messages/shop.ts";

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    RebateEggModel: RebateEggModel;
  }
}

/** A row of eggs, which what the player pays during the activity unlocks one after another. Sums are in fen. */
export class RebateEggModel extends BaseModel {
  rebateEggInfo: RebateEggDto = {};

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_63_1);
    this.RegisterNetListener(ProtoCmdData.CMD_63_2);
    this.RegisterNetListener(ProtoCmdData.CMD_63_50, this.S2CRechargePush);
  }

  get activity(): ActivityStatusPush | undefined {
    return ActivityManager.instance.GetActivityInfo(FunctionOpenEnum.REBATE_EGG, "OPERATE");
  }

  isRebateEggOpen(): boolean {
    return ActivityManager.instance.IsActivityOpen(FunctionOpenEnum.REBATE_EGG, "OPERATE");
  }

  /** The eggs of the activity's present plan, in their order. */
  get rebateEggCfg(): RebateEgg[] {
    const plan = this.activity?.plan || 1;
    return DataCache.tables.TbRebateEgg.getDataList().filter((egg) => egg.plan === plan);
  }

  /** The page is drawn by the event, also when a lost connection is back. */
  rebateEggInfoReq(): void {
    if (this.isRebateEggOpen()) ProtoService.C2S_63_1((info) => this.change(info));
  }

  rebateEggReceiveReq(eggId: number, onOk?: () => void): void {
    ProtoService.C2S_63_2({ value: eggId }, () => {
      const receiveds = [...new Set(this.rebateEggInfo.receiveds).add(eggId)];
      this.change({ ...this.rebateEggInfo, receiveds });
      onOk?.();
    });
  }

  S2CRechargePush(info: RebateEggDto): void {
    this.change(info);
  }

  checkIsReceive(eggId: number): boolean {
    return this.rebateEggInfo.receiveds?.includes(eggId) ?? false;
  }

  getIsCanReceive(): boolean {
    return this.rebateEggCfg.some(({ id, count }) => this.paid >= count && !this.checkIsReceive(id));
  }

  /** The first egg that isn't claimed; after all of them, the last. */
  getCurCfg(): RebateEgg | undefined {
    const eggs = this.rebateEggCfg;
    return eggs[this.getHasReceiveEggCount()] ?? eggs.at(-1);
  }

  /** What is missing for the first egg that isn't reached, whatever has been claimed. */
  getNextEggNeedRemain(): number {
    const next = this.rebateEggCfg.find(({ count }) => this.paid < count);
    return next ? next.count - this.paid : 0;
  }

  /** From the first egg on, without a gap. */
  getHasReceiveEggCount(): number {
    const eggs = this.rebateEggCfg;
    const firstLeft = eggs.findIndex(({ id }) => !this.checkIsReceive(id));
    return firstLeft < 0 ? eggs.length : firstLeft;
  }

  checkRed(): void {
    setDot(RedDef.Red_RebateEgg_ReceiveBtn, this.getIsCanReceive());
  }

  private get paid(): number {
    return Number(this.rebateEggInfo.accumCharge ?? 0);
  }

  private change(info: RebateEggDto): void {
    this.rebateEggInfo = info;
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.RebateEggUpdateInfo);
  }
}

registerModel(RebateEggModel);
