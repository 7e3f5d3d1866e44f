import type { Clock, ClockTimer } from "../../../src/engine/base/clock.ts";
import type { AnyMessage } from "../../../src/net/commands/command.ts";

/** What the login service knows of a role, and the game server with it. */
export interface Role {
  readonly id: number;
  readonly accountId: string;
  readonly serverId: number;
  /** Milliseconds since 1970, as is the last login. */
  readonly createTime: number;
  loginTime: number;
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
  push(command: { readonly id: number; readonly answer: AnyMessage }, message: object): void;
  /** Tells the client why it is sent away. */
  dismiss(status: number): void;
}

/** One role as the game server plays it. Features add parts of their own by merging, see `playerPart`. */
export class Player {
  private readonly parts = new Map<string, PlayerPart>();
  private readonly timers = new Set<ClockTimer>();
  /** There while the player is connected. */
  client?: Client;

  constructor(
    readonly role: Role,
    /** The server's time, for whatever takes some. */
    readonly clock: Clock,
    private readonly saved: Readonly<Record<string, object>> = {},
  ) {}

  /** Calls back after so many milliseconds, unless the player has left by then. */
  later(milliseconds: number, callback: () => void): ClockTimer {
    const timer = this.clock.after(milliseconds, () => {
      this.timers.delete(timer);
      callback();
    });
    this.timers.add(timer);
    return timer;
  }

  leave(): void {
    this.client = undefined;
    for (const timer of this.timers) timer.cancel();
    this.timers.clear();
  }

  /** What is kept of the player. */
  state(): Record<string, object> {
    return { ...this.saved, ...Object.fromEntries(this.parts) };
  }

  part(name: string, kind: PartClass): PlayerPart {
    let part = this.parts.get(name);
    if (!part) {
      part = Object.assign(new kind(this), this.saved[name]);
      this.parts.set(name, part);
    }
    return part;
  }
}

/** A part of the player's state. Its fields are kept with the player: plain values, records, lists and maps. */
export class PlayerPart {
  declare protected readonly player: Player;

  constructor(player: Player) {
    Object.defineProperty(this, "player", { value: player });
  }
}

type PartClass = new (player: Player) => PlayerPart;

/** Gives every player a part: `playerPart("mails", Mailbox)`, with `interface Player { readonly mails: Mailbox }` merged. */
export function playerPart(name: keyof Player, kind: PartClass): void {
  Object.defineProperty(Player.prototype, name, {
    get(this: Player) {
      return this.part(name, kind);
    },
  });
}
