import { GenderType } from "../../../src/config/openEnums.ts";
import type { KeptParts } from "../town/Parts.ts";
import type { Town } from "../town/Town.ts";
import { isTownsmanId, populate } from "../town/townsfolk.ts";
import { Player, type Role } from "./Player.ts";

/** Role ids of the first server begin here: they are to look like ids, and to lie beyond 32 bits. */
const FIRST_ROLE = 10_000_000_001;

export interface KeptPlayer {
  readonly role: Role;
  readonly state: KeptParts;
}

/** Everybody who ever played here: accounts with their tokens, their roles, and the townsfolk. */
export class Players {
  private readonly accounts = new Map<string, string>();
  private readonly byId = new Map<number, Player>();

  constructor(
    private readonly town: Town,
    kept: readonly KeptPlayer[],
  ) {
    for (const { role, state } of kept) this.add(role, state);
  }

  /** Those who have been made so far; `town.everybody` sees to it that the townsfolk are among them. */
  get all(): Player[] {
    return [...this.byId.values()];
  }

  /** A login's token; it opens the account until the server ends. */
  logIn(accountId: string): string {
    const token = crypto.randomUUID();
    this.accounts.set(token, accountId);
    return token;
  }

  accountOf(token: string): string | undefined {
    return this.accounts.get(token);
  }

  of(accountId: string): Player[] {
    return this.all.filter((player) => !player.isTownsman && player.role.accountId === accountId);
  }

  get(roleId: number): Player | undefined {
    if (isTownsmanId(roleId)) populate(this.town);
    return this.byId.get(roleId);
  }

  create(accountId: string, serverId: number, given: Partial<Role> = {}): Player {
    const id = FIRST_ROLE + this.all.filter((player) => !player.isTownsman).length;
    const now = this.town.clock.date();
    const name = `旅人${String(id).slice(-4)}`;
    const role = { id, accountId, serverId, createTime: now, loginTime: now, name, level: 1, gender: GenderType.MAN };
    return this.add({ ...role, ...given });
  }

  add(role: Role, state?: KeptParts): Player {
    const player = new Player(role, this.town, state);
    this.byId.set(role.id, player);
    this.town.journal.made(player, () => this.byId.delete(role.id));
    return player;
  }

  state(): KeptPlayer[] {
    return this.all.map((player) => ({ role: player.role, state: player.state() }));
  }
}
