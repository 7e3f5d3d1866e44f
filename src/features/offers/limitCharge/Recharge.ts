import { RewardStatusType } from "../../../config/openEnums.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { claimableFirst, rewardStatus } from "../../../game/common/offers/claims.ts";
import {
  FunctionManager,
  FunctionOpenEnum,
  type GameEvent,
  type ItemAmount,
  ServerService,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import type { RequestRecord } from "../../../net/connection/ServerService.ts";
import type { ActivityStatusPush } from "../../../net/messages/activities.ts";
import type { BoolValue } from "../../../net/messages/envelope.ts";

export interface Step {
  readonly id: number;
  readonly plan: number;
  /** In fen, or in days. */
  readonly target: number;
  readonly rewards: readonly ItemAmount[];
}

interface Kind {
  readonly id: FunctionOpenEnum;
  readonly dot: string;
  readonly change: typeof GameEvent.LimitChargeChange | typeof GameEvent.LimitChargeDailyChange;
  readonly steps: () => Step[];
  readonly claim: (stepId: { value: number }) => RequestRecord<BoolValue>;
}

/** One of the two activities that reward payments: how far the player has come, and what he has claimed. */
export class Recharge {
  reached = 0;
  private claimed = new Set<number>();
  private readonly stepsByPlan = new Map<number, Step[]>();

  constructor(readonly kind: Kind) {}

  get isOpen(): boolean {
    return ActivityManager.instance.IsActivityOpen(this.kind.id, "OPERATE");
  }
  get activity(): ActivityStatusPush | undefined {
    return ActivityManager.instance.GetActivityInfo(this.kind.id, "OPERATE");
  }

  statusOf({ id, target }: Step): RewardStatusType {
    return rewardStatus(this.claimed.has(id), this.reached >= target);
  }

  /** The running plan's steps, as they are shown. */
  get steps(): Step[] {
    const plan = this.activity?.plan ?? 0;
    const steps = this.stepsByPlan.get(plan) ?? this.kind.steps().filter((step) => step.plan === plan);
    this.stepsByPlan.set(plan, steps);
    return claimableFirst(
      steps,
      (step) => this.statusOf(step),
      ({ id }) => id,
    );
  }

  set(reached = 0, claimed: readonly number[] = []): void {
    this.reached = reached;
    this.claimed = new Set(claimed);
    this.changed();
  }

  claim({ id }: Step): void {
    if (!this.isOpen) return;
    ServerService.reqUnique(this.kind.claim({ value: id }), ({ value: isGranted }) => {
      if (!isGranted) return this.CheckRed();
      this.claimed.add(id);
      this.changed();
    });
  }

  /** The activity may run before the function that leads to it is open. */
  CheckRed(): void {
    const canClaim = this.isOpen && this.steps.some((step) => this.statusOf(step) === RewardStatusType.CAN_RECEIVE);
    setDot(this.kind.dot, canClaim && FunctionManager.instance.IsOpen(FunctionOpenEnum.LIMIT_CHARGE_MAIN));
  }

  private changed(): void {
    this.CheckRed();
    vemo.message.dispatchEvent(this.kind.change);
  }
}
