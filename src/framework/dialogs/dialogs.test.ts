/*
 * Runs the dialogs, toasts and the busy sign in a staged framework, whose time moves on only as a
 * test lets it pass. Callbacks write their names into one shared list, and the tests compare that
 * list, the windows that are open and the texts on them with what they expect. Most helpers stand
 * above the first test that needs them; the setup before each test renews the stage, the list and
 * the language table.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { contentOf } from "../../../sandbox/content.ts";
import "../../../sandbox/testkit/noComplaints.ts";
import { held, pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { DataCache } from "../../config/DataCache.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { type TouchEvent, TouchType } from "../../engine/input/TouchEvent.ts";
import { touches } from "../../engine/input/touches.ts";
import { Label } from "../../engine/text/Label.ts";
import { netSlots } from "../../net/slots.ts";
import { AudioManager } from "../audio/AudioManager.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { LayerType } from "../layers/ViewParams.ts";
import { persistNode } from "../persist.ts";
import { plugForTest } from "../slots/testing.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";
import { vemo } from "../vemo.ts";
import { UIConfigData } from "../window/UIConfigData.ts";
import { ProxyChangeInpute } from "./ChangeInpute.ts";
import { CommonPrompt } from "./CommonPrompt.ts";
import "./index.ts";
import { itemCheck } from "./itemCheck.ts";
import { type LanguageController, ProxyLanguage } from "./Language.ts";
import { LoadingIndicator } from "./LoadingIndicator.ts";
import { skipToday } from "./notAgainToday.ts";
import { ProxyTips, type TipsController } from "./Tips.ts";
import { ProxyTips2 } from "./Tips2.ts";
import { ProxyTips3 } from "./Tips3.ts";
import type { TipsDialogData } from "./TipsDialogData.ts";
import { TipsManager } from "./TipsManager.ts";

let stage: Stage;
let calls: string[] = [];
/**
 * Empties the list as it reads it, so each expectation sees only the calls since the last one.
 */
const taken = (): string => calls.splice(0).join(" ");
/**
 * A callback that gets a value notes it too: the cost dialog's answer becomes "sure:true", the
 * main dialog's just "sure".
 */
const call = (name: string) => (value?: unknown) => void calls.push(value === undefined ? name : `${name}:${value}`);
const answers = { sureCallBack: call("sure"), cancelCallBack: call("cancel") };
const toasts = (): string[] =>
  vemo.gui.notify.children.map((toast) => toast.getComponentsInChildren(Label)[0]?.string ?? "");

beforeEach(() => {
  stage = startFramework();
  stage.assets.fallback = contentOf;
  vemo.audio = persistNode("sounds").addComponent(AudioManager);
  vemo.gui.init({ ...UIConfigData });
  calls = [];
  // The texts show id and language at once. In cn a text is the bare id, which is why the rename
  // test can compare a toast with a number.
  const get = (id: number) => ({ cn: `${id}`, tc: `tc${id}`, en: `en${id} %s` });
  DataCache.tables = { TbLanguage: { get } } as unknown as typeof DataCache.tables;
  // The language test ends in another language, so each test chooses cn anew.
  LocalizationManager.instance.ChangeLanguage("cn");
});

const open = (delay: number) => () => TipsManager.netInstableOpen(delay, `${delay}`);
const close = (): void => TipsManager.netInstableClose();
/**
 * The default delay of 9 seconds is longer than the two seconds of a busy run, so the sign shows
 * only where a row gives a shorter one.
 */
const block =
  (b: boolean, delay = 9) =>
  () =>
    vemo.message.dispatchEvent(GameEvent.GameBlockInput, { b, delay });

/** A tap that opens a window which is there at once. */
function openByTap(): void {
  const button = new Node("button");
  button.addComponent(UITransform).setSize(720, 1280);
  vemo.gui.gameHud.addChild(button);
  // Both events come from the same tap: the block begins and ends at once, and what still keeps
  // touches away afterwards is the time for a double tap, up to 0.25 in the table.
  for (const b of [true, false]) button.on(TouchType.end, block(b));
  tapAt(0);
  button.destroy();
}
function tapAt(y: number): void {
  touches.start(1, 0, y);
  touches.end(1, 0, y);
}

