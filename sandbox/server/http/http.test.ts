import { mkdirSync, mkdtempSync, writeFileSync } from "node:fs";
import { request } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { createSandbox } from "../sandbox.ts";
import type { HttpServer } from "./HttpServer.ts";

let server: HttpServer;
let address: string;

beforeAll(async () => {
  const folder = mkdtempSync(join(tmpdir(), "client-"));
  mkdirSync(join(folder, "public"));
  writeFileSync(join(folder, "public/index.html"), "the game");
  writeFileSync(join(folder, "secret.txt"), "secret");
  server = createSandbox(join(folder, "public"));
  address = await server.listen(0);
});
afterAll(() => server.close());

/** Asks for a path as it stands; `fetch` would tidy it up first. */
const ask = (path: string): Promise<{ status: number; type: string; body: string }> =>
  new Promise((resolve, reject) => {
    request(address, { path }, (response) => {
      let body = "";
      response.on("data", (chunk) => (body += chunk));
      response.on("end", () =>
        resolve({ status: response.statusCode!, type: response.headers["content-type"] ?? "", body }),
      );
    })
      .on("error", reject)
      .end();
  });

test.each([
  ["/", 200, /^text\/html/, /^the game$/],
  ["/assets/resources/uiimage/item/coin", 200, /^image\/svg\+xml$/, /^<svg/],
  ["/assets/resources/uiprefab/SampleView", 200, /kind=prefab$/, /"name":"SampleView"/],
  ["/assets/resources/common/anim/", 200, /^application\/json$/, /"common\/anim\/toast"/],
  ["/assets/resources/audio/sound/sound_click", 200, /^audio\/wav$/, /^RIFF/],
  ["/assets/resources/uiprefab/Missing", 404, /./, /Missing/],
  ["/fonts/fonts.css", 200, /^text\/css/, /font-family: 'ZCOOL KuaiLe'/],
])("%s answers %d", async (path, status, type, body) => {
  const answer = await ask(path);
  expect(answer.status).toBe(status);
  expect(answer.type).toMatch(type);
  expect(answer.body).toMatch(body);
});

test("nothing outside the served folders is reached", async () => {
  for (const path of ["/../secret.txt", "/%2e%2e/secret.txt", "/..%2fsecret.txt", "//etc/passwd", "/x%00", "/%zz"]) {
    expect((await ask(path)).status, path).toBe(404);
  }
});
