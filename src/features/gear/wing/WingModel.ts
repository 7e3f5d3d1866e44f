import { BackTypeEnum } from "../../../config/openEnums.ts";
import type { Back, BackUpgradeItem } from "../../../config/records/backs.ts";
import {
  BaseModel,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type OnOk,
  PlayerHelper,
  RedDef,
  registerModel,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import type { BoolValue } from "../../../net/messages/envelope.ts";
import type { BackInfoDto, BackItemDto, BackUpgradeDto } from "../../../net/messages/mounts.ts";
import { StarRules } from "../shared/StarRules.ts";

/** The levels of the wing properties, which all normal wings share, and the senior wings with their stars. */
export class WingModel extends BaseModel {
  /** Missing until the server has sent it. */
  wingInfo: BackInfoDto | undefined;

  readonly stars = new StarRules<Back>({
    rows: () => this.backSeniorCfgList,
    costs: () => DataCache.tables.TbBackSeniorUpgrade,
    fragmentOf: (row) => row.itemId,
    owned: (id) => this.wingInfo?.itemMap?.get(id),
  });

  get backNormalCfg(): Back[] {
    return DataCache.tables.TbBack.getDataList().filter(({ type }) => type === BackTypeEnum.NORMAL);
  }

  get backSeniorCfgList(): Back[] {
    return DataCache.tables.TbBack.getDataList().filter(({ type }) => type !== BackTypeEnum.NORMAL);
  }

  get wornId(): number {
    return this.wingInfo?.curId ?? 0;
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, this.checkRed);
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.BACK) this.checkRed();
    });
    this.catchUpBy(() => this.catchUp(), { daily: false });
  }

  override AddNetListener(): void {
    for (const sub of [1, 2, 3, 4, 5, 6, 7, 8, 9] as const) {
      this.RegisterNetListener<unknown>(ProtoCmdData[`CMD_50_${sub}`]);
    }
  }

  onBackInfoReq(done?: OnOk<BackInfoDto>): void {
    ProtoService.C2S_50_1((info) => {
      this.onBackInfoRet(info);
      done?.(info);
    });
  }

  onBackInfoRet(info: BackInfoDto | undefined): void {
    this.wingInfo = info && { ...info, itemMap: info.itemMap ?? new Map() };
    this.announceGrowth();
  }

  onBackWearReq(id: number, done?: OnOk<BoolValue>): void {
    ProtoService.C2S_50_2({ value: id }, this.thenWear(id, done));
  }

  onBackCancelWearReq(id: number, done?: OnOk<BoolValue>): void {
    ProtoService.C2S_50_3({ value: id }, this.thenWear(0, done));
  }

  onBackUpgradeReq(propertyType: number, count: number, done?: OnOk<BackUpgradeDto>): void {
    ProtoService.C2S_50_4({ values: [propertyType, count] }, (property) => {
      this.wingInfo?.upgradeInfoMap?.set(propertyType, property);
      done?.(property);
      this.announceGrowth();
    });
  }

  /** Unlocks the wing, or adds a star to one that is owned. */
  onBackSeniorUpgradeReq(id: number, done?: OnOk<BackItemDto>): void {
    ProtoService.C2S_50_8({ value: id }, (wing) => {
      this.wingInfo?.itemMap?.set(id, wing);
      done?.(wing);
      this.announceGrowth();
    });
  }

  checkUnlock(id: number): boolean {
    const row = DataCache.tables.TbBack.get(id);
    if (!row) return false;
    return row.type === BackTypeEnum.NORMAL ? this.checkNormalUnlock(id) : this.stars.isOwned(id);
  }

  /** The lowest property decides. */
  checkNormalUnlock(id: number): boolean {
    const row = DataCache.tables.TbBack.get(id);
    const properties = this.wingInfo?.upgradeInfoMap;
    return !!row && !!properties && [...properties.values()].every(({ level = 0 }) => level >= row.unlockLevel);
  }

  getUpgradeItemCfgByLv(propertyType: number, level: number): BackUpgradeItem | undefined {
    return DataCache.tables.TbBackUpgrade.get(level)?.item.get(propertyType);
  }

  /** The dot wants a level's whole cost, whatever is paid of it. */
  checkRed(): void {
    if (!this.wingInfo || !FunctionManager.instance.IsOpen(FunctionOpenEnum.BACK)) return;
    const canUpgrade = [...(this.wingInfo.upgradeInfoMap ?? [])].some(([type, { level = 0 }]) => {
      const cost = this.getUpgradeItemCfgByLv(type, level)?.upgradeItem;
      return cost && PlayerHelper.canPay(cost);
    });
    setDot(RedDef.Red_Back_Strengthen, canUpgrade);
    setDot(RedDef.Red_Back_Senior, this.stars.anyCanUnlock || this.stars.anyCanStar);
  }

  /** After a refusal too the worn wing is announced, so that all draw what is really worn. */
  private thenWear(id: number, done: OnOk<BoolValue> | undefined): OnOk<BoolValue> {
    return (answer) => {
      if (answer.value && this.wingInfo) this.wingInfo.curId = id;
      done?.(answer);
      this.announceWorn();
    };
  }

  /** A wing that only the server knows to be unlocked would be refused from then on: the window asks for nothing. */
  private catchUp(): void {
    const before = this.wornId;
    this.onBackInfoReq(() => {
      if (this.wornId !== before) this.announceWorn();
    });
  }

  private announceWorn(): void {
    vemo.message.dispatchEvent(GameEvent.BackChange, this.wornId);
  }

  /** The backpack's push came before the answer, when the old level still stood: so the dots are due again. */
  private announceGrowth(): void {
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.BackInfoUpgrade);
  }
}

registerModel(WingModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    WingModel: WingModel;
  }
}
