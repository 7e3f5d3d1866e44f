import { randomUUID } from "node:crypto";
import type { Clock } from "../../../src/engine/base/clock.ts";
import { fromJson, toJson } from "./json.ts";
import { Player, type Role } from "./Player.ts";

/** Role ids of the first server begin here: they are to look like ids, and to lie beyond 32 bits. */
const FIRST_ROLE = 10_000_000_001;

/** Everybody who ever played here: accounts with their tokens, and their roles. */
export class Players {
  private readonly accounts = new Map<string, string>();
  private readonly byId = new Map<number, Player>();

  constructor(private readonly clock: Clock) {}

  /** A login's token; it opens the account until the server ends. */
  logIn(accountId: string): string {
    const token = randomUUID();
    this.accounts.set(token, accountId);
    return token;
  }

  accountOf(token: string): string | undefined {
    return this.accounts.get(token);
  }

  rolesOf(accountId: string): Role[] {
    return [...this.byId.values()].map(({ role }) => role).filter((role) => role.accountId === accountId);
  }

  get(roleId: number): Player | undefined {
    return this.byId.get(roleId);
  }

  create(accountId: string, serverId: number): Role {
    const id = FIRST_ROLE + this.byId.size;
    const now = this.clock.date();
    const name = `旅人${String(id).slice(-4)}`;
    const role = { id, accountId, serverId, createTime: now, loginTime: now, name, level: 1, gender: 1 };
    this.byId.set(id, new Player(role, this.clock));
    return role;
  }

  save(): string {
    return toJson([...this.byId.values()].map((player) => ({ role: player.role, state: player.state() })));
  }

  restore(saved: string): void {
    for (const { role, state } of fromJson(saved) as { role: Role; state: Record<string, object> }[])
      this.byId.set(role.id, new Player(role, this.clock, state));
  }
}
