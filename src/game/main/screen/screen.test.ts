/*
 * Opens the real main window, drives it with taps and events, and checks its labels and the calls
 * it makes to the outside. Models and slots are replaced before openMain, because the screen's
 * parts read them as soon as they are set up. Time passes through step, so each wait is chosen to
 * fall just before or just after a deadline. Pretended models are put back by onTestFinished, and
 * spies after every test.
 */
import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { PropItem2Prefab } from "../../../../sandbox/prefabs/common/items.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import { pretend, pretendChat } from "../../../../sandbox/testkit/mainScreen.ts";
import { enterGame, isShown, openWindow, step, tap, text } from "../../../../sandbox/testkit/windows.ts";
import { gameParts } from "../../../boot/gameParts.ts";
import { ProxyNotice } from "../../../boot/windows/NoticeWindow.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType, GeneralItemId } from "../../../config/enums.ts";
import { ChatChannel, ChatType } from "../../../config/openEnums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { RichText } from "../../../engine/text/RichText.ts";
import { ProxyTips } from "../../../framework/dialogs/Tips.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { EventMessage, GameEvent } from "../../../framework/events/GameEvent.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { plugForTest } from "../../../framework/slots/testing.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { UIModuleEvent } from "../../../framework/window/UIModuleManager.ts";
import { BASEINFOSETTINGTYPE as Setting } from "../../common/card/BaseInfoPanelModel.ts";
import { PropItem2 } from "../../common/PropItem.ts";
import { ProxyMain } from "../MainWindow.ts";
import { mainOpeners, panelWidgets } from "../mainSlots.ts";

await useFeatures("battle");

afterEach(() => void vi.restoreAllMocks());

const raise = (event: string, data?: unknown): void => vemo.message.dispatchEvent(event, data);

/**
 * The notice is silenced before the game is entered. prepare runs between entering and opening,
 * for data that needs the entered game but must be in place when the window draws for the first
 * time.
 */
async function openMain(prepare?: () => void) {
  vi.spyOn(ProxyNotice, "Open").mockImplementation(() => {});
  await enterGame();
  prepare?.();
  return openWindow(ProxyMain, { outlasting: /Hook/ });
}

test("the experience bar counts towards the next level, and is full at the last", async () => {
  const { view } = await openMain();
  const levels = DataCache.tables.TbGrade.getDataList();
  // This must be the row of level 5, since at level 4 the bar is measured against the level above.
  const needed = Number(levels[4]!.needExp);
  // Put straight into the map without an event; the level told next makes the bar redraw.
  models.LoginModel.backpackItemMap.set(GeneralItemId.EXP, 30n);
  const sound = vi.spyOn(vemo.audio, "playOneShoot");
  // The first 4 is a rise and the second a repeat, hence a single sound. The player has to open
  // the window below level 4 for this to hold.
  for (const told of [4, 4]) models.LoginModel.onPlayerLevel(told);
  expect(sound).toHaveBeenCalledOnce();
  expect([text("userLvLabel"), text("userExpLabel"), view.userExpBar.progress]).toEqual([
    "Lv.4",
    `30/${needed}`,
    30 / needed,
  ]);
  // At the last level the lookup goes one row past the end, which gives the closing text and a
  // full bar.
  models.LoginModel.onPlayerLevel(levels.length);
  expect([text("userExpLabel"), view.userExpBar.progress]).toEqual(["满级", 1]);
});

test("the idle-reward button tells the time, and lights up when no more accrues", async () => {
  await openMain();
  // The limit is eight hours, 28,800 seconds. One second less is 7:59:59, of which the label drops
  // the seconds, and the red dot stays off; at the limit a text replaces the time.
  const seen = [28_799, 28_800].map((seconds) => {
    models.HookModel.onlineTime = seconds;
    raise(GameEvent.HookInfoUpdate);
    return [text("hookTimeLabel"), isShown("hook_redDot")];
  });
  expect(seen).toEqual([
    ["07时59分", false],
    [texts.get(900000810), true],
  ]);

  models.HookModel.onlineTime = 3600;
  // The button redraws one second after this event, so the wait is 1.1 seconds. The new onlineTime
  // alone would not change the label.
  raise(EventMessage.GAME_ENTER);
  await step(1.1);
  expect(text("hookTimeLabel")).toBe("01时00分");

  // After a break the server's time counts.
  models.HookModel.onHookInfoRet({});
  // The server's figure counts in minutes: 90 must read as one hour and thirty minutes.
  models.HookModel.onOpenOnlineRewardRet({ onlineStatTime: 90 });
  expect(text("hookTimeLabel")).toBe("01时30分");
});

