/*
 * Keeps the state of the two treasury pools as the server last told it, and sends their info and
 * draw requests. Accepted answers pass through one private method that replaces the whole result
 * before the caller's callback runs. The prizes, the guarantee and a reward's place are not stored
 * but worked out from that result at each call. The marquee's tips are kept apart, since an answer
 * may come without them. The two concrete classes add only an activity id and a set of commands.
 */
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { ItemTraceEnum } from "../../../game/common/itemTrace.ts";
import type { RewardEntry } from "../../../game/common/RewardWindow.ts";
import { BaseModel, DataCache, FunctionOpenEnum, type ItemAmount, registerModel, vemo } from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import type { AncientTreasuryResult, AncientTreasuryTip } from "../../../net/messages/activities.ts";
import { isSameAmount, rewardsOf } from "../shared/prizes.ts";
import { Ring, type Win } from "../shared/WinnerMarquee.ts";

/**
 * Adds both models to the global registry's type, so that models.AncientTreasureEpicModel is typed
 * wherever it is used.
 */
declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    AncientTreasureEpicModel: AncientTreasureEpicModel;
    AncientTreasureSupremeModel: AncientTreasureSupremeModel;
  }
}

export interface Prize {
  readonly item: ItemAmount;
  /** 0 is no limit. */
  readonly limitCount: number;
  /**
   * Counts towards limitCount: with a limit of 2 the prize is still to be had at 1 and gone at 2.
   */
  readonly times: number;
}

/** Each edition is its commands' numbers, and their senders. */
interface Commands {
  readonly heard: readonly (typeof ProtoCmdData.CMD_59_15)[];
  /**
   * The first pool's senders serve as the types, so the second pool's must take the same request
   * and give the same answer.
   */
  readonly info: typeof ProtoService.C2S_59_15;
  readonly draw: typeof ProtoService.C2S_59_16;
}

/**
 * An entry without an id is looked up as 0. The result may be undefined, which callers have to
 * handle.
 */
const rowOf = (cfgId = 0) => DataCache.tables.TbAncientTreasuryReward.get(cfgId);

/** One of the treasury's two pools of limited prizes, from which many players draw. */
export abstract class TreasuryEdition extends BaseModel {
  abstract readonly id: FunctionOpenEnum;
  protected abstract readonly commands: Commands;
  ancientTreasureResult: AncientTreasuryResult = {};
  private tips: readonly AncientTreasuryTip[] = [];
  private readonly marquee = new Ring();

  override AddMessageListener(): void {
    // Whoever hasn't looked in yet asks when he does.
    this.catchUpBy(() => this.ancientTreasureResult.cfgId && this.infoReq(() => {}));
  }

  override AddNetListener(): void {
    for (const command of this.commands.heard) this.RegisterNetListener(command);
  }

  isOpen(): boolean {
    return ActivityManager.instance.IsActivityOpen(this.id, "OPERATE");
  }

  get endTime(): bigint {
    return ActivityManager.instance.GetActivityInfo(this.id, "OPERATE")?.endTime ?? 0n;
  }

  /** While the activity isn't open nothing is sent, and the callback never runs. */
  infoReq(onDone: () => void): void {
    if (!this.isOpen()) return;
    this.commands.info((answer) => {
      this.updateInfo(answer);
      onDone();
    });
  }

  drawReq(count: number, onDone: (rewards: RewardEntry[]) => void): void {
    this.commands.draw({ value: count }, (answer) => {
      // An answer with neither a plan nor a reward is dropped whole: the state stays as it was and
      // the callback never runs.
      if (!answer.cfgId && !answer.winReward?.length) return;
      // Has to come before the callback, which reads the prizes and the guarantee from the new
      // state.
      this.updateInfo(answer);
      onDone(rewardsOf(answer.winReward, ItemTraceEnum.ANCIENT_TREASURY_GAIN));
    });
  }

  /** In the wheel's order. One that the tables don't know is left out. */
  get prizes(): Prize[] {
    return (this.ancientTreasureResult.infos ?? []).flatMap(({ cfgId, times = 0 }) => {
      const row = rowOf(cfgId);
      return row?.items[0] ? [{ item: row.items[0], limitCount: row.limitCount, times }] : [];
    });
  }

  get hasPrizesLeft(): boolean {
    // A limit of 0 never runs out. An empty list, as before the first answer, counts as nothing
    // left.
    return this.prizes.some(({ limitCount, times }) => limitCount === 0 || times < limitCount);
  }

  get drawsToGuarantee(): number {
    const { cfgId = 0, drawCount = 0 } = this.ancientTreasureResult;
    // With a sure win at 30 and 10 draws made, 20 remain. An unknown plan counts as 0, and the
    // result never falls below 0.
    return Math.max(0, (DataCache.tables.TbAncientTreasuryPlan.get(cfgId)?.sureWin ?? 0) - drawCount);
  }

  /** The reward's place among the prizes, from 1 on; 0 for a consolation. */
  placeOf(reward: ItemAmount): number {
    // A reward that isn't found gives -1, which the added 1 turns into 0. Both the item and its
    // amount have to match.
    return this.prizes.findIndex(({ item }) => isSameAmount(item, reward)) + 1;
  }

  checkIsBigPrizes(reward: ItemAmount): boolean {
    return this.placeOf(reward) > 0;
  }

  getNewMarquee(): Win | undefined {
    // Without a tip there is no win to show. A tip whose row the tables don't know still gives the
    // player's name, with an undefined item.
    const tip = this.marquee.next(this.tips);
    return tip && { playerName: tip.playerName, itemId: rowOf(tip.cfgId)?.items[0]?.itemId };
  }

  private updateInfo(answer: AncientTreasuryResult): void {
    vemo.log.logModel2(answer, `远古宝库 ${FunctionOpenEnum[this.id]}`);
    this.ancientTreasureResult = answer;
    // Only a non-empty list replaces the old one, so the marquee keeps its lines when an answer
    // brings none.
    if (answer.tips?.length) this.tips = answer.tips;
  }
}

/** The pool of the player's own server. */
export class AncientTreasureEpicModel extends TreasuryEdition {
  readonly id = FunctionOpenEnum.ANCIENT_TREASURY_LOCAL;
  protected readonly commands: Commands = {
    heard: [ProtoCmdData.CMD_59_15, ProtoCmdData.CMD_59_16],
    info: ProtoService.C2S_59_15,
    draw: ProtoService.C2S_59_16,
  };
}

/** The pool of all servers. */
export class AncientTreasureSupremeModel extends TreasuryEdition {
  readonly id = FunctionOpenEnum.ANCIENT_TREASURY_WHOLE;
  protected readonly commands: Commands = {
    heard: [ProtoCmdData.CMD_59_17, ProtoCmdData.CMD_59_18],
    info: ProtoService.C2S_59_17,
    draw: ProtoService.C2S_59_18,
  };
}

// Registration happens while the module loads, which is why the feature's index imports it for its
// effect alone.
registerModel(AncientTreasureEpicModel);
registerModel(AncientTreasureSupremeModel);
