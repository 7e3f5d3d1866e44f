/*
 * Holds the level, the upgrade and the skins of the treasure box. Requests leave through
 * `EquipService` or `ProtoService`; the level answers meet in the `equipBoxInfo` setter and the
 * skin answers in `setBoxAppearanceInfo`. Both store the data, send an event for the views and set
 * or stop a countdown. When a countdown ends, the state is asked from the server again instead of
 * being worked out here. `checkRed` derives the red dots from the level, the backpack and the open
 * functions.
 */
import { UnlockCondEnum } from "../../config/openEnums.ts";
import type { AutoTreasureBoxCondi } from "../../config/records/equipment.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { AutoOpenBoxState } from "../../game/guide/guideModels.ts";
import {
  Countdown,
  DataCache,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  GeneralItemId,
  type ItemAmount,
  type OnError,
  type OnOk,
  PlayerHelper,
  RedDef,
  RedDotManager,
  registerModel,
  ServerService,
  setDot,
  TipsManager,
  vemo,
} from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { BoxInfoDto, EquipBoxInfoResult, EquipBoxResult } from "../../net/messages/equipment.ts";
import { AutoOpening } from "./AutoOpening.ts";
import { EquipService } from "./EquipService.ts";

const BUSY_OPENING = 900000526;
/** While it is open, it asks for the end of the upgrade itself. */
const LEVEL_WINDOW = "MagicLampUpgradeView";

/** The treasure box with its level and skins. What comes out of it is in `OwnedPieces`, how it opens itself in `AutoOpening`. */
export class EquipmentModel extends AutoOpening {
  /**
   * Empty until the first answer, so readers must expect a missing `curId`.
   */
  boxAppearanceInfo: BoxInfoDto = {};

  /** Whether the panel with the treasure box is shown. The navigation bar's Box tab decides it. */
  private mainBoxIsShown = false;
  private boxInfo: EquipBoxInfoResult | null = null;
  private readonly upgradeTime = new Countdown("boxUpgradeTime");
  private readonly skinTime = new Countdown("boxAppearanceTime");

