/** Fights between players, for the arena, the ladder and the home. */
import { Battle_BattleVideo_SubCMD } from "../../../src/net/commands/battle.ts";
import type { BattlePlayerResult } from "../../../src/net/messages/battle.ts";
import type * as World from "../../duel/world.ts";
import worldCode from "../../duel/world.ts?apart";
import { battleDataOf, type Player, pushAfter } from "../../server/index.ts";
import { world as rows } from "../../tables/rows.ts";

let world: typeof World | undefined;

function makeWorld(): typeof World {
  const made: typeof World = new Function(worldCode)();
  made.useRows((name) => rows.of(name));
  return made;
}

/** Fights it out, in a world that shares nothing with the client's. The same seed gives the same video. */
export function duel(a: BattlePlayerResult, b: BattlePlayerResult, seed: number, rules?: World.DuelRules): World.Duel {
  world ??= makeWorld();
  return world.fight(a, b, seed, rules);
}

/** Gives back the memory of that world. The next duel makes another. */
export function forgetWorld(): void {
  world = undefined;
}

interface Challenge extends World.DuelRules {
  /** In the place of what the two players are, where a fight weakens them. */
  readonly own?: BattlePlayerResult;
  readonly other?: BattlePlayerResult;
}

/** A duel that the player watches: its video follows the answer that is being made. */
export function challenge(player: Player, target: Player, options: Challenge = {}) {
  const { own = battleDataOf(player), other = battleDataOf(target) } = options;
  const fought = duel(own, other, player.dice.int(1, 2 ** 30), options);
  pushAfter(player, Battle_BattleVideo_SubCMD, fought.video);
  return { ...fought, battlePlayerResult: other };
}
