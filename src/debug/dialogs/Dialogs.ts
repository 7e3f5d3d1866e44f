/*
 * Opens the shared dialogs from a row of buttons and writes the answer into one label. Each button
 * is bound to a method that builds the dialog's data and opens it through its proxy or manager.
 * Answers come back through callbacks that end in `tell`, and `answers` supplies the usual pair of
 * them where a dialog needs no others. Two dialogs can also be skipped for the day, each under a
 * key of its own.
 */
import { clock } from "../../engine/base/clock.ts";
import { ProxyChangeInpute } from "../../framework/dialogs/ChangeInpute.ts";
import type { PromptConfig } from "../../framework/dialogs/CommonPrompt.ts";
import { ProxyLanguage } from "../../framework/dialogs/Language.ts";
import { skipToday } from "../../framework/dialogs/notAgainToday.ts";
import { ProxyTips, type TipsController } from "../../framework/dialogs/Tips.ts";
import { ProxyTips2 } from "../../framework/dialogs/Tips2.ts";
import { ProxyTips3 } from "../../framework/dialogs/Tips3.ts";
import type { TipsDialogData } from "../../framework/dialogs/TipsDialogData.ts";
import { ProxyTipsInput } from "../../framework/dialogs/TipsInput.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { escapeRichText } from "../../framework/text/RegexUtil.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { DialogsView } from "./DialogsView.ts";

/**
 * This key and the next stay distinct, so that silencing one dialog for the day leaves the other
 * alone.
 */
const TODAY_KEY = "DialogsController_ProxyTips";
const COST_KEY = "DialogsController.noPrompt";
/**
 * The tags belong to the name itself. `openCost` escapes them, or they would be read as markup
 * inside its rich text.
 */
const PLAYER = "<b>Sir Eggs</b>";

/** The words of this window's dialogs. */
const say = (chinese: string, english: string): string =>
  LocalizationManager.currentLanguage === "en" ? english : chinese;