  override AddMessageListener(): void {
    super.AddMessageListener();
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, this.checkRed);
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, this.checkRed);
    this.catchUpBy(() => this.catchUp(), { daily: false });
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_6_41);
    this.RegisterNetListener(ProtoCmdData.CMD_6_42);
  }

  override Dispose(): void {
    super.Dispose();
    this.unRegisterTime();
    this.clearBoxAppearanceTime();
  }

  getMainBoxIsShow(): boolean {
    return this.mainBoxIsShown;
  }
  /**
   * Stores the flag and sends no event. `BoxNode` redraws on `MainBoxShowState`, which has to
   * follow the change.
   */
  setMainBoxIsShow(shown: boolean): void {
    this.mainBoxIsShown = shown;
  }

  onEquipBoxReq(onOk?: OnOk<EquipBoxResult>): void {
    ServerService.reqUnique(EquipService.equipBox(), onOk);
  }

  onEquipBoxRet(result: EquipBoxResult = {}): void {
    this.curEquipPlan = result.curEquipPlan ?? 1;
    this.tempEquipList = result.tempEquipList?.list ?? [];
    this.equipMap = result.equipMap ?? new Map();
    this.equipList = this.equipMap.get(this.curEquipPlan)?.equipList ?? [];
    // Indexed by part for quick lookup. Should two pieces name the same part, the later one wins.
    this.equipPardMap = new Map(this.equipList.map((piece) => [piece.equipPart ?? 0, piece]));
    this.onHandbookRet(result);
    // Comes last, since the setter sends `BoxLvUpdate` and its listeners should already find the
    // new pieces. Without box info it sends nothing and stops the countdown.
    this.equipBoxInfo = result.equipBoxInfoResult ?? null;
  }

  /**
   * Answers may have been lost with the connection. A piece that only one side knows of would keep the box shut until the next
   * login.
   */
  protected override catchUp(): void {
    // Kept from before the request, because the answer replaces both before `tellChanges` compares
    // them.
    const worn = new Map(this.equipPardMap);
    const waiting = this.tempEquipList;
    const onOk = (): void => {
      this.tellChanges(worn, waiting);
      this.goOn();
    };
    ServerService.reqUnique(EquipService.equipBox(), onOk);
    // Sent directly, not through `C2SBoxAppearanceInfo`, which would refuse with a toast while the
    // box opens itself.
    ProtoService.C2S_6_41(this.takeSkins());
  }

  // The level

  get equipBoxInfo(): EquipBoxInfoResult | null {
    return this.boxInfo;
  }
  set equipBoxInfo(info: EquipBoxInfoResult | null) {
    this.boxInfo = info;
    // Runs before the check for null, because a missing state must also stop the countdown:
    // `upgradeEnd` is then 0.
    this.onRegisterTime();
    if (!info) return;
    vemo.message.dispatchEvent(GameEvent.BoxLvUpdate);
    this.checkRed();
    vemo.log.logModel2(info, "宝箱数据更新");
  }

  /**
   * Level 1 stands in until the server has answered.
   */
  getBoxLv(): number {
    return this.boxInfo?.boxLevel ?? 1;
  }

  get levelRow(): AutoTreasureBoxCondi | undefined {
    return DataCache.tables.TbAutoTreasureBoxCondi.get(this.getBoxLv());
  }

  /** When the running upgrade ends, in the server's milliseconds; 0 while none runs. */
  get upgradeEnd(): number {
    const { upTime: start = 0n, speedTime = 0n } = this.boxInfo ?? {};
    const row = this.levelRow;
    // `upTime` of the box is a start in milliseconds, `upTime` of the row a duration in seconds. A
    // start at 1,000,000 with 60,000 saved and a row of 300 s ends at 940,000 + 300,000 =
    // 1,240,000.
    return row && start > 0n ? Number(start - speedTime) + row.upTime * 1000 : 0;
  }

  /** Each random drop with the first level that has it. The list of a level begins with that of the one before. */
  get boxRandomShowRewards(): { readonly lv: number; readonly item: ItemAmount }[] {
    const rewards: { lv: number; item: ItemAmount }[] = [];
    for (const { id: lv, randomItemShow } of DataCache.tables.TbAutoTreasureBoxCondi.getDataList()) {
      // Skips as many entries as are already collected. If level 1 lists A and level 2 lists A and
      // B, the second round drops one and adds B with level 2. This needs the table in ascending
      // order of level.
      rewards.push(...randomItemShow.slice(rewards.length).map((item) => ({ lv, item })));
    }
    return rewards;
  }

  /** Exactly one segment is still to be bought. */
  checkNext(): boolean {
    // With a row of 5 segments it is true at 4 bought, and false at 3 or 5. It is also false
    // without box info or a row.
    return !!this.boxInfo && this.levelRow?.count === (this.boxInfo.boxExpCount ?? 0) + 1;
  }

  onBuyBoxExpReq(onOk?: OnOk<EquipBoxInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(EquipService.buyBoxExp(), onOk, onErr);
  }
  onUpBoxLevelReq(onOk?: OnOk<EquipBoxInfoResult>): void {
    ServerService.reqUnique(EquipService.upBoxLevel(), onOk);
  }
  /** So many tickets, or so many diamonds. */
  onSpeedUpTimeReq(itemId: number, count: number, onOk?: OnOk<EquipBoxInfoResult>): void {
    ServerService.reqUnique(EquipService.speedUpTime(itemId, count), onOk);
  }

  onEquipBoxInfoResultPush(info: EquipBoxInfoResult): void {
    this.equipBoxInfo = info;
  }
  /**
   * These three are the bare method without a bound `this`, so they must be called on the model,
   * as `EquipService` does.
   */
  readonly onBuyBoxExpRet = this.onEquipBoxInfoResultPush;
  readonly onUpBoxLevelRet = this.onEquipBoxInfoResultPush;
  readonly onSpeedUpTimeRet = this.onEquipBoxInfoResultPush;

  UpdateFamilyAssistId(assistId: string): void {
    if (!this.boxInfo) return;
    // Changed in place and not through the setter, so the countdown and the red dots are left
    // alone.
    this.boxInfo.assistId = assistId;
    vemo.message.dispatchEvent(GameEvent.BoxLvUpdate);
  }

  unRegisterTime(): void {
    this.upgradeTime.stop();
  }

  private onRegisterTime(): void {
    // Also covers the case that no upgrade runs, where the end is 0.
    if (this.upgradeEnd <= DateHelper.getTime()) return this.unRegisterTime();
    this.upgradeTime.start(this.upgradeEnd, {
      onEnd: () => {
        if (!UIModuleManager.isOpen(LEVEL_WINDOW)) this.askSoon("Upgraded", () => this.onEquipBoxReq());
        this.checkRed();
      },
    });
  }

  checkRed(): void {
    const dots = RedDotManager.instance;
    const gate = FunctionManager.instance;
    const { boxExpCount = 0, upTime = 0n } = this.boxInfo ?? {};
    const hasNext = DataCache.tables.TbAutoTreasureBoxCondi.get(this.getBoxLv() + 1) !== undefined;
    // Without box info, at the last level or with the function closed there is no row, and both
    // upgrade dots go out.
    const row = this.boxInfo && hasNext && gate.IsOpen(FunctionOpenEnum.EQUIP_BOX_UPGRADE) ? this.levelRow : undefined;
    const allBought = !!row && boxExpCount >= row.count;
    // Once all segments are bought there is no price, so the dot for buying and the one for
    // upgrading can't be lit together. With a count of 5, buying can light up to 4 and upgrading
    // from 5, if no upgrade runs.
    const price = allBought ? undefined : row?.propData;
    setDot(RedDef.Red_Box_Upgrade, allBought && upTime <= 0n);
    setDot(RedDef.Red_Box_Exp_Buy, price && PlayerHelper.canPay(price));
    const carrots = gate.IsOpen(FunctionOpenEnum.EQUIP_OPEN) ? PlayerHelper.getBackItemById(GeneralItemId.RADISH) : 0;
    dots.SetRedDotNum(RedDef.Red_Box_Count_Update, Number(carrots));
  }

  // The skins

  C2SBoxAppearanceInfo(onDone?: () => void): void {
    if (this.checkIdle()) ProtoService.C2S_6_41(this.takeSkins(onDone));
  }
  C2SBoxAppearanceChange(boxId: number, onDone?: () => void): void {
    if (this.checkIdle()) ProtoService.C2S_6_42({ value: boxId }, this.takeSkins(onDone));
  }

  setBoxAppearanceInfo(info: BoxInfoDto = {}): void {
    this.boxAppearanceInfo = info;
    vemo.message.dispatchEvent(GameEvent.BoxApearanceUpdate);
    const isTimed = DataCache.tables.TbBox.get(info.curId ?? 0)?.condition === UnlockCondEnum.TIME_CON;
    // A skin missing from the owned ones counts as expired at 0, which stops the countdown below.
    const end = info.ownBoxes?.find(({ id }) => id === info.curId)?.expireTime ?? 0n;
    if (!isTimed || end <= DateHelper.getTime()) return this.clearBoxAppearanceTime();
    this.skinTime.start(end, {
      onEnd: () => {
        // Must come before the request: `checkIdle` turns it down as long as the automatic opening
        // runs.
        this.onStopAutoOpenBox();
        this.C2SBoxAppearanceInfo();
      },
    });
  }

  clearBoxAppearanceTime(): void {
    this.skinTime.stop();
  }

  private takeSkins(onDone?: () => void): (info: BoxInfoDto) => void {
    return (info) => {
      // Stored before `onDone` runs, so a window opened by it finds the new skins.
      this.setBoxAppearanceInfo(info);
      onDone?.();
    };
  }

  /** A box that opens itself keeps its skin, and says so. */
  private checkIdle(): boolean {
    const isIdle = this.autoOpenState === AutoOpenBoxState.Stop;
    if (!isIdle) TipsManager.toastText(BUSY_OPENING);
    return isIdle;
  }
}

registerModel(EquipmentModel);

declare module "../../framework/models/ModelManager.ts" {
  // Adds the model to the type of `models`; the registration above is what adds it at run time.
  interface Models {
    EquipmentModel: EquipmentModel;
  }
}