// The first text has exactly sixteen characters and stays whole. The second has nineteen and is
// cut after the sixteenth, an angle bracket, which is escaped yet counts as one character. An
// emoji message leaves the line empty.
test.each([
  [{ content: "十六个字以内的话一个字都不会少掉" }, "系统：</color>十六个字以内的话一个字都不会少掉"],
  [{ sender: { userName: "<b>" }, content: "123456789012345<<b>" }, "&lt;b&gt;：</color>123456789012345&lt;....."],
  [{ type: ChatType.EMOJI, content: "#999999#" }, undefined],
])("the chat line shows %o", async (message, line) => {
  const chatBtn = vi.fn();
  plugForTest(mainOpeners, { chatBtn });
  const { view } = await openMain();
  // Comes before any message is recorded, so the opener gets no channel; the later tap passes on
  // the channel of the recorded message, even when the line stays empty.
  tap("chatBtn");
  onTestFinished(pretendChat(message));
  raise(GameEvent.ChatRecorded, ChatChannel.FRIEND);
  tap("chatBtn");
  expect(view.chatLabel1.string).toBe(line ? `<outline color=#000000 width=2><color=#ffa455>${line}</outline>` : "");
  expect(chatBtn.mock.calls).toEqual([[undefined], [ChatChannel.FRIEND]]);
});

test("the mission bar leads on after the story: by itself once, at every tap, and claims what is finished", async () => {
  const [onShowGuide, onJumpTo] = [vi.fn(), vi.fn()];
  const guides = { Setup() {}, checkGuideShow: () => false, onMaterialJump() {}, onGoto() {}, onShowGuide, onJumpTo };
  plugForTest(gameParts, { GuideManager: { instance: guides } });
  const tip = vi.spyOn(ProxyTips, "OpenMissionFinish").mockImplementation(() => {});
  const claim = vi.fn();
  // One object throughout: the test changes it in place, and the pretended model shows the change.
  const info = { curMissionId: 0, canReceive: false };
  // Plays the saved guide id, by which the second update knows that the guide has already run.
  let stored = 0;
  onTestFinished(pretend("GuideModel", { getGuideId: () => stored, setGuideId: (id) => (stored = id) }));
  onTestFinished(
    pretend("MissionModel", {
      mainMissionInfo: info,
      getMainMissionDesc: () => "",
      receiveMainMissionRewardsReq: claim,
    }),
  );
  let guideId = 0;
  await openMain(() => {
    const { TbMainMission, TbGuide } = DataCache.tables;
    // Only a forced guide starts by itself, so the mission must be one that leads to such a guide.
    const mission = TbMainMission.getDataList().find((row) => TbGuide.get(row.guideId)?.forceGuide)!;
    info.curMissionId = mission.id;
    guideId = mission.guideId;
  });
  // The story has not been declared over yet, so even a tap must start nothing.
  tap("missionBtn");
  expect(guides.onShowGuide).not.toHaveBeenCalled();
  raise(GameEvent.NewbiePlotBattle, false);
  // The event before has already started the guide and stored its id, so this update must not add
  // a second call.
  raise(GameEvent.MainMissionUpdate);
  expect(guides.onShowGuide.mock.calls).toEqual([[guideId]]);
  // A tap ignores the stored id and shows the guide again. No tip has come so far, as nothing
  // could be claimed.
  tap("missionBtn");
  expect([guides.onShowGuide.mock.calls.length, tip.mock.calls.length]).toEqual([2, 0]);

  info.canReceive = true;
  raise(GameEvent.MainMissionUpdate);
  // The reward cell shares the bar's handler, so this tap claims.
  tap("missionPropItem");
  expect([tip.mock.calls.length, claim.mock.calls.length, isShown("missionClaim")]).toEqual([1, 1, true]);
});

