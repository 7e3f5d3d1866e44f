/*
 * Builds the mini game's package and plays it in a bare script context until it sends the command
 * for a wave's reward. The build runs once, after the sandbox server has an address, because it
 * gets the addresses through the environment; both cases then run the same code. Each case has a
 * platform of its own, which passes sockets and most requests on to the sandbox but only pretends
 * to draw. What was drawn, sent and complained of gathers in three sets, which the test reads.
 */
import { createContext, runInContext } from "node:vm";
import { build, type Rolldown } from "vite";
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from "vitest";
import { WebSocket } from "ws";
import { createSandbox } from "../../../sandbox/server/sandbox.ts";
import { Hook_TollgateWaveReward_SubCMD } from "../../net/commands/battle.ts";
import { MyExternalMessage } from "../../net/messages/envelope.ts";
import { fakeWeChat } from "./FakeWeChat.ts";
import type { RequestOptions, RequestTask, SocketTask } from "./HostGlobal.ts";

const UNION = "https://union.invalid/";
const sandbox = createSandbox("", { tests: "running" });
let address: string;
let code: string;

beforeAll(async () => {
  address = await sandbox.listen(0);
  vi.stubEnv("ASSET_ADDRESS", `${address}assets`);
  vi.stubEnv("LOGIN_ADDRESS", address);
  vi.stubEnv("SDK_SETTINGS", JSON.stringify({ unionServer: UNION }));
  const config = { configFile: "tools/minigame.vite.ts", logLevel: "silent", build: { write: false } } as const;
  const { output } = (await build(config)) as Rolldown.RolldownOutput;
  code = output[0].code;
}, 180_000);
afterAll(() => sandbox.close());

/** The publisher's service agrees to all, and knows the player. */
function askUnion(path: string, account: string): Response {
  const data = path === "login/wxcx" ? { uid: account, authorize_code: account } : {};
  return Response.json({ code: 1000, msg: "", data });
}

function connect(url: string, sent: Set<number | undefined>): SocketTask {
  const socket = new WebSocket(url);
  socket.binaryType = "arraybuffer";
  return {
    send({ data }) {
      // Noted before it goes out: the test stops waiting once the reward's command is in this set.
      sent.add(MyExternalMessage.decode(new Uint8Array(data)).cmdMerge);
      socket.send(new Uint8Array(data));
    },
    close: () => socket.close(),
    onOpen: (listener) => socket.on("open", listener),
    onMessage: (listener) => socket.on("message", (data) => listener({ data: data as ArrayBuffer })),
    onError: (listener) => socket.on("error", ({ message }) => listener({ errMsg: message })),
    onClose: (listener) => socket.on("close", (code) => listener({ code, reason: "" })),
  };
}

