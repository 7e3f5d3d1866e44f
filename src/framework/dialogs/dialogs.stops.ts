/*
 * Registers the places of a tour through the dialogs page. Each stop has a name and the way that
 * leads there, a list of named targets and of steps that run as functions.
 */
import { pause, stop } from "../../../sandbox/tour/stop.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { vemo } from "../vemo.ts";

/**
 * Blocks the input as an opening window does; with delay 0 the spinner shows at the next update.
 */
const waitForAWindow = (): void => vemo.message.dispatchEvent(GameEvent.GameBlockInput, { b: true, delay: 0 });

const page = "dialogs";

stop("DialogsView with a toast", { page, way: ["toastBtn"] });
stop("PromptView", { page, way: ["promptBtn"] });
stop("TipsView", { page, way: ["tipsBtn"] });
stop("TipsView not again today", { page, way: ["todayBtn", "noPrompt"] });
stop("Tips2View", { page, way: ["longBtn"] });
stop("Tips3View", { page, way: ["costBtn"] });
stop("TipsInputView", { page, way: ["inputBtn"] });
stop("ChangeInputeView", { page, way: ["renameBtn", ({ type }) => type("inputEditBox", "Snail")] });
stop("LanguageView", { page, way: ["languageBtn"] });
stop("Netinstable", { page, way: ["busyBtn", ({ until }) => until("Spinner")] });
stop("Netinstable before a window", { page, way: [pause(0.5), waitForAWindow, ({ until }) => until("Spinner")] });
