import type { BattlePropertyFormula } from "../../../config/records/beans.ts";
import type { Title } from "../../../config/records/classes.ts";
import {
  BaseModel,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type ItemAmount,
  type OnOk,
  PlayerHelper,
  RedDef,
  registerModel,
  setDot,
  vemo,
  whenTrue,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import type { TitleInfo, TitleMissionInfo, TitlePushInfo } from "../../../net/messages/appearance.ts";
import type { BoolValue } from "../../../net/messages/envelope.ts";

/** A property with the formula "-1" is shown already, but only a later title lets it be raised. */
export const isLevelable = ({ formula }: Pick<BattlePropertyFormula, "formula">): boolean => formula !== "-1";

/** The player's rank on the class ladder: its missions, and the levels of its properties. */
export class TitleModel extends BaseModel {
  /** Asked for once titles are open. */
  titleInfo: TitleInfo | undefined;
  /** A higher title has come, and the class window hasn't celebrated it yet. */
  bTitleUpgrade = false;

  override AddNetListener(): void {
    const { CMD_7_1, CMD_7_2, CMD_7_3, CMD_7_4, CMD_7_50, CMD_64_2 } = ProtoCmdData;
    for (const command of [CMD_7_1, CMD_7_3, CMD_7_4]) this.RegisterNetListener(command);
    this.RegisterNetListener(CMD_7_2);
    this.RegisterNetListener(CMD_7_50, this.onTitlePushInfoRet);
    this.RegisterNetListener(CMD_64_2, this.onTitleInfoPush);
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      const askAgain = (): void => this.askSoon("Title", () => this.onTitleInfoReq());
      if (id === FunctionOpenEnum.TITLE) ProtoService.C2S_7_1(this.taking(), askAgain);
    });
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, this.checkCanUpgradeRed);
    // Missions and promotions may have been told to nobody, and so may the first title.
    this.catchUpBy(() => FunctionManager.instance.IsOpen(FunctionOpenEnum.TITLE) && this.onTitleInfoReq());
  }

  get title(): Title | undefined {
    return DataCache.tables.TbTitle.get(this.getTitleId());
  }
  get missions(): readonly TitleMissionInfo[] {
    return this.titleInfo?.missionInfos ?? [];
  }

  getTitleId(): number {
    return this.titleInfo?.titleId ?? 0;
  }
  levelOf(propertyType: number): number {
    return this.titleInfo?.levelMap?.get(propertyType) ?? 0;
  }
  getTitlePropertyAllLv(): number {
    return [...(this.titleInfo?.levelMap?.values() ?? [])].reduce((sum, level) => sum + level, 0);
  }
  getTitlePropertyUpgradeMaxLv(): number | undefined {
    const { title } = this;
    return title && title.levelUpper * title.propertyRewards.filter(isLevelable).length;
  }
  /** The first title at which the property can be raised. */
  getPropertyRewardsOpenTitleId(propertyType: number): number | undefined {
    return DataCache.tables.TbTitle.getDataList().find(({ propertyRewards }) =>
      propertyRewards.some((reward) => reward.type === propertyType && isLevelable(reward)),
    )?.id;
  }
  /** The price of bringing any one property to that level. Only its first item counts. */
  getTitleLvUpCost(level: number): readonly ItemAmount[] | undefined {
    const titleId = this.getTitleId();
    return DataCache.tables.TbTitleLevel.getDataList().find((row) => row.titleId === titleId && row.level === level)
      ?.cost;
  }
  /** The trial that has to be won to leave this title; 0 where there is none. */
  checkTollgateId(): number | undefined {
    return this.title?.tollgateId;
  }

  checkMissionFinish(): boolean {
    return this.missions.every((mission) => mission.received);
  }
  checkUpgradeFinish(): boolean {
    return this.getTitlePropertyAllLv() >= (this.getTitlePropertyUpgradeMaxLv() ?? Number.POSITIVE_INFINITY);
  }
  checkMissionAndUpgradeFinish(): boolean {
    return this.checkMissionFinish() && this.checkUpgradeFinish();
  }

  onTitleInfoReq(onOk?: OnOk<TitleInfo>): void {
    ProtoService.C2S_7_1(this.taking(onOk));
  }
  onTitleReceiveMissionReq(missionId: number, onOk?: OnOk<BoolValue>): void {
    ProtoService.C2S_7_2(
      { value: missionId },
      whenTrue(() => this.onTitleReceiveMissionRet(missionId), onOk),
    );
  }
  onTitlePromoteReq(onOk?: OnOk<TitleInfo>): void {
    ProtoService.C2S_7_3(this.taking(onOk));
  }
  /** Answers whether the gate let the request through. */
  onTitleLevelUpReq(propertyType: number, onOk?: OnOk<TitleInfo>): boolean {
    return ProtoService.C2S_7_4({ value: propertyType }, this.taking(onOk));
  }

  /** The list never grows: a mission that isn't in it belongs to another title. */
  onTitlePushInfoRet({ missionInfos: pushed = [] }: TitlePushInfo): void {
    this.changeMissions((mission) => pushed.findLast(({ missionId }) => missionId === mission.missionId) ?? mission);
  }

  onTitleInfoPush(info: TitleInfo): void {
    this.take(info);
    vemo.message.dispatchEvent(GameEvent.TitleInfoPush);
  }

  checkRed(): void {
    setDot(
      RedDef.Red_Title_Reward,
      this.missions.some((one) => one.canReceive),
    );
    this.checkCanUpgradeRed();
  }

  /** The cap isn't looked at: there is no price beyond it. */
  checkCanUpgradeRed(): void {
    const canPay = (this.title?.propertyRewards ?? []).filter(isLevelable).some(({ type }) => {
      const price = this.getTitleLvUpCost(this.levelOf(type) + 1)?.[0];
      return price && PlayerHelper.canPay(price);
    });
    setDot(RedDef.Red_Title_Property_Upgrade, canPay);
  }

  private onTitleReceiveMissionRet(missionId: number): void {
    this.changeMissions((one) => (one.missionId === missionId ? { ...one, canReceive: false, received: true } : one));
  }

  private changeMissions(change: (mission: TitleMissionInfo) => TitleMissionInfo): void {
    if (this.titleInfo) this.titleInfo.missionInfos = this.missions.map(change);
    this.changed();
  }

  private taking(onOk?: OnOk<TitleInfo>): (info: TitleInfo) => void {
    return (info) => {
      this.take(info);
      onOk?.(info);
    };
  }

  private take(info: TitleInfo): void {
    if (this.titleInfo && this.getTitleId() < (info.titleId ?? 0)) this.bTitleUpgrade = true;
    this.titleInfo = { ...info, levelMap: info.levelMap ?? new Map() };
    this.changed();
  }

  private changed(): void {
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.TitleUpdate);
  }
}

registerModel(TitleModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    TitleModel: TitleModel;
  }
}