test("settings take effect at once; power saving comes after the idle time, and never while it is open", async () => {
  const powerSaving = vi.fn();
  plugForTest(mainOpeners, { powerSaving });
  // Three seconds without a touch are the limit that the waits below are measured against.
  onTestFinished(pretend("PowerSavingModel", { getuserActiveTimeLimit: () => 3 }));
  await openMain();
  const settings = models.BaseInfoPanelModel;
  for (const key of [Setting.MUSIC, Setting.MUSICEFFECT, Setting.SHAKE, Setting.POWERSAVING])
    settings.changeSetting(key, false);
  expect([vemo.audio.switchMusic, vemo.audio.switchEffect, vemo.audio.switch_shake]).toEqual([false, false, false]);
  // Longer than the limit, but with the setting off no countdown runs.
  await step(4);
  settings.changeSetting(Setting.POWERSAVING, true);
  await step(2);
  // The touch restarts the count after two seconds. Two more are still too few, and the third
  // brings the one call.
  tap("missionBtn");
  await step(2);
  expect(powerSaving).not.toHaveBeenCalled();
  await step(1);
  expect(powerSaving).toHaveBeenCalledOnce();

  // The window has been asked for but has not reported itself open, so this touch calls it off and
  // starts a new count. OpenUI then cancels that count, and the next touch is ignored: four
  // seconds add no call.
  tap("missionBtn");
  raise(UIModuleEvent.OpenUI, "PowerSavingView");
  tap("missionBtn");
  await step(4);
  expect(powerSaving).toHaveBeenCalledOnce();
  // Closing starts a full count again, so the second call comes after three seconds.
  raise(UIModuleEvent.CloseUI, "PowerSavingView");
  await step(3.1);
  expect(powerSaving).toHaveBeenCalledTimes(2);

  const question = { contentText: "Still there?", sureCallBack: () => {} };
  ProxyTips.Open((dialog) => dialog.onSetData(question), null, LayerType.System);
  await step(4);
  // Nothing is asked for while the question stands. The tap on its button starts a fresh count:
  // two seconds later there are still two calls, and 1.1 more bring the third.
  tap("sureButton");
  await step(2);
  expect([powerSaving.mock.calls.length, isShown("TipsView")], "for who answers a question late").toEqual([2, false]);
  await step(1.1);
  expect(powerSaving).toHaveBeenCalledTimes(3);
});

test("the wave counter shows outside the loop, with a banner for each group, until the boss comes", async () => {
  const { view } = await openMain();
  // Undefined when the node holds no rich text, which is how the test sees that no banner is up.
  const banner = () => view.MonGroupTipsEffectNode.getComponentInChildren(RichText)?.string;
  // Sends the number of started groups out of three, then gives a banner 0.3 seconds to appear.
  const startGroup = async (started: number): Promise<void> => {
    raise(BattleEvent.Long_BattleWaveMonsterGroupStartedInfoUpdate, [started, 3]);
    await step(0.3);
  };
  // A group that starts while this flag is true must leave no banner; the first check below would
  // find one.
  raise(BattleEvent.Long_ActionStarted, true);
  await startGroup(1);
  raise(BattleEvent.Long_ActionStarted, false);
  await startGroup(0);
  expect([text("MonGroupText"), banner()]).toEqual(["0/3", undefined]);
  await startGroup(1);
  expect([text("MonGroupText"), banner()]).toEqual(["1/3", expect.stringContaining("第 1 波")]);
  raise(BattleEvent.Boss_CommingEvent);
  raise(BattleEvent.Long_BattleTimeOut);
  // Time for the last banner to go, so that its absence can be checked along with the hidden
  // counter.
  await step(2);
  expect([isShown("MonGroupBg"), banner(), text("TimeLimitText")]).toEqual([false, undefined, "超时"]);
});

