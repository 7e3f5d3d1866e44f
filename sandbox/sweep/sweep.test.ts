import { expect, test, vi } from "vitest";
import "../../src/battle/standStill.stops.ts";
import { output } from "../../src/engine/base/console.ts";
import "../../src/features/index.ts";
import { Mail_MailReceiveAll_CMD } from "../../src/net/commands/player.ts";
import { ServerService } from "../../src/net/connection/ServerService.ts";
import "../features/index.ts";
import { explore } from "./explore.ts";
import { tryOut } from "./trial.ts";

vi.setConfig({ testTimeout: 300_000 });

test("letters are claimed over a lost connection, and a client that never catches up is found", async () => {
  for (const kind of ["log", "warn", "error"] as const) vi.spyOn(output, kind).mockImplementation(() => {});
  const stop = { name: "MailView", window: "MailView", way: ["featureBtn", "MailBtn", "RewardsView"] };
  const { changes } = await explore(stop);
  const claim = changes.findLast(({ command }) => command === Mail_MailReceiveAll_CMD.id);
  expect(claim?.trail).toEqual(["MailView/receiveAllBtn"]);
  expect(await tryOut({ stop, ...claim }, "pushes lost")).toEqual([]);
  expect(await tryOut({ stop }, "day|sleep")).toEqual([]);

  vi.spyOn(ServerService, "askQuietly").mockReturnValue(true);
  const [finding] = (await tryOut({ stop, ...claim }, "and pushes lost")) ?? [];
  expect(finding?.differences).toContainEqual(expect.stringMatching(/^LoginModel\.backpackItemMap/));
});
