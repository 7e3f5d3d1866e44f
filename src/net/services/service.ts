import { Logger } from "../../framework/log/Logger.ts";
import { BaseService } from "../../framework/models/BaseService.ts";
import type { AnyMessage, Command, Place, Push, Request } from "../commands/command.ts";
import { readAnswer } from "../commands/readAnswer.ts";
import type { ResponseHandler } from "../connection/AnswerListeners.ts";
import { type RequestRecord, ServerService } from "../connection/ServerService.ts";
import type { TypeOf } from "../schema/message.ts";
import { type ServiceName, services } from "./NetRegisterManager.ts";

type Row = (Request | Push) & Place;
type AnswerOf<R extends Row> = TypeOf<R["answer"]>;
type BodyOf<R> = R extends { body: infer Body extends AnyMessage } ? TypeOf<Body> : null;
type OwnBody<R> = BodyOf<R> extends null ? [] : [message: BodyOf<R>];

interface Use<R extends Row> {
  /** Hands the message to the feature's model, before a waiting caller gets it. */
  readonly apply?: (answer: AnswerOf<R>) => void;
  /** Runs after a waiting caller had the message; never for a failure. */
  readonly answered?: (answer: AnswerOf<R>) => void;
  /** The texts under which the log shows the message, and the status of a failure. */
  readonly log?: string;
  readonly errorLog?: string;
}

/** The usual log texts of a row: a failure is shown under the message's own. */
export const loggedAs = (log: string) => ({ log, errorLog: `${log}错误：` });

/** The same, as the activities word it. */
export const labelled = (log: string) => ({ log, errorLog: `${log}返回错误` });

/** One command of a service: how its request is built, and who hears its answer. */
export interface ServiceRow<Args extends unknown[], Answer> {
  readonly id: number;
  readonly build: (...args: Args) => RequestRecord<Answer>;
  readonly hear: ResponseHandler;
}

/**
 * Declares a command of a service. The request takes the message itself, or, with `body`, the arguments from which that
 * makes the message.
 */
export function row<R extends Row>(command: R, use?: Use<R>): ServiceRow<OwnBody<R>, AnswerOf<R>>;
export function row<R extends Row, Args extends unknown[]>(
  command: R,
  use: Use<R>,
  body: (...args: Args) => BodyOf<R>,
): ServiceRow<Args, AnswerOf<R>>;
export function row<R extends Row, Args extends unknown[]>(
  command: R,
  use: Use<R> = {},
  body?: (...args: Args) => BodyOf<R>,
): ServiceRow<Args, AnswerOf<R>> {
  return {
    id: command.id,
    build: (...args) => ({ mCmd: command.id, dataBuf: encode(command, body ? body(...args) : args[0]) }),
    hear: (msgId, data) => {
      const answer = readAnswer(command, data);
      if (typeof answer === "number") {
        ServerService.tryInvokeCallback(command.id, msgId, answer);
        if (use.errorLog) Logger.logNet2(answer, use.errorLog);
        return;
      }
      use.apply?.(answer);
      if (use.log) Logger.logModel2(answer, use.log);
      if (ServerService.tryInvokeCallback(command.id, msgId, answer)) use.answered?.(answer);
    },
  };
}

function encode(command: Command, message: unknown): Uint8Array {
  return command.kind === "request" && command.body ? command.body.encode(message as object) : new Uint8Array();
}

type Builders<Rows> = {
  readonly [Name in keyof Rows]: Rows[Name] extends { readonly build: infer Build } ? Build : never;
};

/** Makes a service of its rows: one function for each that builds the request. Its answers are heard once the game loads. */
export function serviceOf<Rows extends Readonly<Record<string, ServiceRow<never, unknown>>>>(
  name: ServiceName,
  rows: Rows,
): BaseService & Builders<Rows> {
  services[name] = Object.values(rows);
  const builders = Object.entries(rows).map(([command, { build }]) => [command, build]);
  return Object.assign(new BaseService(), Object.fromEntries(builders) as Builders<Rows>);
}
