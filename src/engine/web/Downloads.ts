import { comebacks, Pauses } from "../assets/Pauses.ts";
import { clock } from "../base/clock.ts";
import { SilenceError } from "../base/within.ts";
import { type Answer, FileRequest, Line } from "./Line.ts";

/**
 * Milliseconds until a request counts as lost whose answer doesn't begin or go on. On a slow line requests queue, so each try
 * has more time than the last.
 */
const SILENCES: readonly number[] = [8000, 16_000, 32_000];

/** Milliseconds until what can't be had is asked for again. The rest doubles each time. */
const [FIRST_REST, LONGEST_REST] = [2000, 60_000];

/** What can't be had, although its server is well. */
interface Failure {
  readonly answer: Promise<Answer>;
  readonly rest: number;
  readonly end: number;
  readonly comebacks: number;
}

/** Gets whole files over a line that loses some: it asks again for those, and when the server is in trouble. */
export class Downloads {
  /** By server. */
  private readonly lines = new Map<string, Line>();
  /** By address. */
  private readonly failures = new Map<string, Failure>();

  /**
   * Whoever asks may wait for long once, but not each time: what can't be had gets a single try from then on, until the line is back.
   * `onLoss` hears of every try that was in vain.
   */
  async get(address: string, onLoss?: () => void): Promise<Answer> {
    const known = this.failures.get(address);
    const last = known?.comebacks === comebacks ? known : undefined;
    if (last && clock.now() < last.end) return last.answer;
    const line = this.lineTo(address);
    const answer = last ? this.ask(line, address) : this.persist(line, address, onLoss);
    const fail = (): void => {
      const rest = last ? Math.min(2 * last.rest, LONGEST_REST) : FIRST_REST;
      this.failures.set(address, { answer, rest, end: clock.now() + rest, comebacks });
    };
    try {
      const { status } = await answer;
      if (status >= 400) fail();
      else {
        this.failures.delete(address);
        line.lastFile = address;
      }
    } catch {
      if (last || (await line.isWell())) fail();
    }
    return answer;
  }

  private async persist(line: Line, address: string, onLoss?: () => void): Promise<Answer> {
    const pauses = new Pauses();
    for (let silences = 0; ; ) {
      try {
        return await this.ask(line, address, SILENCES[silences], silences === 0);
      } catch (error) {
        onLoss?.();
        const goesOn = error instanceof SilenceError ? ++silences < SILENCES.length : await pauses.next();
        if (!goesOn) throw error;
      }
    }
  }

  private async ask(line: Line, address: string, silence = SILENCES[0]!, isPatient = false): Promise<Answer> {
    const answer = await new FileRequest(line, silence, isPatient).send(address);
    const { status } = answer;
    if (status >= 500 || status === 408 || status === 429) throw new Error(`the server answers ${status}`);
    return answer;
  }

  private lineTo(address: string): Line {
    const server = /^\w+:\/\/[^/]+/.exec(address)?.[0] ?? "";
    let line = this.lines.get(server);
    if (!line) this.lines.set(server, (line = new Line(address)));
    return line;
  }
}