/** "B": touches are kept away, "S": the sign shows. */
test.each<[what: string, acts: Record<number, () => void>, changes: string]>([
  ["a short wait shows nothing", { 0: open(2), 1: close }, "0.05 B, 1.05 -"],
  ["a long one says so", { 0: open(1), 1.5: close }, "0.05 B, 1.00 BS, 1.50 B, 1.55 -"],
  ["a very short one isn't noticed at all", { 0: open(1), 0.03: close }, ""],
  ["without a delay the sign comes at once", { 0: open(0) }, "0.01 S, 0.05 BS"],
  ["the next wait begins as the last one ends", { 0: open(9), 1: close, 1.02: open(9) }, "0.05 B, 1.05 -, 1.07 B"],
  ["two waits overlap", { 0: open(1), 0.5: open(1) }, "0.05 B, 1.00 BS"],
  ["somebody else blocks longer", { 0: open(9), 0.5: block(true), 1: close, 1.5: block(false) }, "0.05 B, 1.55 -"],
  ["somebody else blocks shorter", { 0: block(true), 0.5: open(9), 1: block(false) }, "0.00 B"],
  ["and says so after a while", { 0: block(true, 0.5), 1: block(false) }, "0.00 B, 0.50 BS, 1.00 B, 1.05 -"],
  [
    "also when an answer comes meanwhile",
    { 0: open(9), 0.2: block(true, 0.5), 0.3: close, 1: block(false) },
    "0.05 B, 0.70 BS, 1.00 B, 1.05 -",
  ],
  ["a second tap doesn't reach what the first has opened", { 0: openByTap }, "0.00 B, 0.25 -"],
  ["nor ends another wait", { 0: openByTap, 0.1: open(9), 1: close }, "0.00 B, 1.05 -"],
])("busy: %s", (_what, acts, changes) => {
  vemo.gui.open("Netinstable");
  pass(stage);
  const sign = vemo.gui.get("Netinstable")![0]!.getComponent(LoadingIndicator)!;
  const seen: string[] = [];
  let last = "-";
  // 201 frames of a hundredth of a second, which covers the latest act, at 1.5, and what follows
  // from it.
  for (let frame = 0; frame <= 200; frame++) {
    // The keys are seconds. The division gives the very number that was written as a key, as 102 /
    // 100 is 1.02; a sum of many 0.01 could miss it.
    acts[frame / 100]?.();
    // Read after the act but before the frame passes. A block that works at once is therefore seen
    // at 0.00, while a sign with delay 0 needs an update and is seen at 0.01.
    const now = (sign.blockNode!.active ? "B" : "") + (sign.loading!.active ? "S" : "") || "-";
    // Only changes are noted. As `last` begins with "-", a wait that is never noticed leaves an
    // empty text.
    if (now !== last) seen.push(`${(frame / 100).toFixed(2)} ${now}`);
    last = now;
    pass(stage, 0.01);
  }
  expect(seen.join(", ")).toBe(changes);
});

test("only at the same place is a second quick tap kept away", () => {
  vemo.gui.open("Netinstable");
  pass(stage);
  const heard: number[] = [];
  const behind = new Node("behind");
  behind.addComponent(UITransform).setSize(720, 1280);
  behind.on(TouchType.end, ({ touch }: TouchEvent) => heard.push(touch.y));
  vemo.gui.gameHud.addChild(behind);
  openByTap();
  // Another place, but still in the first 0.05 seconds, when the player can't have seen what was
  // opened: kept away.
  tapAt(300);
  pass(stage, 0.1);
  // After 0.1 seconds the new window counts as seen. The tap at 60 is still too near to the first
  // one at 0 and is kept away; the one at 300 gets through and is the only one heard.
  for (const y of [60, 300]) tapAt(y);
  // While somebody waits, distance no longer helps: the next tap at 300 is kept away as well.
  block(true)();
  tapAt(300);
  expect(heard).toEqual([300]);
});

test("on the tallest phones the busy sign darkens the screen from edge to edge", () => {
  vemo.gui.root.transform!.setSize(720, 1600);
  vemo.gui.open("Netinstable");
  pass(stage);
  const { bg } = vemo.gui.get("Netinstable")![0]!.getComponent(LoadingIndicator)!;
  TipsManager.netInstableOpen(0);
  pass(stage, 0.1);
  expect(bg!.children[0]!.transform!.height).toBe(1600);
});

