/*
 * These tests drive a sandbox server over real loopback connections, plain HTTP as well as
 * WebSocket upgrades. One server, started before the first test, is shared by nearly all of them,
 * so its clock and faults carry over from test to test. A test that moves the clock therefore has
 * to reset it, because the refused orders are checked against the starting time.
 */
import { once } from "node:events";
import { mkdirSync, mkdtempSync, writeFileSync } from "node:fs";
import { type IncomingHttpHeaders, type RequestOptions, request } from "node:http";
import { connect } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { WebSocket } from "ws";
import { DAY, START } from "../index.ts";
import { createSandbox } from "../sandbox.ts";
import type { HttpServer } from "./HttpServer.ts";

let server: HttpServer;
let address: string;

beforeAll(async () => {
  const folder = mkdtempSync(join(tmpdir(), "client-"));
  mkdirSync(join(folder, "public"));
  writeFileSync(join(folder, "public/index.html"), "the game");
  // It lies beside the served folder, so a path that climbs one level out would find it.
  writeFileSync(join(folder, "secret.txt"), "secret");
  server = createSandbox(join(folder, "public"), { tests: "stepped" });
  address = await server.listen(0);
});
afterAll(() => server.close());

/** Asks for a path as it stands; `fetch` would tidy it up first. */
const ask = (
  path: string,
  options: RequestOptions = {},
  sent?: string,
): Promise<{ status: number; type: string; body: string; headers: IncomingHttpHeaders }> =>
  new Promise((resolve, reject) => {
    // The path in the options replaces that of the address and goes out unparsed, so dots and
    // escapes reach the server as written.
    request(address, { path, ...options }, (response) => {
      let body = "";
      response.on("data", (chunk) => (body += chunk));
      response.on("end", () =>
        resolve({
          status: response.statusCode!,
          type: response.headers["content-type"] ?? "",
          body,
          headers: response.headers,
        }),
      );
    })
      .on("error", reject)
      .end(sent);
  });

// In the last row `[^}]*` keeps the match inside one font rule, so the character has to be listed
// under that very family.
test.each([
  ["/", 200, /^text\/html/, /^the game$/],
  ["/assets/resources/uiimage/item/coin", 200, /^image\/svg\+xml$/, /^<svg/],
  ["/assets/resources/uiprefab/SampleView", 200, /kind=prefab$/, /"name":"SampleView"/],
  ["/assets/resources/common/anim/", 200, /^application\/json$/, /"common\/anim\/toast"/],
  ["/assets/resources/audio/sound/sound_click", 200, /^audio\/wav$/, /^RIFF/],
  ["/assets/resources/uiprefab/Missing", 404, /./, /Missing/],
  ["/fonts/fonts.css", 200, /^text\/css/, /font-family: 'ZCOOL KuaiLe'/],
  ["/fonts/fonts.css", 200, /^text\/css/, /font-family: 'Traditional Titles';[^}]*U\+7372\b/],
])("%s answers %d", async (path, status, type, body) => {
  const answer = await ask(path);
  expect(answer.status).toBe(status);
  expect(answer.type).toMatch(type);
  expect(answer.body).toMatch(body);
});

test("nothing outside the served folders is reached", async () => {
  // The server's URL parsing folds the first two into "/secret.txt", which the served folder
  // lacks. The others get as far as `inside`, which refuses a leading dot once decoded, an empty
  // part, a zero byte and a malformed escape.
  for (const path of ["/../secret.txt", "/%2e%2e/secret.txt", "/..%2fsecret.txt", "//etc/passwd", "/x%00", "/%zz"]) {
    expect((await ask(path)).status, path).toBe(404);
  }
});

test("texts travel compressed, and not at all when the browser has them", async () => {
  const plain = await ask("/fonts/fonts.css");
  const packed = await ask("/fonts/fonts.css", { headers: { "accept-encoding": "gzip, br" } });
  expect(packed.body.length).toBeLessThan(plain.body.length / 2);
  expect(await (await fetch(`${address}fonts/fonts.css`)).text()).toBe(plain.body);
  // The tag is computed from the type and the unpacked body, so one that came with a gzip answer
  // also fits a request without gzip.
  const headers = { "if-none-match": packed.headers.etag };
  expect(await ask("/fonts/fonts.css", { headers })).toMatchObject({ status: 304, body: "" });
  expect(await ask("/", { headers })).toMatchObject({ status: 200 });
});

const order = (body: string) => ask("/faults", { method: "POST" }, body);

test("orders move the clock and bring a new world, where a test has started the server", async () => {
  expect((await order(`{"step":5,"skip":${DAY}}`)).body).toBe(`{"now":${START + DAY + 5}}`);
  expect((await order('{"reset":true}')).body).toBe(`{"now":${START}}`);
  // Without the `tests` option the path for orders isn't served.
  const played = createSandbox("");
  expect((await fetch(`${await played.listen(0)}faults`, { method: "POST", body: "{}" })).status).toBe(404);
  await played.close();
});

// Each part is joined to a valid step of 5, so an unmoved clock shows that nothing was carried
// out. Status 5 fails because account requests take 200 to 599 only.
test.each([
  '"take":1',
  '"next":{"account/login":{"delay":1,"status":5}}',
  '"push":{"command":"6-999","message":{}}',
  '"routine":"none"',
  '"away":"yes"',
  '"skip":',
])("an order with %s is refused whole", async (part) => {
  expect((await order(`{"step":5,${part}}`)).status).toBe(400);
  expect((await order("{}")).body).toBe(`{"now":${START}}`);
  expect((await ask("/account/login?code=a")).status).toBe(200);
});

test.each([
  { host: "evil.example" },
  { origin: "http://evil.example" },
  { origin: "null" },
  { "sec-fetch-site": "cross-site" },
])("%o is neither served nor connected", async (headers) => {
  expect((await ask("/faults", { method: "POST", headers }, "{}")).status).toBe(403);
  // `once` resolves with the error instead of rejecting when "error" is the event waited for.
  const [error] = await once(new WebSocket(`${address}game`, { headers }), "error");
  expect(String(error)).toContain("403");
});

test("it outlives bodies and frames beyond the limit, and an upgrade that is broken off", async () => {
  const huge = " ".repeat(300_000);
  expect((await order(huge)).status).toBe(413);
  const link = new WebSocket(`${address}game`);
  await once(link, "open");
  link.send(huge);
  await once(link, "close");
  const { host, hostname, port } = new URL(address);
  const socket = connect(Number(port), hostname);
  await once(socket, "connect");
  socket.write(`GET /nothing HTTP/1.1\r\nHost: ${host}\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n`);
  // The reset can reach the server while it is still refusing the upgrade. A socket error without
  // a listener would end the process, which the last request would reveal.
  socket.resetAndDestroy();
  await once(socket, "close");
  expect((await ask("/")).status).toBe(200);
});
