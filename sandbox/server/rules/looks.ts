import { playerCommands } from "../../../src/net/commands/player.ts";
import type { BattlePlayerResult } from "../../../src/net/messages/battle.ts";
import type {
  BriefPlayerResult,
  BriefStatePlayerResult,
  PlayerFigureInfo,
  SimplePlayerResult,
} from "../../../src/net/messages/players.ts";
import { ErrorCode } from "../game/errorCodes.ts";
import type { Player } from "../game/Player.ts";
import { refuse } from "../game/Refusal.ts";
import { serve } from "../game/serve.ts";
import { strengthOf } from "./properties.ts";

// What others get of a player, whether a person or a townsman.

interface Pieces {
  /** The head with its name, in every list. */
  readonly brief?: (player: Player) => BriefPlayerResult;
  readonly figure?: (player: Player) => PlayerFigureInfo;
  readonly card?: (player: Player) => SimplePlayerResult;
  readonly battle?: (player: Player) => BattlePlayerResult;
}

const all: Pieces[] = [];

/** Adds a feature's fields; of two that give the same one, the later holds, so a feature's over the ground's. */
export const shows = (pieces: Pieces): void => void all.push(pieces);

const piecesOf = (kind: keyof Pieces, player: Player): object =>
  Object.assign({}, ...all.map((pieces) => pieces[kind]?.(player)));

export function briefOf(player: Player, { fightPower } = strengthOf(player)): BriefPlayerResult {
  const { id, name, serverId, level, gender } = player.role;
  const role = { id: BigInt(id), userName: name, serverId, playerLevel: level, gender };
  return { ...role, fightPower, ...piecesOf("brief", player) };
}

export const briefStateOf = (player: Player): BriefStatePlayerResult => ({
  briefPlayer: briefOf(player),
  onOffLineStateResult: { online: player.online, logoutTime: BigInt(player.role.logoutTime ?? 0) },
});

export const figureOf = (player: Player): PlayerFigureInfo => piecesOf("figure", player);

export function cardOf(player: Player): SimplePlayerResult {
  const strength = strengthOf(player);
  const shown = { briefPlayer: briefOf(player, strength), figureInfo: figureOf(player) };
  return { ...shown, basicProperty: strength.basicProperty, ...piecesOf("card", player) };
}

export function battleDataOf(player: Player): BattlePlayerResult {
  const strength = strengthOf(player);
  const { basicProperty, activeSkill, passiveSkill } = strength;
  const shown = { briefPlayer: briefOf(player, strength), figureInfo: figureOf(player) };
  return { ...shown, basicProperty, activeSkill, passiveSkill, ...piecesOf("battle", player) };
}

/** The player with this id, on whichever server; refuses the command when there is none. */
export const other = ({ town }: Player, id: number | bigint): Player =>
  town.players.get(Number(id)) ?? refuse(ErrorCode.playerMissing);

/** The same for an id of a message, which may be missing or the asker's own. */
export const playerOf = (asker: Player, id: bigint | number = 0): Player =>
  Number(id) === asker.id ? asker : other(asker, id);

/** One who is gone doesn't spoil a whole list. */
const others = ({ town }: Player, ids: readonly bigint[]): Player[] =>
  ids.flatMap((id) => town.players.get(Number(id)) ?? []);

serve(playerCommands[10], (player, { value }) => briefStateOf(other(player, value)));
serve(playerCommands[21], (player, { value }) => briefOf(other(player, value)));
serve(playerCommands[22], (player, { value }) => cardOf(other(player, value)));
serve(playerCommands[23], (player, { value }) => battleDataOf(other(player, value)));
serve(playerCommands[24], (player, { values }) => ({
  playerResults: others(player, values).map((found) => briefOf(found)),
}));
serve(playerCommands[25], (player, { values }) => ({ playerResults: others(player, values).map(briefStateOf) }));
serve(playerCommands[46], (player, { values }) => ({ battlePlayerResults: others(player, values).map(battleDataOf) }));
serve(playerCommands[47], (player, { userId }) => briefOf(other(player, userId)));
serve(playerCommands[48], (player, { userId }) => cardOf(other(player, userId)));