test("two toasts of one frame lie one upon the other, and each goes by itself", () => {
  TipsManager.toast("first");
  TipsManager.toast("second, and much too long for one line of the screen on which all of this has to find its place");
  pass(stage);
  expect(toasts()).toEqual(["first", expect.stringContaining("second")]);
  pass(stage, 0.3);
  // The long text would be wider than the screen's 720; the toast stays narrower because its label
  // is wrapped at 580.
  for (const toast of vemo.gui.notify.children) expect(toast.children[0]!.transform!.width).toBeLessThan(720);
  // By now both animations have ended, and each toast has destroyed its own node.
  pass(stage, 2);
  expect(toasts()).toEqual([]);
});

/**
 * The ways to answer, as methods of the controller. The last one does nothing where the record
 * forbids closing by the background.
 */
const act = { sure: "onSureButtonHandler", cancel: "onCancelButtonHandler", beside: "onCloseView" } as const;

test.each<[what: string, record: TipsDialogData, act: keyof typeof act, calls: string, closed: boolean]>([
  ["confirm", answers, "sure", "sure closed", true],
  ["cancel", answers, "cancel", "cancel closed", true],
  ["a touch beside it cancels", answers, "beside", "cancel closed", true],
  ["or has its own answer", { ...answers, closeCallBack: call("close") }, "beside", "close closed", true],
  ["or none", { ...answers, backgroundClose: false }, "beside", "", false],
  ["but the buttons work", { ...answers, backgroundClose: false }, "sure", "sure closed", true],
  ["without callbacks there are no buttons", {}, "beside", "closed", true],
])("a dialog's answers: %s", (_what, record, how, expected, closed) => {
  // Compared again after closing: a dialog must leave nothing behind that wasn't held before it
  // opened.
  const before = held();
  let dialog!: TipsController;
  ProxyTips.Open((opened) => {
    dialog = opened;
    opened.onSetData(record);
  }, call("closed"));
  pass(stage);
  const { sureButton, cancelButton, noPrompt } = dialog.view;
  // A button shows only if the record has a callback for it. The tick box stays hidden, as this
  // dialog is opened without a key.
  expect([sureButton, cancelButton, noPrompt].map(({ node }) => node.active)).toEqual([
    record.sureCallBack !== undefined,
    record.cancelCallBack !== undefined,
    false,
  ]);
  dialog[act[how]]();
  expect([taken(), !ProxyTips.IsOpened()]).toEqual([expected, closed]);
  if (closed) expect(held()).toEqual(before);
});

test("a dialog doesn't close by the second tap on the button that has opened it", () => {
  ProxyTips.Open((dialog) => dialog.onSetData(answers));
  // The times add up, so the taps come 0.1 and 0.4 seconds after the opening: the first is
  // ignored, the second cancels.
  const isOpen = [0.1, 0.3].map((seconds) => {
    pass(stage, seconds);
    tapAt(600);
    return ProxyTips.IsOpened();
  });
  expect([isOpen, taken()]).toEqual([[true, false], "cancel"]);
});

test("an answer may lead to the next question in the same window", () => {
  const next = { contentText: "next", sureCallBack: call("second") };
  ProxyTips2.OpenWithData({ contentText: "first", sureCallBack: () => ProxyTips2.OpenWithData(next) });
  pass(stage);
  // The window is open already, so the callback gets its controller at once, with no frame in
  // between. The first answer puts the next record into the same window, which must therefore stay
  // open; the second one closes it.
  ProxyTips2.Open((dialog) => {
    dialog.onSureButtonHandler();
    expect(dialog.view.contentLabel.string).toBe("next");
    dialog.onSureButtonHandler();
  });
  expect([taken(), ProxyTips2.IsOpened()]).toEqual(["second", false]);
});

test("who asked not to be asked again today isn't asked until tomorrow", () => {
  const ask = (): void => {
    // No controller means that the question was skipped and counts as answered with yes.
    const opened = (dialog?: TipsController): void => {
      const box = dialog?.view.noPrompt;
      calls.push(box ? `asked:${box.node.active}:${box.isChecked}` : "yes");
    };
    ProxyTips.Open(opened, null, undefined, "key");
    ProxyTips3.Open({ ...answers, todayNoPromptKey: "key" }, () => calls.push("cost"));
    pass(stage);
    // Both are closed, so that the next round really has to open them again.
    ProxyTips.Close();
    ProxyTips3.Close();
  };
  ask();
  expect(taken()).toBe("asked:true:false cost");
  skipToday("key");
  ask();
  // The main dialog calls its opener without a controller, and the cost dialog confirms at once,
  // without a value for the tick box.
  expect(taken()).toBe("yes sure");
  // One day in milliseconds, after which the stored wish no longer holds.
  stage.clock.advance(86_400_000);
  ask();
  expect(taken()).toBe("asked:true:false cost");
});

