import { output } from "../../src/engine/base/console.ts";
import { RED } from "../../src/framework/log/Logger.ts";

/** Mistakes of a caller that the client notes in an ordinary line and then lives with. */
const quietFaults = [
  /道具表无法找到该数据/,
  /红点数不包括节点|只能配置叶子节点|配置了多个父节点|造成死循环/,
  /对象池- .*(?:错误|失败)|未找到该资源回收标记/,
  /请求参数错误/,
];

/** Red, and yet no fault: lines that say so themselves, a change of the battle's speed, and the governor at work. */
const harmless = /【可忽略】|战斗速率变更|触发战斗优化程序|内存告警等级/;
/**
 * The same of the idle battle's ordinary round: a defeat, the start that its reset asks for, a stored last wave, the last tollgate,
 * a skill that finds nobody left, the wall of a hero who rides no foundation.
 */
const ordinary = /已失败$|攻击的目标为空|状态由-->3-->0失败|挂机波次索引不正确|关卡没有下一关数据|地台加载错误 无地台/;

/**
 * What went wrong while the game went on: errors, warnings and the logger's red lines, of the client and of a server in the
 * same process. Commands that nothing serves, placeholder pictures, missing clips and texts all arrive this way.
 */
export class Complaints {
  private lines: string[] = [];
  private expected: RegExp[] = [];
  private allowed: RegExp[] = [];

  /** Hears the console from now on; the answer ends that. */
  listen(): () => void {
    const { log, warn, error } = output;
    const hearing = (write: typeof log, complains: (values: unknown[]) => boolean) => {
      return (...values: unknown[]): void => {
        if (complains(values)) this.add(lineOf(values));
        write(...values);
      };
    };
    output.log = hearing(log, isFault);
    output.warn = hearing(warn, () => true);
    output.error = hearing(error, () => true);
    return () => Object.assign(output, { log, warn, error });
  }

  /** For what is heard elsewhere, such as in another process. */
  add(line: string): void {
    if (!harmless.test(line) && !ordinary.test(line)) this.lines.push(line);
  }

  /** Such a complaint has to come. */
  expect(pattern: RegExp): void {
    this.expected.push(pattern);
  }

  /** Such complaints may come. */
  allow(...patterns: readonly RegExp[]): void {
    this.allowed.push(...patterns);
  }

  /** Each complaint that nobody expected, once, and each expected one that never came. Then all is forgotten. */
  take(): string[] {
    const { lines, expected, allowed } = this;
    this.lines = [];
    this.expected = [];
    this.allowed = [];
    const meant = [...expected, ...allowed];
    return [
      ...new Set(lines.filter((line) => !meant.some((pattern) => pattern.test(line)))),
      ...expected
        .filter((pattern) => !lines.some((line) => pattern.test(line)))
        .map((pattern) => `Nothing complained of ${pattern}`),
    ];
  }
}

const isStyled = (values: unknown[]): boolean => values[0] === "%c%s";

function isFault(values: unknown[]): boolean {
  if (!isStyled(values)) return false;
  const [, style, line] = values;
  return style === RED || quietFaults.some((pattern) => pattern.test(String(line)));
}

/** The logger's lines lose their style and their time, so that equal ones are equal. */
function lineOf(values: unknown[]): string {
  const told = isStyled(values) ? [String(values[2]).replace(/^\[[\d:]+\]/, ""), ...values.slice(3)] : values;
  return told.map(String).join(" ");
}
