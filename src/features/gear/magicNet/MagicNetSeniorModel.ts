/*
 * Holds the rules by which senior balls are unlocked and starred, and the ball that is selected at
 * the moment. StarRules gets its rows, costs and owned entries through functions, so it works with
 * the tables and the player's record as they are when asked. The selection is shared by the senior
 * page and the preview.
 */
import type { MagicNetBall } from "../../../config/records/magicNets.ts";
import { DataCache, FunctionOpenEnum, GameEvent, models, RedDef, registerModel, vemo } from "../../../game/kit.ts";
import { SeniorDotsModel } from "../shared/SeniorDotsModel.ts";
import { StarRules } from "../shared/StarRules.ts";

export enum BallType {
  /** Comes with a level of the net. */
  NORMAL = 1,
  /** Is unlocked with its fragments. */
  SENIOR,
}

/** The senior balls' rules, and which of them their page shows. */
export class MagicNetSeniorModel extends SeniorDotsModel<MagicNetBall> {
  readonly stars: StarRules<MagicNetBall> = new StarRules<MagicNetBall>({
    rows: () => this.seniorMagicNetCfgList,
    costs: () => DataCache.tables.TbMagicNetBallUpgrade,
    fragmentOf: (row) => row.itemId,
    owned: (id) => models.MagicNetModel.seniors?.get(id),
  });
  readonly dots = { gate: FunctionOpenEnum.MAGIC_NET, unlock: RedDef.MagicNet_Unlock, star: RedDef.MagicNet_Upgrade };
  private selected: MagicNetBall | undefined;

  get seniorMagicNetCfgList(): MagicNetBall[] {
    // The list is filtered anew at each call, so a caller may change its own copy but shouldn't
    // compare two lists by identity.
    return DataCache.tables.TbMagicNetBall.getDataList().filter(({ type }) => type === BallType.SENIOR);
  }

  get currMagicNetCfg(): MagicNetBall | undefined {
    return this.selected;
  }

  /**
   * The event goes out at each assignment, even when the same ball is set again.
   */
  set currMagicNetCfg(row: MagicNetBall | undefined) {
    this.selected = row;
    vemo.message.dispatchEvent(GameEvent.MagicNetBallSelectChange);
  }

  checkMagicNetBallUnlock(ballId: number): boolean {
    return this.stars.isOwned(ballId);
  }
}

registerModel(MagicNetSeniorModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    MagicNetSeniorModel: MagicNetSeniorModel;
  }
}