test("nobody is asked to pay what they don't have; the answer tells of the tick box", () => {
  plugForTest(itemCheck, {
    hasItems: (itemId, count, showTip) => {
      calls.push(`${itemId}x${count}${showTip}`);
      return count < 5;
    },
  });
  // Nine aren't there, since the check accepts fewer than five: the dialog cancels and never gets
  // to "opened".
  ProxyTips3.Open({ ...answers, itemId: 1, itemCount: 9, bTip: true }, call("opened"));
  expect(taken()).toBe("1x9true cancel");
  ProxyTips3.Open({ ...answers, itemId: 1, itemCount: 4 }, (dialog) => dialog.onSetData(answers));
  pass(stage);
  // An empty record skips the check and reaches the open dialog, which still answers with the
  // record it was given before.
  ProxyTips3.Open({}, (dialog) => {
    dialog.view.noPrompt.isChecked = true;
    dialog.onSureButtonHandler();
  });
  expect(taken()).toBe("1x4false sure:true");
  // Without a check the cost dialog asks everybody again, as the tests that follow expect.
  plugForTest(itemCheck, { hasItems: undefined });
});

test.each([
  ["", 900020110],
  ["        ", 900020111],
  ["\u3000\n", 900020111],
  ["123456789", 900020110],
  ["🐌🐌🐌🐌!", 900020110],
  [" ab ", undefined],
])("the rename box takes %j, or says what is wrong", (text, complaint) => {
  ProxyChangeInpute.Open((dialog) => {
    // The four snails and the "!" have a length of 9 in a string, as many as the nine digits, and
    // get the same complaint.
    dialog.view.inputEditBox.string = text;
    // This first press comes before there is a callback and must leave no trace: two presses are
    // to give one toast or one call.
    dialog.onEnterBtnHandler();
    dialog.initView(call("named"));
    dialog.onEnterBtnHandler();
  });
  pass(stage);
  pass(stage);
  // The name arrives with its spaces, and the box stays open even after a good one.
  expect([toasts(), taken(), ProxyChangeInpute.IsOpened()]).toEqual([
    complaint ? [String(complaint)] : [],
    complaint ? "" : `named:${text}`,
    true,
  ]);
});

test("another language reaches the open windows, and is told once", () => {
  LocalizationManager.instance.ChangeLanguage("tc");
  let dialog!: TipsController;
  let languages!: LanguageController;
  ProxyTips.Open((opened) => {
    dialog = opened;
    opened.onSetData({ ...answers, sureBtnText: "Go" });
  });
  ProxyLanguage.Open((opened) => {
    languages = opened;
  });
  pass(stage);
  // Listens only from here on, so the change to tc above isn't counted.
  const changed = vi.fn();
  vemo.message.on(GameEvent.LanguageChanged, changed);
  const { Language_0, Language_1, Language_2 } = languages.view;
  const chosen = () => [Language_0, Language_1, Language_2].map(({ isChecked }) => isChecked);
  const words = () => {
    const { titleLabel, sureButtonLabel, cancelButtonLabel } = dialog.view;
    return [titleLabel, sureButtonLabel, cancelButtonLabel].map(({ string }) => string);
  };
  expect([chosen(), words()]).toEqual([
    [false, true, false],
    ["tc900010000", "Go", "tc900010002"],
  ]);
  // This toggle is on already, so nothing changes and nobody is told.
  Language_1.isChecked = true;
  expect(changed).not.toHaveBeenCalled();
  Language_2.isChecked = true;
  // Texts from the table follow the language, but "Go" came with the record and stays. One call
  // proves that the toggle that went off didn't choose a language too.
  expect([chosen(), words(), changed.mock.calls.length]).toEqual([
    [false, false, true],
    ["en900010000 %s", "Go", "en900010002 %s"],
    1,
  ]);
  vemo.message.off(GameEvent.LanguageChanged, changed);
});

