import { texts } from "../rows.ts";

// What the shared dialogs say where their openers leave that open. "%s" takes a number.
texts({
  900010000: ["提示", "提示", "Notice"],
  900010001: ["确定", "確定", "OK"],
  900010002: ["取消", "取消", "Cancel"],
  900010037: ["今日不再提示", "今日不再提示", "Don't ask again today"],
  900020109: [
    "想好了就写下来，蜗牛会记住的",
    "想好了就寫下來，蝸牛會記住的",
    "Write it down. The snails will remember.",
  ],
  900020110: ["请输入 1 到 %s 个字", "請輸入 1 到 %s 個字", "Please write 1 to %s characters"],
  900020111: ["光有空格可不算名字", "光有空格可不算名字", "Blanks alone don't make a name"],
  900020112: ["最多 %s 个字", "最多 %s 個字", "Up to %s characters"],
});
