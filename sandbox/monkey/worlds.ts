/**
 * The two roles that take turns. Each lives in a town of its own, where every name, letter and whisper bears the role's mark:
 * so a mark never reaches the other role rightly, not even by a ranking or the world's chat.
 */
import { GenderType } from "../../src/config/openEnums.ts";
import { ManualClock } from "../../src/engine/base/clock.ts";
import { GameServer } from "../server/game/GameServer.ts";
import { fromJson, toJson } from "../server/game/json.ts";
import { HOME_SERVER, type Player, START, VETERAN } from "../server/index.ts";
import type { KeptTown } from "../server/town/Town.ts";
import { makeVeteran } from "../server/town/veteran.ts";
import { tagTownsfolk } from "../tour/randomTaps.ts";

export interface World {
  readonly account: string;
  /** A letter that no table holds. */
  readonly mark: string;
  /** What the role's entries in the storage end with. */
  readonly user: string;
  /** The town as its file would keep it. */
  readonly town: string;
}

export function twoWorlds(seed: number): [World, World] {
  const veteran = found(seed, "Ж", (server) => server.prepare(VETERAN));
  const rival = found(seed + 1, "Ψ", ({ town, players, clock }) =>
    town.change(() => {
      // Ids are given in turn, and the first is the veteran's.
      players.create("nobody", HOME_SERVER);
      const createTime = clock.date() - 60_000;
      const player = players.create("rival", HOME_SERVER, { level: 88, gender: GenderType.WOMAN, createTime });
      makeVeteran(player);
      const { items } = player.backpack;
      for (const [id, count] of items) items.set(id, 3n * count + 7n);
      return player;
    }),
  );
  return [veteran, rival];
}

function found(seed: number, mark: string, makeRole: (server: GameServer) => Player): World {
  const server = new GameServer(new ManualClock(START), { kept: { players: [], seed } });
  tagTownsfolk(server, mark);
  const { role } = makeRole(server);
  role.name = `${mark}向导`;
  const town = toJson(server.town.state()).replace(WORDS, `$&${mark}`);
  return { account: role.accountId, mark, user: `${role.serverId}_${role.id}`, town };
}

/** Where the words of people begin in a town's file: of families, plans, letters, chats and logs. */
const WORDS = /"(?:name|notice|title|content|text|\w+Name)":"(?=[^"]*\p{Script=Han})/gu;

/** A world's server, running. It has a clock of its own, so that its timers don't count as the client's. */
export class Running {
  readonly machine: ManualClock;
  readonly server: GameServer;

  /** The server's date is `date`, whatever the device says. */
  constructor(
    readonly world: World,
    date: number,
  ) {
    this.machine = new ManualClock(date);
    const kept = { ...(fromJson(world.town) as KeptTown), shift: 0 };
    this.server = new GameServer(this.machine, { kept, lively: true });
  }

  /** The world as it has become. */
  kept(): World {
    // A tap may have made a hero on another server, and a login leads to the role that was played last.
    this.server.prepare(this.world.account).role.loginTime = this.server.clock.date();
    return { ...this.world, town: toJson(this.server.town.state()) };
  }
}
