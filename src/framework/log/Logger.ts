import { clock } from "../../engine/base/clock.ts";
import { output, unseen } from "../../engine/base/console.ts";

/** One bit for each kind of line. */
export enum LogType {
  Net = 1,
  Model = 2,
  Business = 4,
  View = 8,
  Config = 16,
  Trace = 32,
  Battle = 64,
  BattleError = 128,
  BattleCal = 256,
}

const labels: Record<LogType, string> = {
  [LogType.Net]: "网络日志",
  [LogType.Model]: "数据日志",
  [LogType.Business]: "业务日志",
  [LogType.View]: "视图日志",
  [LogType.Config]: "配置日志",
  [LogType.Trace]: "标准日志",
  [LogType.Battle]: "战斗日志",
  [LogType.BattleError]: "战斗错误日志",
  [LogType.BattleCal]: "战斗计算日志",
};

const ALL = 511;
/** The style of the lines that tell of an error. */
export const RED = "color:#FF0000;";
const NET = "color:#ee7700;";
const BATTLE_CAL = "color:#B3AD1E;";

/** The client's logger. A line tells its time, its kind and who wrote it. */
export class Logger {
  static tags = ALL;

  static readonly logNet = writer(LogType.Net, NET);
  static readonly logNet2 = writer2(LogType.Net, NET);
  static readonly logNetError = writer(LogType.Net, RED);
  static readonly logNetError2 = writer2(LogType.Net, RED);
  static readonly logModel = writer(LogType.Model, "color:Violet;");
  static readonly logModel2 = writer2(LogType.Model, "color:Violet;");
  static readonly logBusiness = writer(LogType.Business, "color:#3a5fcd;");
  static readonly logBusiness2 = writer2(LogType.Business, "color:#3a5fcd;");
  static readonly logView = writer(LogType.View, "color:green;");
  static readonly logView2 = writer2(LogType.View, "color:green;");
  static readonly logConfig = writer(LogType.Config, "color:gray;");
  static readonly logConfig2 = writer2(LogType.Config, "color:gray;");
  static readonly logBattle = writer(LogType.Battle, "color:#298BB9;");
  static readonly logBattle2 = writer2(LogType.Battle, "color:#298BB9;");
  static readonly logBattleError = writer(LogType.BattleError, RED);
  static readonly logBattleError2 = writer2(LogType.BattleError, RED);
  static readonly logBattleCal = writer(LogType.BattleCal, BATTLE_CAL);
  static readonly logBattleCal2 = writer2(LogType.BattleCal, BATTLE_CAL);

  static init(): void {
    Logger.tags = ALL;
  }

  static setTags(mask?: number): void {
    if (mask) Logger.tags = mask;
  }

  static isOpen(type: LogType): boolean {
    return (Logger.tags & type) !== 0;
  }

  /** For hunting one fault in the battle: the text is shown as the object, with the way that led here if asked for. */
  static logKwLog(text: string, object?: unknown, withStack = false): void {
    if (!prints(LogType.BattleCal)) return;
    const stack = new Error().stack;
    write(LogType.BattleCal, NET, stack, object, `kw-->${text}${withStack ? `\n${stack}` : ""}`);
  }

  static trace(message: unknown, style = "color:#000000;"): void {
    if (prints(LogType.Trace)) output.log("%c%s", style, `${timeStamp()}${message}`);
  }

  static table(data: unknown): void {
    if (Logger.isOpen(LogType.Trace)) output.table(data);
  }

  static start(label = "Time"): void {
    output.time(label);
  }

  static end(label = "Time"): void {
    output.timeEnd(label);
  }
}

/** Several hundred lines are written while a player waits for the game: where none is seen, none is put together. */
const prints = (type: LogType): boolean => Logger.isOpen(type) && output.log !== unseen;

function writer(type: LogType, style: string): (message: unknown) => void {
  return (message) => {
    if (prints(type)) write(type, style, topOfStack(), message);
  };
}

function writer2(type: LogType, style: string): (object: unknown, message?: unknown) => void {
  return (object, message) => {
    if (prints(type)) write(type, style, topOfStack(), message, object);
  };
}

/** The writer and its caller, without this function. Where it can be, the rest is left out: each frame's place takes long to find. */
function topOfStack(): string | undefined {
  const errors = Error as { stackTraceLimit?: number };
  const { stackTraceLimit } = errors;
  errors.stackTraceLimit = 3;
  const { stack } = new Error();
  errors.stackTraceLimit = stackTraceLimit;
  return stack?.replace(/^(?:\s+at |.*@).*\n/m, "");
}

function write(type: LogType, style: string, stack: string | undefined, message: unknown, object?: unknown): void {
  const line = `${timeStamp()}[${labels[type]}]${callerTag(stack)}:${message ?? ""}`;
  // The text is an argument of its own: a "%" in a message must not change how the console reads the line.
  if (object !== undefined && object !== null) output.log("%c%s", style, line, object);
  else output.log("%c%s", style, line);
}

function timeStamp(): string {
  const date = new Date(clock.date());
  const [hours, minutes, seconds] = [date.getHours(), date.getMinutes(), date.getSeconds()].map((part) =>
    String(part).padStart(2, "0"),
  );
  return `[${hours}:${minutes}:${seconds}:${String(date.getMilliseconds()).padStart(3, "0")}]`;
}

/**
 * Names who called the writer, from the second frame of the stack. Engines write frames as "at Class.method (place)" or as
 * "method@place".
 */
export function callerTag(stack = ""): string {
  const frames = stack.split("\n").filter((line) => /^\s*at |@/.test(line));
  const frame = /^\s*at (?:async )?(?:(.+?) (?:\[as .+?\] )?\()?(.*?)\)?$|^(.*?)@(.*)$/.exec(frames[1] ?? "");
  const name = frame?.[1] ?? frame?.[3];
  if (!frame || !name) return "";
  if (name.startsWith("new ")) return `[${name.slice(4)}]`;
  const parts = name.split(".");
  if (parts.length > 1) return `[${parts.at(-2)}->${parts.at(-1)}]`;
  const file = (frame[2] ?? frame[4] ?? "").split("/").at(-1)!;
  return `[${file.includes(".") ? file.slice(0, file.lastIndexOf(".")) : file}]`;
}
