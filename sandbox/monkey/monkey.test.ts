// Each of the monkey's checks, against a fault that is planted for it.
import { expect, onTestFinished, test, vi } from "vitest";
import "../../src/battle/standStill.stops.ts";
import { output } from "../../src/engine/base/console.ts";
import { Component } from "../../src/engine/core/Component.ts";
import { Node } from "../../src/engine/core/Node.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { BlockInputEvents } from "../../src/engine/widgets/BlockInputEvents.ts";
import { GameEvent } from "../../src/framework/events/GameEvent.ts";
import { fill } from "../../src/framework/layers/LayerUI.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { VTimer } from "../../src/framework/timers/VTimer.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { START } from "../server/index.ts";
import { wholeGame } from "../testkit/wholeGame.ts";
import { freshPortrait, type Login } from "./Device.ts";
import { Monkey } from "./Monkey.ts";
import { differences } from "./portrait.ts";
import { goHome } from "./wayHome.ts";
import { twoWorlds } from "./worlds.ts";

vi.setConfig({ testTimeout: 300_000 });

/**
 * Plants the fault anew whenever a login finishes, so it's there for both roles and after each
 * return. `vemo` is shared by the tests, so the listener is taken off again at the end of the one
 * that set it.
 */
function atEachLogin(plant: () => void): void {
  vemo.message.on(GameEvent.LoadFinish, plant);
  onTestFinished(() => vemo.message.off(GameEvent.LoadFinish, plant));
}

/**
 * Empty on purpose: only its class name matters, by which the findings below can tell it from the
 * game's own components.
 */
class Forgetful extends Component {}

test("a run finds what is thrown, shown of the other role, piled up and left over", async () => {
  for (const kind of ["log", "warn", "error"] as const) vi.spyOn(output, kind).mockImplementation(() => {});
  // The same seed as the monkey's below, so that `veteran.user` is that of the role it plays.
  const [veteran] = twoWorlds(1);
  // Holds on to the destroyed nodes, which could otherwise be garbage collected before anyone
  // counts them.
  const hoard: Node[] = [];
  atEachLogin(() => {
    const [sign, stray] = [new Node("sign"), new Node("stray")];
    // The sign keeps the name of the role that logged in. Nobody takes it down, so it still hangs
    // there when the other role plays.
    sign.addComponent(Label).string = models.LoginModel.userName;
    vemo.gui.notify.addChild(sign);
    sign.addChild(stray);
    // The listener's target goes with `stray` in the next line, but nothing calls `off` for it.
    vemo.message.on("Never", () => {}, stray.addComponent(Forgetful));
    stray.destroy();
    hoard.push(stray);
    // The key is the veteran's at the rival's login too, so the rival then writes into the storage
    // of the role that is away.
    vemo.storage.set(`gossip_${veteran.user}`, models.LoginModel.userName, false);
    let count = 0;
    // Each round starts a timer under a new name, spawned0, spawned1 and so on, so none replaces
    // another. The finding shows them as one name, with # for the number.
    VTimer.instance.SetTimer("spawn", () => VTimer.instance.SetTimer(`spawned${count++}`, () => {}));
    // `stray` was the sign's only child and is destroyed by the time this runs, so `children[0]`
    // is undefined and the call throws the TypeError that is looked for.
    VTimer.instance.SetCd("fuse", 10, null, () => sign.children[0]!.destroy());
  });
  // A made-up portrait that no real client matches, so the comparison after a change of roles must
  // fail, and no thread is needed.
  const monkey = new Monkey({ seed: 1, stops: [], fresh: async () => ({ known: ["a fresh thought"], held: [] }) });
  await monkey.run(101);

  const findings = monkey.findings.map(({ text }) => text);
  // Each pattern needs one finding that fits, in whatever order; further findings do no harm.
  for (const finding of [
    /^TypeError/,
    /sign shows something of the other role/,
    /Forgetful is gone, and hears Never/,
    /Piles up while a role plays: timer: spawned#/,
    /^The storage of the role that is away has changed[\s\S]*gossip/,
    /^After a change of roles the client knows other things/,
    /than after its first login[\s\S]*\+\d listener: Forgetful[\s\S]*\+\d node: .*sign[\s\S]*\+\d destroyed node: stray/,
  ])
    expect(findings).toContainEqual(expect.stringMatching(finding));
});

test("two clients that are given the same login differ by what one of them has kept, and by nothing else", async () => {
  vi.spyOn(output, "log").mockImplementation(() => {});
  const login: Login = { world: twoWorlds(1)[1], date: START, deviceDate: START, language: "en", storage: new Map() };
  // Has to be taken before the faults are planted, as it's the measure for the second client.
  const clean = await freshPortrait(login);
  atEachLogin(() => {
    // `describe` walks into the map by its keys, which gives the line `MailModel.lastRead.7 =
    // Nuts`.
    Object.assign(models.MailModel, { lastRead: new Map([[7, "Nuts"]]) });
    vemo.storage.set("draft", "Acorns");
  });
  vemo.storage.setUser("");
  const stained = await freshPortrait(login);
  // Both leftovers stand in one string, as `differences` joins its lines. The comparison is exact,
  // so any other line, with + or -, fails the test.
  expect(differences("", stained.known, clean.known)).toEqual([
    `\n    + MailModel.lastRead.7 = Nuts\n    + storage.draft_${login.world.user} = Acorns`,
  ]);
});

test("the way home leads out of a page and its pop-up, but not through a blocker that stays", async () => {
  const { visitor } = await wholeGame({ way: ["menuBtnItemPartner", "clickBtn"] });
  // `goHome` also returns an empty list when play has stopped; with `isPlaying` fixed to true,
  // empty can only mean that the main screen was reached.
  expect(await goHome(visitor, [], () => true)).toEqual([]);

  const jam = fill(new Node("jam"));
  jam.addComponent(BlockInputEvents);
  vemo.gui.notify.addChild(jam);
  // `goHome` gives up after its 300 rounds and returns a single line, which ends with what
  // `blocker()` finds in the middle: the jam.
  expect(await goHome(visitor, [], () => true)).toEqual([expect.stringMatching(/^A dead end.*jam$/)]);
});