/** Opens each of the shared dialogs, and shows what was answered. */
export class DialogsController extends UIController<DialogsView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("toastBtn", "showToasts");
    this.tap("promptBtn", "openPrompt");
    this.tap("tipsBtn", "openTips");
    this.tap("todayBtn", "openToday");
    this.tap("longBtn", "openLong");
    this.tap("costBtn", "openCost");
    this.tap("inputBtn", "openInput");
    this.tap("renameBtn", "openRename");
    this.tap("languageBtn", "openLanguage");
    this.tap("busyBtn", "beBusy");
  }

  showToasts(): void {
    TipsManager.toast(say("胡萝卜不够了，宝箱正盯着你看", "Out of carrots. The treasure box is staring at you."));
  }

  openPrompt(): void {
    const config: PromptConfig = {
      title: say("迷路了", "Lost"),
      content: say("地图拿反了。要转过来吗？", "The map is upside down. Turn it round?"),
      okWord: say("转过来", "Turn it"),
      cancelWord: say("转我自己", "Turn myself"),
      needCancel: true,
      okFunc: () => this.tell("map"),
      cancelFunc: () => this.tell("self"),
    };
    vemo.gui.open("PromptView", { ...config }, { layer: LayerType.PopUp, prefab: "uiprefab/PromptView" });
  }

  openTips(): void {
    const record = this.answers({
      contentText: say(
        "要叫醒这只蜗牛吗？\n它刚刚梦见自己赢了比赛。",
        "Wake this snail?\nIt is just dreaming that it won the race.",
      ),
    });
    ProxyTips.Open((dialog) => dialog.onSetData(record));
  }

  openToday(): void {
    const opened = (dialog?: TipsController): void => {
      // Called without a dialog when none was opened, so there is nothing to fill and the label
      // says so.
      if (!dialog) return this.tell("skipped");
      const sureCallBack = (): void => {
        // The box is read when the player confirms, not when the dialog opens, so its last state
        // counts. Cancelling stores nothing.
        if (dialog.view.noPrompt.isChecked) skipToday(TODAY_KEY);
        this.tell("sure");
      };
      const contentText = say("把最后一根胡萝卜喂给宝箱？", "Feed the last carrot to the treasure box?");
      // The own callback stands after the spread and so replaces the default one from `answers`.
      dialog.onSetData({ ...this.answers({ contentText }), sureCallBack });
    };
    // The key given here is the one `skipToday` stores, and the two must match for the skip to
    // work.
    ProxyTips.Open(opened, null, undefined, TODAY_KEY);
  }

  openLong(): void {
    const rules = [
      say("一、参赛的蜗牛必须是蜗牛。", "1. A snail that takes part must be a snail."),
      say(
        "二、比赛从日出开始，到有蜗牛抵达为止，年份不限。",
        "2. The race begins at sunrise and ends when a snail arrives, whatever the year.",
      ),
      say(
        "三、途中睡着不算犯规，打呼噜影响他人的除外。",
        "3. Falling asleep on the way is allowed. Snoring so that others can't is not.",
      ),
      say("四、观众可以呐喊，但请小声。", "4. Spectators may cheer, quietly."),
      say("五、奖杯很重，请冠军自备朋友。", "5. The cup is heavy. Champions are asked to bring friends."),
    ];
    // The rules are repeated three times to make the text long. The empty strings double the gap
    // between the copies: four line breaks there, two between rules.
    const contentText = [...rules, "", ...rules, "", ...rules].join("\n\n");
    ProxyTips2.OpenWithData(
      this.answers({ titleText: say("比赛规则", "Race rules"), contentText, cancelCallBack: undefined }),
    );
  }

  openCost(): void {
    const price = "<img src='icon/diamond'/> <color=#C84625>50</color>";
    const data = this.answers({
      contentText: say(
        `花费 ${price} 让 <color=#1F6AAE>${escapeRichText(PLAYER)}</color> 的蜗牛<br/>立刻到达？`,
        `Spend ${price} so that the snail of <color=#1F6AAE>${escapeRichText(PLAYER)}</color> arrives at once?`,
      ),
      todayNoPromptKey: COST_KEY,
      // Here the dialog hands over the state of its box as an argument, so the view need not be
      // read. The label then shows "paid true" or "paid false".
      sureCallBack: (noPrompt) => {
        if (noPrompt) skipToday(COST_KEY);
        this.tell(`paid ${noPrompt}`);
      },
    });
    // The same record goes in twice: to the opening call and to the dialog once it is there.
    ProxyTips3.Open(data, (dialog) => dialog.onSetData(data));
  }

  openInput(): void {
    ProxyTipsInput.OpenWithData({
      titleText: say("家族公告", "Family notice"),
      placeholderText: say("说点什么吧", "Say something"),
      max_length: 20,
      sureCallBack: (text) => this.tell(text),
      cancelCallBack: () => this.tell("cancel"),
    });
  }

  openRename(): void {
    ProxyChangeInpute.Open((dialog) => {
      dialog.setMaxLength(6);
      dialog.initView((name) => {
        this.tell(name);
        // The rename dialog is closed here by hand, after the name has been shown.
        ProxyChangeInpute.Close();
      });
    });
  }

  openLanguage(): void {
    ProxyLanguage.Open();
  }

  beBusy(): void {
    TipsManager.netInstableOpen(0.5, say("正在请求中..", "One moment..."));
    // No request is under way, so a timer takes the notice down after 3000 milliseconds.
    clock.after(3000, () => TipsManager.netInstableClose());
  }

  private answers(data: TipsDialogData): TipsDialogData {
    // The defaults come first, so whatever the caller passes wins over them, even an explicit
    // undefined.
    return { sureCallBack: () => this.tell("sure"), cancelCallBack: () => this.tell("cancel"), ...data };
  }

  private tell(answer: string): void {
    // Each answer replaces the one before; no history is kept.
    this.view.answerLabel.string = answer;
  }
}

export class ProxyDialogs extends proxyOf({
  view: DialogsView,
  controller: DialogsController,
  prefab: "uiprefab/DialogsView",
  layer: LayerType.UILower,
}) {}
