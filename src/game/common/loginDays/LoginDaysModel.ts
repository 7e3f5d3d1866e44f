import { RewardStatusType } from "../../../config/openEnums.ts";
import { BaseModel } from "../../../framework/models/BaseModel.ts";

export const LAST_DAY = 7;

/** A sign-in of seven days. The server counts the days with a login; every day up to that count is claimed by hand, in any order. */
export class LoginDaysModel extends BaseModel {
  loginDays = 0;
  /** The claimed days, ascending. */
  rewardDays: number[] = [];

  /** It compares counts, and so relies on the server to stop counting at the last day. */
  checkRewardCanReceive(): boolean {
    return this.rewardDays.length < this.loginDays;
  }

  checkRewardDoneByDay(day: number): boolean {
    return this.rewardDays.includes(day);
  }

  checkDayStatus(day: number): RewardStatusType {
    if (this.checkRewardDoneByDay(day)) return RewardStatusType.RECEIVED;
    return day <= this.loginDays ? RewardStatusType.CAN_RECEIVE : RewardStatusType.NO_RECEIVE;
  }

  protected setDays(loginDays = 0, claimed: readonly number[] = []): void {
    this.loginDays = loginDays;
    this.rewardDays = [...claimed].sort((a, b) => a - b);
  }

  protected markClaimed(day: number): void {
    if (!this.checkRewardDoneByDay(day)) this.setDays(this.loginDays, [...this.rewardDays, day]);
  }
}
