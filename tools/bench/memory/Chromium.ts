/*
 * Starts a headless Chromium as a child process and talks to it in the DevTools protocol over one
 * WebSocket. `open` learns the socket's address from the browser's error output, attaches to the
 * page and only then navigates. Requests go through `send`, which numbers them and leaves a
 * resolver in `waiting`; the constructor's listener finds it again by the number in the reply.
 * `close` comes last, since it ends the process and deletes the profile folder.
 */
import { type ChildProcess, spawn, spawnSync } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { createInterface } from "node:readline";
import { setTimeout as sleep } from "node:timers/promises";
import { WebSocket } from "ws";
import { launchOptions } from "../../find-browser.mjs";

interface Screen {
  readonly width: number;
  readonly height: number;
  readonly deviceScaleFactor: number;
}

interface Reply {
  readonly id?: number;
  readonly result?: unknown;
  readonly error?: { message: string };
}

/**
 * A browser with one page. The usual driver watches the network, for which the page's process keeps all that it has ever
 * received: tens of megabytes that no player has.
 */
export class Chromium {
  private readonly waiting = new Map<number, (reply: Reply) => void>();
  private lastId = 0;
  private page = "";

  private constructor(
    private readonly process: ChildProcess,
    private readonly folder: string,
    private readonly socket: WebSocket,
  ) {
    // Replies may come in another order than the requests, so the number alone pairs them. Events
    // carry no `id` and are dropped here.
    socket.on("message", (data) => {
      const reply = JSON.parse(String(data)) as Reply;
      if (reply.id !== undefined) this.waiting.get(reply.id)?.(reply);
    });
  }

  static async open(address: string, screen: Screen, webGl: boolean): Promise<Chromium> {
    const folder = mkdtempSync(join(tmpdir(), "memory-"));
    const { executablePath, args } = launchOptions({ webGl });
    // With port 0 the system picks a free one, so the address is known only from what the browser
    // prints. The fresh folder keeps its profile apart from others.
    const own = ["--headless=new", "--remote-debugging-port=0", `--user-data-dir=${folder}`, "--no-first-run"];
    const browser = spawn(executablePath!, [...args, ...own, "about:blank"], { stdio: ["ignore", "ignore", "pipe"] });
    // In a static method `process` is Node's own, not the field of that name. The browser goes
    // down with the benchmark even if `close` was never reached.
    process.once("exit", () => browser.kill());
    const lines = createInterface(browser.stderr);
    let socket: WebSocket | undefined;
    for await (const line of lines) {
      const found = /DevTools listening on (ws:\S+)/.exec(line)?.[1];
      if (found) socket = new WebSocket(found);
      if (found) break;
    }
    if (!socket) throw new Error("Chromium doesn't start");
    // Leaving the loop closes the line reader, which pauses the stream. Unless it flows again, a
    // full pipe would block the browser at its next message.
    browser.stderr.resume();
    await once(socket, "open");
    const chromium = new Chromium(browser, folder, socket);
    type Targets = { targetInfos: { type: string; targetId: string }[] };
    const { targetInfos } = await chromium.send<Targets>("Target.getTargets", {}, "");
    const { targetId } = targetInfos.find(({ type }) => type === "page")!;
    // Flattened, the page's session shares this socket, and a message is told apart by its
    // `sessionId`.
    const attach = { targetId, flatten: true };
    chromium.page = (await chromium.send<{ sessionId: string }>("Target.attachToTarget", attach, "")).sessionId;
    await chromium.send("Emulation.setDeviceMetricsOverride", { ...screen, mobile: false });
    await chromium.send("Page.navigate", { url: address });
    // Nobody answers while one document takes the place of another.
    while (!(await chromium.evaluate("'bench' in globalThis").catch(() => false))) await sleep(100);
    return chromium;
  }

  /** The value of an expression in the page, once it is there. */
  async evaluate<T>(expression: string): Promise<T> {
    const asked = { expression, awaitPromise: true, returnByValue: true };
    const { result, exceptionDetails: fault } = await this.send<{
      result: { value: T };
      exceptionDetails?: { exception?: { description?: string } };
    }>("Runtime.evaluate", asked);
    if (fault) throw new Error(fault.exception?.description ?? expression);
    return result.value;
  }

  /** Resident MB of the processes of these kinds. */
  async memory(kinds: readonly string[]): Promise<number> {
    type Processes = { processInfo: { type: string; id: number }[] };
    const { processInfo } = await this.send<Processes>("SystemInfo.getProcessInfo", {}, "");
    const ids = processInfo.filter(({ type }) => kinds.includes(type)).map(({ id }) => id);
    // The equals sign leaves out the header, so each line is one number in KB: 51200 and 102400
    // give 150 MB.
    const sizes = spawnSync("ps", ["-o", "rss=", "-p", ids.join()], { encoding: "utf8" }).stdout.trim().split("\n");
    return sizes.reduce((sum, size) => sum + Number(size), 0) / 1024;
  }

  async send<T>(method: string, params = {}, sessionId = this.page): Promise<T> {
    const id = ++this.lastId;
    this.socket.send(JSON.stringify({ id, method, params, ...(sessionId && { sessionId }) }));
    // The resolver is stored in the same turn as the sending, before the listener can run for the
    // reply.
    const { result, error } = await new Promise<Reply>((done) => this.waiting.set(id, done));
    this.waiting.delete(id);
    if (error) throw new Error(`${method}: ${error.message}`);
    return result as T;
  }

  async close(): Promise<void> {
    // Listening starts before the request, or a quick exit could be missed. The reply isn't
    // awaited, because the browser may be gone before it answers.
    const ended = once(this.process, "exit");
    void this.send("Browser.close", {}, "");
    await ended;
    // Its other processes may still be writing.
    rmSync(this.folder, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 });
  }
}
