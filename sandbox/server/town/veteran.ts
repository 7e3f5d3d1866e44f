import { OpenCondiType } from "../../../src/config/openEnums.ts";
import type { Player } from "../game/Player.ts";
import { HOME_SERVER } from "../game/servers.ts";
import { rowsOf } from "../rules/rows.ts";
import { veteranShares } from "./shares.ts";
import type { Town } from "./Town.ts";
import { DAY } from "./time.ts";

/** The account that has everything open, and something to do everywhere. */
export const VETERAN = "veteran";

const LEAST_LEVEL = 60;
const AGE = 30 * DAY;

/** Makes the veteran at first need. One from an older file gets what has been added to the game since. */
export function veteranOf(town: Town): Player {
  return town.change(() => {
    const veteran =
      town.players.of(VETERAN).find(({ role }) => role.serverId === HOME_SERVER) ??
      town.players.create(VETERAN, HOME_SERVER, { name: "森林老向导", createTime: town.founded - AGE });
    makeVeteran(veteran);
    return veteran;
  });
}

export function makeVeteran(player: Player): void {
  player.role.level = Math.max(player.role.level, LEAST_LEVEL, ...gateLevels());
  veteranShares.give(player);
  player.town.settle(player);
}

const gateLevels = (): number[] =>
  rowsOf("FunctionOpen")
    .flatMap(({ openConditions, forceBan }) => (forceBan ? [] : openConditions))
    .flatMap(({ type, param }) => (type === OpenCondiType.PLAYER_LEVEL ? [Number(param)] : []));
