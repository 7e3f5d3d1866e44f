import { Pauses } from "../assets/Pauses.ts";
import { clock } from "../base/clock.ts";
import { SilenceError, within } from "../base/within.ts";

/**
 * Milliseconds until a request counts as lost whose answer doesn't begin or go on. On a slow line requests queue, so each try
 * has more time than the last.
 */
const SILENCES: readonly number[] = [8000, 16_000, 32_000];

/** Of a browser to one server. */
const MOST_CONNECTIONS = 6;
/** Milliseconds until requests have their connections. */
const UNDER_WAY = 100;

export interface Answer {
  readonly status: number;
  readonly type: string;
  readonly bytes: Uint8Array<ArrayBuffer>;
}

/** Gets whole files over a line that loses some: it asks again for those, and when the server is in trouble. */
export class Downloads {
  private cleaning: Promise<void> | undefined;

  async get(address: string): Promise<Answer> {
    const pauses = new Pauses();
    for (let silences = 0; ; ) {
      const request = new AbortController();
      try {
        return await this.ask(address, request.signal, SILENCES[silences]!);
      } catch (error) {
        // A browser has only a few connections, and one that is dead would hold up the next request.
        request.abort();
        const isSilence = error instanceof SilenceError;
        const goesOn = isSilence ? ++silences < SILENCES.length : await pauses.next();
        if (!goesOn) throw error;
        if (isSilence) await (this.cleaning ??= endIdleConnections(address).finally(() => (this.cleaning = undefined)));
      }
    }
  }

  private async ask(address: string, signal: AbortSignal, silence: number): Promise<Answer> {
    const response = await within(silence, fetch(address, { signal }));
    // The mini-game's come in one piece, and its platform ends those that stand still.
    const bytes = response.body
      ? await this.read(response.body, silence)
      : new Uint8Array(await response.arrayBuffer());
    // The mini-game learns it with the last byte only.
    const { status } = response;
    if (status >= 500) throw new Error(`the server answers ${status}`);
    return { status, type: response.headers.get("Content-Type") ?? "", bytes };
  }

  private async read(body: ReadableStream<Uint8Array<ArrayBuffer>>, silence: number): Promise<Uint8Array<ArrayBuffer>> {
    const reader = body.getReader();
    const parts: Uint8Array[] = [];
    let length = 0;
    for (;;) {
      const { value } = await within(silence, reader.read());
      if (!value) break;
      parts.push(value);
      length += value.length;
    }
    const bytes = new Uint8Array(length);
    let start = 0;
    for (const part of parts) {
      bytes.set(part, start);
      start += part.length;
    }
    return bytes;
  }
}

/**
 * A line that died leaves idle connections, and each would hold up a request. The browser takes one for each of these, and closes
 * those that haven't answered when the requests end. Over HTTP/2 all share one connection, whose death the browser finds out itself.
 */
export async function endIdleConnections(address: string): Promise<void> {
  const requests = new AbortController();
  // From the cache they would need no connection, and they would wait for each other.
  const how: RequestInit = { method: "HEAD", cache: "no-store", signal: requests.signal };
  for (let i = 0; i < MOST_CONNECTIONS; i++) fetch(address, how).catch(() => {});
  await new Promise((done) => clock.after(UNDER_WAY, () => done(undefined)));
  requests.abort();
}
