import type { ItemAmount } from "../../../src/game/common/itemAmounts.ts";
import type { AnyMessage, Place, Push, Request } from "../../../src/net/commands/command.ts";
import { Player_BackpackDataPush_SubCMD } from "../../../src/net/commands/player.ts";
import { CmdHelper } from "../../../src/net/connection/CmdHelper.ts";
import type { PlayerInfoResult } from "../../../src/net/messages/login.ts";
import type { TypeOf } from "../../../src/net/schema/message.ts";
import { ErrorCode } from "./errorCodes.ts";
import { type Filled, filled } from "./filled.ts";
import type { Player } from "./Player.ts";

// What features use to play the server's side.

/** Thrown while a command is served, it reaches the client as the status of the answer. */
export class Refusal extends Error {
  constructor(readonly status: number) {
    super(`status ${status}`);
  }
}

type BodyOf<R> = R extends { body: infer Body extends AnyMessage } ? Filled<TypeOf<Body>> : undefined;

interface Serving {
  readonly message: AnyMessage;
  answer(player: Player, body: Uint8Array): object;
}

export const served = new Map<number, Serving>();

/**
 * Answers a command: `serve(Mail_MailRead_CMD, (player, { value: mailId }) => player.mails.read(mailId))`. What the client
 * left out of its message has the empty value of its kind.
 */
export function serve<R extends Request & Place>(
  command: R,
  answer: (player: Player, message: BodyOf<R>) => TypeOf<R["answer"]> | void,
): void {
  if (served.has(command.id)) throw new Error(`${CmdHelper.describe(command.id)} is served already`);
  served.set(command.id, {
    message: command.answer,
    answer: (player, bytes) => {
      const message = command.body ? filled(command.body.fields, command.body.decode(bytes)) : undefined;
      return answer(player, message as BodyOf<R>) ?? {};
    },
  });
}

/** Sends what nobody asked for. A player who is away misses it. */
export function push<P extends Push & Place>(player: Player, command: P, message: TypeOf<P["answer"]>): void {
  player.client?.push(command, message);
}

type Informer = (player: Player) => PlayerInfoResult;

export const informers: Informer[] = [];

/** Adds a feature's fields to the player information, which every login asks for. */
export function inform(fields: Informer): void {
  informers.push(fields);
}

/** Gives items. With a reason, the client shows them as a reward. */
export function grant(player: Player, items: readonly ItemAmount[], reason = 0): void {
  change(player, items, 1n, reason);
}

/** Takes a price, or refuses the command when the player can't afford it. */
export function take(player: Player, price: readonly ItemAmount[]): void {
  change(player, price, -1n, 0);
}

function change(player: Player, amounts: readonly ItemAmount[], sign: bigint, reason: number): void {
  const { items } = player.backpack;
  const newData = new Map<number, bigint>();
  for (const { itemId, itemCount } of amounts) {
    const count = (newData.get(itemId) ?? items.get(itemId) ?? 0n) + sign * BigInt(itemCount);
    if (count < 0n) throw new Refusal(ErrorCode.notEnough);
    newData.set(itemId, count);
  }
  if (newData.size === 0) return;
  const oldData = new Map([...newData.keys()].map((id) => [id, items.get(id) ?? 0n]));
  for (const [id, count] of newData) items.set(id, count);
  push(player, Player_BackpackDataPush_SubCMD, { oldData, newData, tip: reason > 0, traceId: reason });
}
