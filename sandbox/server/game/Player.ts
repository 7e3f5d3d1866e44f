import type { Clock, ClockTimer } from "../../../src/engine/base/clock.ts";
import type { AnyMessage } from "../../../src/net/commands/command.ts";
import { type Dice, diceFor } from "../town/Dice.ts";
import type { When } from "../town/Journal.ts";
import { type KeptParts, Parts } from "../town/Parts.ts";
import type { Town } from "../town/Town.ts";

/** What the login service knows of a role, and the game server with it. */
export interface Role {
  readonly id: number;
  /** Empty for a townsman. */
  readonly accountId: string;
  readonly serverId: number;
  /** Milliseconds since 1970, as are the next two. */
  readonly createTime: number;
  loginTime: number;
  /** A townsman has none while he is online. */
  logoutTime?: number;
  name: string;
  level: number;
  gender: number;
}

/** What the client hears of the role at its login, and again with the player information. */
export const introduce = (role: Role) => ({
  id: BigInt(role.id),
  userName: role.name,
  serverId: role.serverId,
  accountId: role.accountId,
  playerLevel: role.level,
  gender: role.gender,
  createTime: BigInt(role.createTime),
});

export interface Client {
  push(command: { readonly id: number; readonly answer: AnyMessage }, message: object, when?: When): void;
  /** Tells the client why it is sent away. */
  dismiss(status: number): void;
}

type Hook = (player: Player) => void;

const loginHooks: Hook[] = [];
const logoutHooks: Hook[] = [];

/** Runs at each verification, also after a lost connection. Its pushes go nowhere: the client is about to ask for all. */
export const onLogin = (hook: Hook): void => void loginHooks.push(hook);
export const onLogout = (hook: Hook): void => void logoutHooks.push(hook);

/** One role as the game server plays it, a person's or a townsman's. Features add parts of their own, see `playerPart`. */
export class Player {
  private readonly parts: Parts;
  private readonly timers = new Set<ClockTimer>();
  /** There while the player is connected. */
  client?: Client;

  constructor(
    private readonly ownRole: Role,
    readonly town: Town,
    kept: KeptParts = {},
  ) {
    this.parts = new Parts(town.journal, kept);
  }

  get id(): number {
    return this.ownRole.id;
  }

  get role(): Role {
    this.town.reach(this);
    this.town.journal.reach(this.ownRole);
    return this.ownRole;
  }

  get isTownsman(): boolean {
    return this.ownRole.accountId === "";
  }

  get online(): boolean {
    return this.client !== undefined || (this.isTownsman && this.ownRole.logoutTime === undefined);
  }

  /** The server's time, for whatever takes some. */
  get clock(): Clock {
    return this.town.clock;
  }

  get dice(): Dice {
    return this.part("dice", () => diceFor(this.town.seed, this.id));
  }

  /** Calls back after so many milliseconds, unless the player has left by then. A townsman never leaves. */
  later(milliseconds: number, callback: () => void): ClockTimer {
    const timer = this.town.later(milliseconds, () => {
      this.timers.delete(timer);
      callback();
    });
    this.timers.add(timer);
    return timer;
  }

  arrive(client: Client): void {
    this.client = client;
    this.role.loginTime = this.clock.date();
    for (const hook of loginHooks) this.town.unattended("At a login", () => hook(this));
    this.town.calendar.setAlarm();
  }

  leave(): void {
    this.client = undefined;
    this.role.logoutTime = this.clock.date();
    for (const timer of this.timers) timer.cancel();
    this.timers.clear();
    for (const hook of logoutHooks) this.town.unattended("At a logout", () => hook(this));
    this.town.calendar.setAlarm();
  }

  /** What is kept of the player. */
  state(): KeptParts {
    return this.parts.state();
  }

  part<Part extends object>(name: string, make: () => Part): Part {
    this.town.reach(this);
    return this.parts.get(name, make);
  }
}

/** A part of the player's state. Its fields are kept with the player: plain values, records, lists, maps and sets. */
export class PlayerPart {
  declare protected readonly player: Player;

  constructor(player: Player) {
    Object.defineProperty(this, "player", { value: player });
  }
}

/** Gives every player a part: `playerPart("mails", Mails)`, with `interface Player { readonly mails: Mails }` merged. */
export function playerPart(name: keyof Player, kind: new (player: Player) => PlayerPart): void {
  Object.defineProperty(Player.prototype, name, {
    get(this: Player) {
      return this.part(name, () => new kind(this));
    },
  });
}
