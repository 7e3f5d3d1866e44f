import { Logger } from "../../framework/log/Logger.ts";
import { ServerService } from "../connection/ServerService.ts";
import type { Fields } from "../schema/field.ts";
import type { Message, TypeOf } from "../schema/message.ts";
import type { Command, Request } from "./command.ts";
import { type CommandName, type CommandOf, commands, type PushName, type RequestName } from "./names.ts";
import { readAnswer } from "./readAnswer.ts";

type OnOk<Answer> = ((answer: Answer) => void) | null;
type OnError = ((status: number) => void) | null;

type Sender<Row> =
  Row extends Request<infer Body, infer Answer>
    ? Body extends Message<Fields>
      ? (message: TypeOf<Body>, onOk?: OnOk<TypeOf<Answer>>, onError?: OnError) => boolean
      : (onOk?: OnOk<TypeOf<Answer>>, onError?: OnError) => boolean
    : never;

type Receiver<Row> = Row extends { answer: infer Answer }
  ? (dataOrStatus: Uint8Array | number, onOk?: OnOk<TypeOf<Answer>>, onError?: OnError) => void
  : never;

/**
 * One function for each request that sends it, `C2S_6_48`, and tells whether the gate let it through, and one that reads its
 * answer, `S2C_6_48`.
 */
export type ProtoService = { readonly [Name in RequestName as `C2S_${Name}`]: Sender<CommandOf<Name>> } & {
  readonly [Name in RequestName as `S2C_${Name}`]: Receiver<CommandOf<Name>>;
};

/** One function for each push that reads it: `S2CPush_6_55`. */
export type ProtoPushService = { readonly [Name in PushName as `S2CPush_${Name}`]: Receiver<CommandOf<Name>> };

const nameOf = ({ main, sub }: Command): CommandName => `${main}_${sub}` as CommandName;

/** Reads what arrived for a command. The status of a failure goes to `onError`; the callback runs before the log line. */
function receive(command: Command, dataOrStatus: Uint8Array | number, onOk?: OnOk<unknown>, onError?: OnError): void {
  const answer = readAnswer(command, dataOrStatus);
  if (typeof answer === "number") {
    Logger.logNet2(answer, `${command.label} 返回错误 `);
    onError?.(answer);
    return;
  }
  onOk?.(answer);
  Logger.logModel2(answer, `${command.label} 返回 `);
}

function send(command: Command & Request, message: object | null, onOk?: OnOk<unknown>, onError?: OnError): boolean {
  const dataBuf = message && command.body ? command.body.encode(message) : new Uint8Array();
  // The login token opens the account: it stays out of the log.
  const shown = message && "token" in message ? { ...message, token: "***" } : message;
  Logger.logNet2(shown, `${command.label} 请求 `);
  return ServerService.reqUnique({ mCmd: command.id, dataBuf }, onOk, onError);
}

const requests = commands.filter((command) => command.kind === "request");
const pushes = commands.filter((command) => command.kind === "push");

type Answered = [onOk?: OnOk<unknown>, onError?: OnError];
const receiver =
  (command: Command) =>
  (dataOrStatus: Uint8Array | number, ...callbacks: Answered): void =>
    receive(command, dataOrStatus, ...callbacks);
const sender = (command: Command & Request) =>
  command.body
    ? (message: object, ...callbacks: Answered): boolean => send(command, message, ...callbacks)
    : (...callbacks: Answered): boolean => send(command, null, ...callbacks);

export const ProtoService = Object.fromEntries(
  requests.flatMap((command) => [
    [`C2S_${nameOf(command)}`, sender(command)],
    [`S2C_${nameOf(command)}`, receiver(command)],
  ]),
) as unknown as ProtoService;

export const ProtoPushService = Object.fromEntries(
  pushes.map((command) => [`S2CPush_${nameOf(command)}`, receiver(command)]),
) as unknown as ProtoPushService;