/**
 * Gives back the function that closes this one dialog; its closing is noted under its text.
 */
const tell = (contentText: string) =>
  netSlots.openTips!(
    { titleText: "", contentText, sureBtnText: "", sureCallBack: () => {}, backgroundClose: false },
    call(contentText),
  );
const wordsOf = (window: Node): string =>
  window
    .getComponentsInChildren(Label)
    .map(({ string }) => string)
    .join("");

test("the connection closes its own dialog, and one that still waits never shows", () => {
  const texts = () => vemo.gui.system.children.map(wordsOf);
  const [first, second] = [tell("lost"), tell("again")];
  tell("last");
  pass(stage);
  // Closed while it still waits behind the first: its closing is told, yet the first stays on the
  // screen.
  second();
  expect([taken(), texts()]).toEqual(["again", [expect.stringContaining("lost")]]);
  first();
  // A second call must do nothing, above all not close "last", which takes the place of the first.
  first();
  pass(stage, 0.1);
  expect([taken(), texts()]).toEqual(["lost", [expect.stringContaining("last")]]);
});

test("the connection's dialog waits neither for a question and the news, nor for the game that is being built up", () => {
  ProxyTips.Ask("Really?", call("sure"));
  vemo.gui.open("News", null, { layer: LayerType.System, prefab: ProxyTips.PATH });
  pass(stage);
  const { popup, system } = vemo.gui;
  // Pop-ups are listed before the system layer, so a new system window comes last, at index 2
  // behind the question and the news.
  const open = (): Node[] => [...popup.children, ...system.children];
  const others = open();
  director.building = true;
  const close = tell("lost");
  pass(stage, 0.1);
  expect([others.length, open().slice(0, 2), wordsOf(open()[2]!)]).toEqual([
    2,
    others,
    expect.stringContaining("lost"),
  ]);
  // Closes only its own window; the other two stay as they were.
  close();
  expect([taken(), open()]).toEqual(["lost", others]);
});

test("a prompt is kept for its next question", () => {
  const config = { layer: LayerType.PopUp, prefab: "uiprefab/PromptView" };
  const words = { title: "!", content: "?", okWord: "yes", cancelWord: "no" };
  const ask = (more: object): CommonPrompt => {
    vemo.gui.open("PromptView", { ...words, okFunc: call("ok"), ...more }, config);
    pass(stage);
    return vemo.gui.get("PromptView")![0]!.getComponent(CommonPrompt)!;
  };
  const prompt = ask({});
  expect(prompt.lab_cancel!.node.parent!.active).toBe(false);
  prompt.onOk();
  // Closed, but not destroyed: the component remains valid for the next question.
  expect([taken(), vemo.gui.has("PromptView"), prompt.isValid]).toEqual(["ok", false, true]);
  // The same component comes back and now shows its cancel button. A `cancelFunc` that can't be
  // called is passed over, and the prompt closes all the same.
  expect(ask({ needCancel: true, cancelFunc: "no function" })).toBe(prompt);
  expect(prompt.lab_cancel!.node.parent!.active).toBe(true);
  prompt.onCancel();
  expect([taken(), vemo.gui.has("PromptView")]).toEqual(["", false]);
});

test("the common effect pops a window in and out, after what its opener does", () => {
  const own = { onAdded: call("added") };
  const effect = TipsManager.getPopCommonEffect(own);
  // The effect fills in only the halves that the record has: without `onBeforeRemove` the window
  // gets no popping out.
  expect([effect, "onBeforeRemove" in effect]).toEqual([own, false]);
  const { onAdded, onBeforeRemove } = TipsManager.getPopCommonEffect();
  const node = persistNode("window");
  onAdded!(node, {});
  expect(node.scale.x).toBeCloseTo(0.1);
  // Longer than the 0.2 seconds of the effect, so the scale has arrived at exactly 1.
  pass(stage, 0.3);
  expect(node.scale.x).toBe(1);
  onBeforeRemove!(node, call("gone"));
  // Half of the way out: the window may not be removed yet, so `next` hasn't been called.
  pass(stage, 0.1);
  expect(taken()).toBe("");
  pass(stage, 0.2);
  expect([taken(), node.scale.x]).toEqual(["gone", 0.1]);
});