test("the panel's widgets are told what the hero wears, and a new piece reaches its slot as a ball of light", async () => {
  const calls: string[] = [];
  /** Stands for every widget, and tells what is called at which place. */
  class Widget extends UIController<PropItem2 & { openBoxBtn: Widget; boxSprite: Widget }> {
    /**
     * Borrows the view and prefab of PropItem2, so that the screen can build it like a real
     * widget.
     */
    static override readonly View = PropItem2;
    static readonly ViewPath = PropItem2Prefab.name;
    /**
     * Makes a method that only notes its place, its name and its arguments as JSON. The place is
     * the parent node's name without its prefix, as in equipmentPart3.
     */
    private teller =
      (name: string) =>
      (...values: unknown[]): void =>
        void calls.push(`${this.node.parent!.name.replace("Node@", "")} ${name} ${JSON.stringify(values)}`);
    onEquipmentInfo = this.teller("wears");
    onDressFlag = this.teller("dress");
    addEff = this.teller("shines");
    onMountRideChange = this.teller("mount");
    onArtifactChange = this.teller("artifact");
    onHalidom = this.teller("relic");
    onSoul = this.teller("soul");
    onWing = this.teller("wing");
    onFuture = this.teller("future");
    onRedDotNumUpdate = this.teller("dot");
    override OnInit(): void {
      super.OnInit();
      // Calls meant for the inner parts of the box reach this same widget and land in the same
      // list.
      Object.assign(this.view, { openBoxBtn: this, boxSprite: this });
    }
  }
  plugForTest(panelWidgets, { slot: Widget, tallCell: Widget, smallCell: Widget, box: Widget });
  // Object.assign below returns this very object, so setting isAlive later changes the hero the
  // screen sees.
  const hero = { isAlive: false };
  plugForTest(gameParts, { BSoliderMgr: { instance: { HeroSolider: Object.assign(hero, { node: new Node() }) } } });
  const piece = { equipPart: 3 };
  // One pending change of a property; its size tells later whether the screen has cleared it.
  const changes = new Map([[BattlePropertyType.ATK, 5]]);
  const equipment = { equipPardMap: new Map([[3, piece]]) };
  onTestFinished(
    pretend("EquipmentModel", {
      ...equipment,
      getTempPropertyMap: () => changes,
      clearTempPropertyMap: () => changes.clear(),
    }),
  );
  const planMap = new Map([[2, { halidomConfigId: [7, 8, 0] }]]);
  onTestFinished(pretend("HalidomModel", { halidomInfoResult: { curPlan: 2, planMap } }));
  await openMain();
  const worn = 'equipmentPart3 wears [{"equipPart":3},true,true]';
  // Reading with splice also empties the list, so the next check sees only newer calls. Of the ids
  // 7, 8 and 0 in plan 2, the relic widget must be given 8.
  expect(calls.splice(0)).toEqual(expect.arrayContaining([worn, "halidom relic [8]", "future wing []"]));

  raise(GameEvent.EquipPutOnSuccess, 3);
  raise(GameEvent.MountUseSkillUpdate);
  raise(GameEvent.OnRedDotNumUpdate, RedDef.Red_Main_Back);
  // An exact match: each event reaches its own widget once and no other.
  expect(calls.splice(0)).toEqual([worn, "mountNode mount []", `future dot ["","${RedDef.Red_Main_Back}"]`]);

  raise(GameEvent.EquipmentObtainClose, 3);
  await step(1.1);
  // With the hero not alive no light flies, and the pending change is kept.
  expect([calls, changes.size]).toEqual([[], 1]);
  hero.isAlive = true;
  raise(GameEvent.EquipmentObtainClose, 3);
  // The ball needs about one second: at 0.9 it is still visible and the slot has heard nothing. At
  // 1.1 it has landed, the slot shines, the changes are cleared and the ball is gone.
  await step(0.9);
  expect([calls, isShown("LightBall")]).toEqual([[], true]);
  await step(0.2);
  expect([calls, changes.size, isShown("LightBall")]).toEqual([["equipmentPart3 shines []"], 0, false]);
});
