/*
 * Lets a tester fill in a fight and start it. The stored settings fill the controls, an edited
 * switch or text goes straight into the same settings object and the store, and a play button
 * turns that object into a record for BattleManager. A fight is thus made from the settings and
 * not from the controls, so an edit that skipped changeSetting would have no effect on it.
 */
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import type { TestBattleData } from "../../../battle/manager/madeUpRecords.ts";
import { EditBox } from "../../../engine/widgets/EditBox.ts";
import { WidgetEvent } from "../../../engine/widgets/EventHandler.ts";
import { all } from "../../../framework/mvc/viewOf.ts";
import { Node, proxyOf, Toggle, UIController, VButton, vemo, viewOf } from "../../../game/kit.ts";
import { changeSetting, loadSettings, switchNames, type TextName, textNames } from "./settings.ts";
import { getTestBattleData } from "./testRecord.ts";

const WRONG_SETTINGS = "测试配置填写有误，请检查";

export class TestBattleToolView extends viewOf("TestBattleToolView", {
  ...all(Toggle, ...switchNames),
  ...all(EditBox, ...textNames),
  ...all(Toggle, "LongBattleToggle", "PVPToggle", "CopyBattleToggle"),
  ...all(Node, "SwitchLongBattlePanel", "SwitchPVPBattlePanel", "SwitchCopyBattlePanel"),
  ...all(VButton, "SwitchLongBattlePanel_ByTollgateId_PlayBtn", "SwitchPVPBattlePanel_ByUserUid_PlayBtn"),
  ...all(VButton, "ContinueLong", "CloseBtn"),
}) {}

/** Sets up a fight by hand: a tollgate or another player, with other skills and attributes on either side. */
export class TestBattleToolController extends UIController<TestBattleToolView> {
  private readonly settings = loadSettings();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The controls get their stored values before any listener is attached, so that filling them
    // is not taken for an edit.
    this.initConfig();
    for (const name of switchNames) this.whenToggled(name, (on) => changeSetting(this.settings, name, on));
    // A text is kept when its editing ends, not at each letter.
    for (const name of textNames) this.view[name].node.on(WidgetEvent.editingEnded, () => this.onEdited(name));
    this.addTab("LongBattleToggle", { node: "SwitchLongBattlePanel" });
    this.addTab("PVPToggle", { node: "SwitchPVPBattlePanel" });
    this.addTab("CopyBattleToggle", { node: "SwitchCopyBattlePanel" });
    this.tap("SwitchLongBattlePanel_ByTollgateId_PlayBtn", () => this.playTollgate());
    this.tap("SwitchPVPBattlePanel_ByUserUid_PlayBtn", () => this.playPvp());
    // Reads none of the settings, and does not close the panel here.
    this.tap("ContinueLong", () => BattleManager.instance.ContinueTollgate_LONG());
    this.tap("CloseBtn", "Close");
  }

  private initConfig(): void {
    for (const name of switchNames) this.view[name].setIsCheckedWithoutNotify(this.settings[name]);
    for (const name of textNames) this.view[name].string = this.settings[name];
  }

  private onEdited(name: TextName): void {
    const text = this.view[name].string;
    changeSetting(this.settings, name, text);
    if (name === "A_ActiveSkillInput") vemo.log.logBattleError(`变化 ${text}`);
  }

  /**
   * Gives undefined once the tester has been told, so a caller has only to stop. The toast is
   * general; the exact fault is in the log, unless a needed text was just empty.
   */
  private record(): TestBattleData | undefined {
    const record = getTestBattleData(this.settings);
    if (!record) complain(WRONG_SETTINGS);
    return record;
  }

  private playTollgate(): void {
    const record = this.record();
    if (!record) return;
    BattleManager.instance.PlayTestTollagte(record);
    this.Close();
  }

  private playPvp(): void {
    const record = this.record();
    if (!record) return;
    // An empty player field is no fault to the reader and leaves userUid unset, so this fight has
    // to ask for it. The tollgate id must be valid here too, since one reader serves both fights.
    if (!record.userUid) return complain("请填写挑战的玩家编号");
    BattleManager.instance.PlayTestPVP(record);
    this.Close();
  }
}

function complain(line: string): void {
  vemo.gui.toast(line);
  vemo.log.logBattleError(line);
}

export class ProxyTestBattleTool extends proxyOf({
  view: TestBattleToolView,
  controller: TestBattleToolController,
  prefab: "uiprefab/TestBattleToolView",
}) {}
