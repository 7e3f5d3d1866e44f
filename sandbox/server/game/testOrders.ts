import { commands } from "../../../src/net/commands/names.ts";
import { isRoutine } from "../town/Routines.ts";
import type { Fault } from "./Faults.ts";
import type { GameServer } from "./GameServer.ts";
import { isRecord } from "./json.ts";

/** What a test in another process may ask of the server, carried out in this order. Flags stay until they are sent again. */
export interface FaultOrder {
  /** A new world, without the connections and faults of the old one. */
  readonly reset?: boolean;
  readonly next?: Readonly<Record<string, Fault>>;
  readonly silent?: boolean;
  readonly away?: boolean;
  readonly withoutZeros?: boolean;
  /** Milliseconds that pass, with their timers, on a clock that is stepped. */
  readonly step?: number;
  /** Milliseconds by which the date jumps. */
  readonly skip?: number;
  /** A townsman does this now. */
  readonly routine?: string;
  /** Goes to everybody who plays: the command as "6-55", and its message. */
  readonly push?: { readonly command: string; readonly message: object };
  /** Ends all connections. */
  readonly drop?: boolean;
}

type Check = (value: unknown) => boolean;

const isFlag: Check = (value) => typeof value === "boolean";
const isWithin = (value: unknown, least: number, most: number): boolean =>
  typeof value === "number" && value >= least && value <= most;
/** Up to some years. */
const isDuration: Check = (value) => isWithin(value, 0, 1e11);

const fits = (value: unknown, checks: Readonly<Record<string, Check>>): boolean =>
  isRecord(value) && Object.entries(value).every(([name, part]) => Object.hasOwn(checks, name) && checks[name]!(part));

function isFaultOf(request: string, fault: unknown): boolean {
  const [least, most] = request.startsWith("account/") ? [200, 599] : [-(2 ** 31), 2 ** 31 - 1];
  const status: Check = (value) => Number.isInteger(value) && isWithin(value, least, most);
  const delay: Check = (value) => isWithin(value, 0, 2 ** 31 - 1);
  return fits(fault, { status, delay, silent: isFlag, drop: isFlag, broken: isFlag });
}

const commandOf = (name: unknown) => commands.find(({ main, sub }) => name === `${main}-${sub}`);

function isPush(push: unknown): boolean {
  try {
    return isRecord(push) && isRecord(push.message) && Boolean(commandOf(push.command)?.answer.encode(push.message));
  } catch {
    return false;
  }
}

const checks: Record<keyof FaultOrder, Check> = {
  reset: isFlag,
  next: (next) => isRecord(next) && Object.entries(next).every(([request, fault]) => isFaultOf(request, fault)),
  silent: isFlag,
  away: isFlag,
  withoutZeros: isFlag,
  step: isDuration,
  skip: isDuration,
  routine: (name) => typeof name === "string" && isRoutine(name),
  push: isPush,
  drop: isFlag,
};

export const isOrder = (value: unknown): value is FaultOrder => fits(value, checks);

/** All but `reset` and `step`, which are for whoever holds the server and its clock. */
export function obey(game: GameServer, order: FaultOrder): void {
  const { faults } = game;
  for (const [request, fault] of Object.entries(order.next ?? {})) faults.next(request, fault);
  for (const flag of ["silent", "away", "withoutZeros"] as const) faults[flag] = order[flag] ?? faults[flag];
  if (order.skip) game.skip(order.skip);
  if (order.routine) game.routines.play(order.routine);
  const command = commandOf(order.push?.command);
  if (order.push && command) for (const { client } of game.town.connected) client?.push(command, order.push.message);
  if (order.drop) game.drop();
}