/** All that the platform has in a script's reach: no page, and no code from texts. */
function platform(account: string, hasWebGl: boolean) {
  const [drawn, sent, errors] = [new Set<string>(), new Set<number | undefined>(), new Set<string>()];
  // These can't be left to the proxy's default, a function that returns an empty object: that is
  // truthy, so the context would count as lost and each extension as present.
  const answers: Record<string, unknown> = {
    isContextLost: () => false,
    getExtension: () => null,
    getParameter: () => 4096,
    drawElements: () => drawn.add("triangles"),
  };
  const gl = hasWebGl ? new Proxy(answers, { get: (_, name: string) => answers[name] ?? (() => ({})) }) : null;
  const canvas = () => {
    const made = { width: 1, height: 1, getContext: (kind: string) => (kind === "2d" ? pen : gl) };
    const known: Record<string, unknown> = {
      canvas: made,
      measureText: (text: string) => ({ width: text.length * 50 }),
      getImageData: (_x: number, _y: number, width: number, height: number) => ({
        data: new Uint8Array(width * height * 4),
      }),
      getTransform: () => ({ a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 }),
      fillText: (text: string) => void drawn.add(text),
    };
    // Settings such as `fillStyle` are dropped. The trap has to return true, since in strict code
    // a false would throw.
    const pen = new Proxy(known, { get: (_, name: string) => known[name] ?? (() => {}), set: () => true });
    return made;
  };
  const image = () => {
    const made = { width: 0, height: 0, onload: () => {} };
    const load = (source: string): void => {
      // The size is read from the picture's own text in the address: ` width="64" height="32"`
      // gives 64 and 32. The space in front keeps `stroke-width` from matching, and a source
      // without sizes gives NaN.
      [made.width, made.height] = ["width", "height"].map((side) =>
        Number(source.match(` ${side}="([\\d.]+)"`)?.[1]),
      ) as [number, number];
      setImmediate(() => made.onload());
    };
    return Object.defineProperty(made, "src", { set: load });
  };
  /** Each pack is lost once. */
  const asked = new Set<string>();
  const request = ({ url, method, header, data, responseType, success, fail }: RequestOptions) => {
    // Has to be worked out before the address is noted, or no pack would be lost. The first
    // request for a pack fails and the second goes through, so the client has to ask again to get
    // it.
    const isLost = url.includes("/packs/") && !asked.has(url);
    asked.add(url);
    const answer = url.startsWith(UNION)
      ? Promise.resolve(askUnion(url.slice(UNION.length), account))
      : isLost
        ? Promise.reject("request:fail")
        : fetch(url, { method, headers: header, body: data as string | undefined });
    answer.then(
      async (reply) => {
        const body = responseType === "text" ? await reply.text() : await reply.arrayBuffer();
        success?.({ statusCode: reply.status, data: body, header: Object.fromEntries(reply.headers) });
      },
      (error) => fail?.({ errMsg: String(error) }),
    );
    // Hears the same answer as above, without waiting for the body. The empty catch is for a lost
    // request: `fail` tells of it already, and without the catch there would be an unhandled
    // rejection too.
    const onHeadersReceived: RequestTask["onHeadersReceived"] = (listener) =>
      void answer.then(({ headers }) => listener({ header: Object.fromEntries(headers) })).catch(() => {});
    return { abort() {}, onHeadersReceived };
  };
  const storage = new Map<string, unknown>();
  const wx = Object.assign(fakeWeChat({ login: { code: "vouched" } }), {
    connectSocket: ({ url }: { url: string }) => connect(url, sent),
    createCanvas: canvas,
    createImage: image,
    createPath2D: () => new Proxy({}, { get: () => () => {} }),
    getWindowInfo: () => ({ windowWidth: 360, windowHeight: 640, pixelRatio: 2 }),
    arrayBufferToBase64: (buffer: ArrayBuffer) => Buffer.from(buffer).toString("base64"),
    getStorageSync: (key: string) => storage.get(key) ?? "",
    setStorageSync: (key: string, value: unknown) => storage.set(key, value),
    request,
  });
  const error = (...values: unknown[]): void => void errors.add(values.join(" "));
  // Warnings count as errors; the rest of the console does nothing.
  const console = new Proxy({}, { get: (_, name) => (name === "error" || name === "warn" ? error : () => {}) });
  return { wx, console, drawn, sent, errors };
}

test.each([
  { account: "newcomer", hasWebGl: false },
  { account: "veteran", hasWebGl: true },
])(
  "the package starts without a page or code from texts, and the $account wins a wave (WebGL: $hasWebGl)",
  async ({ account, hasWebGl }) => {
    const { wx, console, drawn, sent, errors } = platform(account, hasWebGl);
    let running = true;
    // From here on, timers and frames that are still due do nothing, so one case's game doesn't
    // play on during the next.
    onTestFinished(() => void (running = false));
    const later = (run: () => void, delay: number) => setTimeout(() => running && run(), delay);
    // Frames follow one another at once, and each counts as a thirtieth of a second.
    let now = 0;
    const requestAnimationFrame = (frame: (now: number) => void) => void later(() => frame((now += 1000 / 30)), 0);
    const globals = { wx, console, requestAnimationFrame, setTimeout: later, clearTimeout };
    // With these off, `eval`, `new Function` and compiling WebAssembly throw. The context has only
    // the language's built-ins and `globals`, so a bare use of `window` throws as well.
    runInContext(code, createContext(globals, { codeGeneration: { strings: false, wasm: false } }));
    // An error ends the wait early and is shown by the next check. The limit lies 10 seconds below
    // the test's own, so that this wait fails first.
    await vi.waitFor(() => expect(errors.size > 0 || sent.has(Hook_TollgateWaveReward_SubCMD.id)).toBe(true), {
      timeout: 170_000,
    });
    expect([...errors]).toEqual([]);
    expect([drawn.has("家园"), drawn.has("triangles")]).toEqual([true, hasWebGl]);
  },
  180_000,
);
