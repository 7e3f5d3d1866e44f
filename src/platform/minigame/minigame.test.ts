import { createContext, runInContext } from "node:vm";
import { build, type Rolldown } from "vite";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { createSandbox } from "../../../sandbox/server/sandbox.ts";
import { fakeWeChat } from "./FakeWeChat.ts";
import type { RequestOptions } from "./HostGlobal.ts";

const sandbox = createSandbox("");
let address: string;
let code: string;

beforeAll(async () => {
  address = await sandbox.listen(0);
  vi.stubEnv("ASSET_ADDRESS", `${address}assets`);
  vi.stubEnv("LOGIN_TYPE", "TEST2");
  const config = { configFile: "tools/minigame.vite.ts", logLevel: "silent", build: { write: false } } as const;
  const { output } = (await build(config)) as Rolldown.RolldownOutput;
  code = output[0].code;
}, 60_000);
afterAll(() => sandbox.close());

/** All that the platform has in a script's reach: no page, and no code from texts. */
function platform(drawn: Set<string>, hasWebGl: boolean) {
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
      getTransform: () => ({ a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 }),
      fillText: (text: string) => void drawn.add(text),
    };
    const pen = new Proxy(known, { get: (_, name: string) => known[name] ?? (() => {}), set: () => true });
    return made;
  };
  const image = () => {
    const made = { width: 8, height: 8, onload: () => {}, set src(_address: string) {} };
    Object.defineProperty(made, "src", { set: () => setImmediate(() => made.onload()) });
    return made;
  };
  const request = ({ url, method, header, data, responseType, success, fail }: RequestOptions) => {
    fetch(url, { method, headers: header, body: data as string | undefined }).then(
      async (reply) => {
        const body = responseType === "text" ? await reply.text() : await reply.arrayBuffer();
        success?.({ statusCode: reply.status, data: body, header: Object.fromEntries(reply.headers) });
      },
      (error) => fail?.({ errMsg: String(error) }),
    );
    return { abort() {} };
  };
  const storage = new Map<string, unknown>();
  const wx = Object.assign(fakeWeChat(), {
    createCanvas: canvas,
    createImage: image,
    createPath2D: () => new Proxy({}, { get: () => () => {} }),
    getWindowInfo: () => ({ windowWidth: 360, windowHeight: 640, pixelRatio: 2 }),
    arrayBufferToBase64: (buffer: ArrayBuffer) => Buffer.from(buffer).toString("base64"),
    getStorageSync: (key: string) => storage.get(key) ?? "",
    setStorageSync: (key: string, value: unknown) => storage.set(key, value),
    request,
  });
  const silence = new Proxy({}, { get: () => () => {} });
  return { wx, console: silence, setTimeout, clearTimeout };
}

test.each([false, true])(
  "the script starts without a page or code from texts, and shows the login (WebGL: %s)",
  async (hasWebGl) => {
    expect(code).not.toMatch(/\beval\s*\(|new Function\b|\bFunction\s*\(\s*["'`]/);
    const drawn = new Set<string>();
    let running = true;
    const requestAnimationFrame = (frame: (now: number) => void) =>
      void setTimeout(() => running && frame(performance.now()), 4);
    const context = createContext(
      { ...platform(drawn, hasWebGl), requestAnimationFrame },
      {
        codeGeneration: { strings: false, wasm: false },
      },
    );
    runInContext(code, context);
    await vi.waitFor(() => expect([...drawn].join(" ")).toContain("登录"), { timeout: 20_000 });
    running = false;
    expect(drawn.has("triangles")).toBe(hasWebGl);
  },
  30_000,
);
