/*
 * Lays out a sample window with a button for each kind of dialog and a line for the answer. The
 * buttons are bound to the view's fields by name, and the layout itself attaches no handlers. The
 * answer line reads "?" at first.
 */
import { DialogsView } from "../../src/debug/dialogs/DialogsView.ts";
import { text } from "../tables/rows.ts";
import { grid, panel, prefab, screen, sprite } from "./vocabulary/index.ts";

/** Opens each of the shared dialogs. */
prefab("uiprefab/DialogsView", DialogsView, (v) => {
  // Two buttons and the gap make 270 + 20 + 270 = 560, which fits the 592 that the panel's padding
  // leaves of 640.
  const size = { w: 270 };
  return screen({}, [
    sprite("scene/forest", { fill: true }),
    panel({ w: 640, h: 640, gap: 28, padding: [24, 72, 24, 30], title: text("对话框", "對話框", "Dialogs") }, [
      grid({ columns: 2, gap: 20 }, [
        v.toastBtn.green(text("飘字", "飄字", "Toast"), size),
        v.promptBtn.green(text("询问", "詢問", "Prompt"), size),
        v.tipsBtn.gold(text("提示框", "提示框", "Question"), size),
        v.todayBtn.gold(text("今日一问", "今日一問", "Once a day"), size),
        v.longBtn.gold(text("长文", "長文", "Long text"), size),
        v.costBtn.gold(text("花费", "花費", "Cost"), size),
        v.inputBtn.wood(text("输入", "輸入", "Input"), size),
        v.renameBtn.wood(text("改名", "改名", "Rename"), size),
        v.languageBtn.wood(text("语言", "語言", "Language"), size),
        v.busyBtn.wood(text("请稍候", "請稍候", "Busy"), size),
      ]),
      v.answerLabel.heading("?"),
    ]),
  ]);
});
