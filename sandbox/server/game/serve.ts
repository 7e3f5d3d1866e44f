import type { AnyMessage, Place, Push, Request } from "../../../src/net/commands/command.ts";
import { CmdHelper } from "../../../src/net/connection/CmdHelper.ts";
import type { PlayerInfoResult } from "../../../src/net/messages/login.ts";
import type { TypeOf } from "../../../src/net/schema/message.ts";
import { type Filled, filled } from "./filled.ts";
import type { Player } from "./Player.ts";

// How features speak with the client.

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

/** Lets a townsman, or a test's second player, send a command as a client would. A refusal is thrown. */
export function perform<R extends Request & Place>(
  player: Player,
  command: R,
  message?: Partial<BodyOf<R>>,
): TypeOf<R["answer"]> {
  const serving = served.get(command.id);
  if (!serving) throw new Error(`Nothing serves ${CmdHelper.describe(command.id)}`);
  const body = command.body?.encode(message ?? {}) ?? new Uint8Array();
  return player.town.change(() => {
    player.town.settle(player);
    return serving.answer(player, body) as TypeOf<R["answer"]>;
  });
}

/** Sends what nobody asked for, before the answer that is being made. A player who is away misses it. */
export function push<P extends Push & Place>(player: Player, command: P, message: TypeOf<P["answer"]>): void {
  player.client?.push(command, message);
}

/** The same, but after the answer. */
export function pushAfter<P extends Push & Place>(player: Player, command: P, message: TypeOf<P["answer"]>): void {
  player.client?.push(command, message, "after");
}

type Informer = (player: Player) => PlayerInfoResult;

export const informers: Informer[] = [];

/** Adds a feature's fields to the player information, which every login asks for. */
export function inform(fields: Informer): void {
  informers.push(fields);
}
