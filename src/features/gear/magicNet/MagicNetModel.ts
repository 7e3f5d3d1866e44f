/*
 * Keeps the server's record of the player's net and answers questions about it: its level, what is
 * paid towards the next one, which balls are unlocked and which is ridden. Replies come in through
 * MagicNetService and are stored in info, from which the getters read afresh at each call. The
 * rules for senior balls lie in MagicNetSeniorModel, which in turn reads the owned balls from
 * here. Before a record has come, the level is 0 and no senior ball is owned.
 */
import type { MagicNetBall, MagicNetUpgrade } from "../../../config/records/magicNets.ts";
import {
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  PlayerHelper,
  RedDef,
  registerModel,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import type {
  MagicNetInfoResult,
  MagicNetSeniorInfoResult,
  MagicNetUpgradeInfoResult,
} from "../../../net/messages/mounts.ts";
import { RiddenGearModel, type SeniorInfo } from "../shared/RiddenGearModel.ts";
import { BallType } from "./MagicNetSeniorModel.ts";
import { MagicNetService } from "./MagicNetService.ts";

/**
 * The smithing dot needs at least this item in the backpack, and the smith page shows it as its
 * currency.
 */
export const NET_SMITH_ITEM = 30;

/** The net's level and the player's balls. The ridden ball gives the net its look. */
export class MagicNetModel extends RiddenGearModel<MagicNetInfoResult, MagicNetUpgradeInfoResult> {
  readonly skillCommands = {
    use: ProtoCmdData.CMD_19_8,
    cancel: ProtoCmdData.CMD_19_9,
    push: ProtoCmdData.CMD_19_50,
    event: GameEvent.MagicNetUseSkillUpdate,
  };
  protected readonly redKeys = [RedDef.MagicNet_SmithOneKey, RedDef.MagicNet_Unlock, RedDef.MagicNet_Upgrade];

  protected get service(): typeof MagicNetService {
    return MagicNetService;
  }

  get seniors(): Map<number, SeniorInfo> | undefined {
    return this.info?.hasSeniorMap;
  }

  get seniorMagicNetCfgList(): MagicNetBall[] {
    return models.MagicNetSeniorModel.seniorMagicNetCfgList;
  }

  get upgradeRow(): MagicNetUpgrade | undefined {
    return DataCache.tables.TbMagicNetUpgrade.get(this.getCurLv());
  }

  get smithCount(): number {
    return this.info?.upgradeInfo?.smithCount ?? 0;
  }

  getCurLv(): number {
    return this.info?.upgradeInfo?.level ?? 0;
  }

  /**
   * A level without a row doesn't count as the top; the row must exist and name no upgradeItem.
   */
  checkMagicNetIsMaxLevel(): boolean {
    return this.upgradeRow !== undefined && !this.upgradeRow.upgradeItem;
  }

  checkSeniorMagicNetBallUnlock(ballId: number): boolean {
    return this.seniors?.has(ballId) ?? false;
  }

  /**
   * A normal ball is unlocked by the net's level, any other by being among the owned seniors. An
   * id that the table doesn't know is locked.
   */
  checkUnlock(ballId: number): boolean {
    const row = DataCache.tables.TbMagicNetBall.get(ballId);
    if (!row) return false;
    return row.type === BallType.NORMAL
      ? this.getCurLv() >= row.unlockLevel
      : this.checkSeniorMagicNetBallUnlock(ballId);
  }

  checkIsLockAndCanUnlock(ballId: number): boolean {
    return models.MagicNetSeniorModel.checkCanUnlock(ballId);
  }

  /**
   * A ball that isn't owned gets a made-up entry with star 0 and its table quality, or 1 without a
   * row. The entry isn't put into the map, so asking never makes a ball owned.
   */
  getSeniorMagicNetInfo(id: number): MagicNetSeniorInfoResult {
    return this.seniors?.get(id) ?? { id, quality: DataCache.tables.TbMagicNetBall.get(id)?.quality ?? 1, star: 0 };
  }

  /**
   * The empty map comes first in the spread, so a map in the reply replaces it. It is there for
   * replies that leave the field out, and a missing record stays undefined.
   */
  override infoRet(info: MagicNetInfoResult | undefined): void {
    super.infoRet(info && { hasSeniorMap: new Map(), ...info });
  }

  /** Announced also when the ball is the same as before. */
  changeData_setCurId(ballId: number): void {
    // Without a record there is nowhere to store the id, but the event still goes out.
    if (this.info) this.info.curId = ballId;
    this.announceRide();
  }

  /** Whether the backpack holds what the level still lacks. */
  checkEnoughSmithOnekey(): boolean {
    const cost = this.upgradeRow?.upgradeItem;
    // What is already paid is taken off the price: if a level costs 10 and 3 are paid, 7 in the
    // backpack are enough. At the top level there is no cost, and the answer is false.
    return !!cost && PlayerHelper.checkEnough(cost.itemId, Number(cost.itemCount) - this.smithCount);
  }

  checkCanSmithOneKey(): boolean {
    return (
      PlayerHelper.checkEnough(NET_SMITH_ITEM) &&
      FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.MAGIC_NET) &&
      this.checkEnoughSmithOnekey()
    );
  }

  checkRed(key: string): void {
    // Until the record arrives the dots stay as they are.
    if (!this.info) return;
    // The unlock and star dots belong to the senior model; only the smithing dot is worked out
    // here.
    if (key !== RedDef.MagicNet_SmithOneKey) return models.MagicNetSeniorModel.checkRed(key);
    setDot(key, this.checkCanSmithOneKey());
  }

  protected rideChanged(ballId: number): void {
    this.changeData_setCurId(ballId);
  }

  protected announceRide(): void {
    vemo.message.dispatchEvent(GameEvent.MagicNetBallChange);
  }

  protected passivesOf(ballId: number): readonly number[] | undefined {
    return DataCache.tables.TbMagicNetBall.get(ballId)?.equipPassives;
  }
}

registerModel(MagicNetModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    MagicNetModel: MagicNetModel;
  }
}
