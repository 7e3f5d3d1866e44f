import { stop } from "../../../sandbox/tour/stop.ts";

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
