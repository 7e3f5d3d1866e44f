/**
 * One try to bring the player into the game. A logout and a failure begin the next one, and what the old one still waits
 * for has no effect any more.
 */
export class LoginRun {
  private static latest = new LoginRun(1);

  /** All that the login has asked for is answered. Until then a lost connection takes some of it along. */
  isComplete = false;

  /** The player has tapped for it. Another one goes on by itself, and would be refused again and again. */
  isWanted = false;

  private constructor(readonly number: number) {}

  static get current(): LoginRun {
    return LoginRun.latest;
  }

  static begin(): void {
    LoginRun.latest = new LoginRun(LoginRun.latest.number + 1);
  }

  get over(): boolean {
    return LoginRun.latest !== this;
  }
}
