import { ErrorCode, midnight, PlayerPart, refuse } from "../../../server/index.ts";

const LAST_DAY = 7;

/** A sign-in of seven days: the days with a login, and those of them that are claimed. */
export class LoginDays extends PlayerPart {
  loginDays = 0;
  claimed: number[] = [];
  private countedDay = 0;

  /** It stops at the last day: the client's dot compares this count with that of the claims. */
  countToday(): void {
    const today = midnight(this.player.clock.date());
    if (this.countedDay !== today) this.loginDays = Math.min(LAST_DAY, this.loginDays + 1);
    this.countedDay = today;
  }

  claim(day: number): void {
    if (day < 1 || day > this.loginDays) refuse(ErrorCode.notClaimable);
    if (this.claimed.includes(day)) refuse(ErrorCode.alreadyClaimed);
    this.claimed.push(day);
  }

  restart(): void {
    this.loginDays = this.countedDay = 0;
    this.claimed = [];
  }

  /** Today is the third day, and only the first is claimed. */
  makeUnderWay(): void {
    this.countToday();
    this.loginDays = 3;
    this.claimed = [1];
  }
}
