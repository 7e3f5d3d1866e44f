/*
 * Tries the sweep's own tools on the mail window. The client as it is must give no findings; in
 * the last two tests a spy then takes one of its remedies away, and the tool has to report it. The
 * spies come last, because the checks before them need the client whole.
 */
import { beforeEach, expect, test, vi } from "vitest";
import "../../src/battle/standStill.stops.ts";
import { output } from "../../src/engine/base/console.ts";
import "../../src/features/index.ts";
import { BaseModel } from "../../src/framework/models/BaseModel.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { VTimer } from "../../src/framework/timers/VTimer.ts";
import { Mail_MailList_CMD, Mail_MailReceiveAll_CMD } from "../../src/net/commands/player.ts";
import { RequestCallbacks } from "../../src/net/connection/RequestCallbacks.ts";
import "../features/index.ts";
import { explore } from "./explore.ts";
import { loseFiles } from "./files.ts";
import { tryOut } from "./trial.ts";
import { awaitAnswer, awaitFiles } from "./waits.ts";

vi.setConfig({ testTimeout: 300_000 });

const mail = { name: "MailView", window: "MailView", way: ["featureBtn", "MailBtn", "RewardsView"] };

beforeEach(() => {
  for (const kind of ["log", "warn", "error"] as const) vi.spyOn(output, kind).mockImplementation(() => {});
});

test("a window is whole, also when it opens again, though the line has lost each of its files once", async () => {
  expect(await loseFiles(mail, "without a line")).toEqual([]);
});

test("letters are claimed over a lost connection, and a client that never catches up is found", async () => {
  const { requests } = await explore(mail);
  const claim = requests.findLast(({ command, change }) => change && command === Mail_MailReceiveAll_CMD.id);
  expect(claim?.trail).toEqual(["MailView/receiveAllBtn"]);
  // An empty list says more than silence: tryOut gives undefined when the claim was never sent
  // again, and that would fail here.
  expect(await tryOut({ stop: mail, ...claim }, "request lost|pushes lost")).toEqual([]);
  // Without a command the three events are tried instead, one after another in the same client.
  expect(await tryOut({ stop: mail }, "day|sleep|others")).toEqual([]);

  vi.spyOn(BaseModel.prototype as unknown as { askSoon(): void }, "askSoon").mockImplementation(() => {});
  // Should the request never come, finding is undefined and the expectation below fails.
  const [finding] = (await tryOut({ stop: mail, ...claim }, "and pushes lost")) ?? [];
  expect(finding?.differences).toContainEqual(expect.stringMatching(/^LoginModel\.backpackItemMap/));
});

test("nobody waits long for a silent server or a missing file, and who asks without end is found", async () => {
  const letters = { stop: mail, command: Mail_MailList_CMD.id };
  expect(await awaitAnswer(letters)).toEqual([]);
  expect(await awaitFiles(mail, "with a line")).toEqual([]);

  vi.spyOn(RequestCallbacks, "pauseInSilence").mockReturnValue(undefined);
  const nag = (): void => void VTimer.instance.SetTimer("nag", () => models.MailModel.mailListReq(), 1);
  // The nag stands first in the way, so it is already asking when the window opens.
  const nagging = { ...letters, stop: { ...mail, way: [nag, ...mail.way] } };
  const [finding] = (await awaitAnswer(nagging, "no answer")) ?? [];
  // The order counts: touches are judged before the requests are counted. More than 4 requests a
  // minute make a finding, and the pattern takes one digit, so 5 to 9 fit.
  expect(finding?.differences).toEqual([
    expect.stringMatching(/^Touches are kept away \d times/),
    expect.stringMatching(/^Asks \d times a minute/),
  ]);
});
