// The debug menu as data: its groups, and in each a row for every entry, by its label.
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { BattleMapManager } from "../../../battle/manager/BattleMapManager.ts";
import { BattleOptimize } from "../../../battle/manager/BattleOptimize.ts";
import { SoliderTeamType } from "../../../battle/manager/battleKinds.ts";
import { BulletManager } from "../../../battle/rules/shots/BulletManager.ts";
import { BattleHudManager } from "../../../battle/view/hud/BattleHudManager.ts";
import { SeqFrameEngine } from "../../../battle/view/sequence/SeqFrameEngine.ts";
import { BCameraMgr } from "../../../battle/world/BCameraMgr.ts";
import { BSoliderMgr } from "../../../battle/world/BSoliderMgr.ts";
import { verifyPlayer } from "../../../boot/procedures/verifyPlayer.ts";
import { director } from "../../../engine/core/Director.ts";
import { hideStats, showStats } from "../../../engine/widgets/Stats.ts";
import { ResLoader } from "../../../framework/assets/ResLoader.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { GameTimeManager } from "../../../framework/start/GameTimeManager.ts";
import { HideUiRender } from "../../../framework/window/HideUiRender.ts";
import { DataCache, globalParam, models, vemo } from "../../../game/kit.ts";
import { GameNetManager } from "../../../net/connection/GameNetManager.ts";
import { GameNetNode } from "../../../net/connection/GameNetNode.ts";
import { NetConfig } from "../../../net/login/NetConfig.ts";
import type { CommonDebug } from "./CommonDebug.ts";
import { getImageMemory } from "./imageMemory.ts";
import type { eGroup } from "./widgets/eGroup.ts";
import "../../../game/gm/GmModel.ts";

/**
 * Adds one row to a group. The label comes in last, from the key in the table below, so it is
 * written only once.
 */
type Entry = (group: eGroup, label: string) => void;
/**
 * The names in BattleConst whose value is a boolean; the others become never and drop out of the
 * union. So BAN_SHOOT is accepted and the number BATTLE_SPEED is not.
 */
type Switch = {
  [Name in keyof typeof BattleConst]: (typeof BattleConst)[Name] extends boolean ? Name : never;
}[keyof typeof BattleConst];

/**
 * These helpers take what a row does and give back the function that adds it, so the table can be
 * written before any group exists.
 */
const item =
  (action: () => void): Entry =>
  (group, label) =>
    group.addItem(label, action);
/**
 * The order differs from addSlider, which takes the setter before the initial value and the scale.
 */
const slider =
  (initial: number, scale: number, set: (value: number) => void): Entry =>
  (group, label) =>
    group.addSlider(label, set, initial, scale);
/**
 * The initial state is only handed to the row and the setter is not called for it here, so it has
 * to match the real state.
 */
const toggle =
  (initial: boolean, set: (on: boolean) => void): Entry =>
  (group, label) =>
    group.addToggle(label, set, initial);
/**
 * Hands over the function, not its text, so the list can ask for the text when it needs it.
 */
const list =
  (provider: () => string): Entry =>
  (group, label) =>
    group.addList(label, provider);
/**
 * Without perMinute the choice of rate is left to addGraph.
 */
const graph =
  (provider: () => string, perMinute?: number): Entry =>
  (group, label) =>
    group.addGraph(label, provider, perMinute);

/**
 * A row for one boolean of BattleConst, starting from its value when the menu is built. The second
 * argument is for switches that also have to tell a view, as DEBUG_WALL_COLLIDER does with
 * DebugWall.
 */
const battleSwitch = (name: Switch, show?: (on: boolean) => void): Entry =>
  toggle(BattleConst[name], (on) => {
    // Set before show runs, so that whatever it calls finds the new value.
    BattleConst[name] = on;
    show?.(on);
  });

/** Floods the console, so it runs only when tapped. */
const dump = (name: string, write: () => void): Entry =>
  graph(() => {
    // The dump goes to the console; the row itself gets only the line below, such as "SEQ Info ->
    // see console !".
    write();
    return `${name} -> see console !`;
  }, 0);

/** The rules divide by the speed: at 0 a cooldown would never end. */
const SLOWEST_BATTLE = 0.1;

/**
 * A function, so that the manager is fetched when a row is used, not when this module loads.
 */
const battle = () => BattleManager.instance;
const { A, B } = SoliderTeamType;

/**
 * Outer keys are the groups and inner keys the labels, both in the order in which they are added.
 * The component is needed for its overdraw views and for its node, which closing the menu turns
 * off. Starting values are read during this call. Rows that strike units do nothing while there is
 * no soliderMgr. The lower FPS slider multiplies its share by 30: 0.5 gives 15, while 0.02 gives
 * 0.6 and is raised to 1.
 */
export const menuGroups = (debug: CommonDebug): Record<string, Record<string, Entry>> => ({
  Game: {
    Profiler: toggle(true, (on) => (on ? showStats() : hideStats())),
    TimeScale: slider(1, 1, GameTimeManager.setTimeScale),
    "Overdraw Test For Battle": item(() => debug.battleOverdraw.flip()),
    "Overdraw Test For GUI": item(() => debug.guiOverdraw.flip()),
    "Delay Load": slider(ResLoader.TEST_DELAYLOAD, 10, (seconds) => (ResLoader.TEST_DELAYLOAD = seconds)),
    "Delay Net": slider(GameNetNode.TEST_DELAY_NET, 10, (seconds) => (GameNetNode.TEST_DELAY_NET = seconds)),
    "Close Websocket": item(() => GameNetManager.instance.disconnect(true)),
    "Close Websocket (ReConn)": item(() => GameNetManager.instance.disconnect(false)),
    "Image Memory": list(getImageMemory),
    // With less than a frame a second, the tap that undoes it would wait for minutes.
    "FPS 0-30": slider(1, 1, (share) => (director.frameRate = Math.max(1, share * 30))),
    "FPS 60": item(() => (director.frameRate = 60)),
    "Close MENU": item(() => (debug.node.active = false)),
  },
  Battle: {
    TimeScale: slider(BattleConst.BATTLE_SPEED, 5, (speed) => (BattleConst.BATTLE_SPEED = speed || SLOWEST_BATTLE)),
    "Kill A": item(() => battle().soliderMgr?.TestInjure(A)),
    "Kill B": item(() => battle().soliderMgr?.TestInjure(B)),
    "Kill B Except BOSS": item(() => battle().soliderMgr?.TestInjure(B, true)),
    "Kill BOSS": item(() => battle().soliderMgr?.TestInjureBoss()),
    Pause: item(() => battle().pause()),
    Continue: item(() => battle().resume()),
    Stop: item(() => battle().stop()),
    "Refresh-Long": item(continueLong),
    "Refresh-Plot": item(() => battle().PlayPlotNew(globalParam().newbiePlottollgateId, continueLong)),
  },
  "Battle Log": {
    "Log OptLevel": graph(() => `OptLevel -> ${BattleOptimize.instance.OptimizeLevel}`),
    "Log Monster Count": graph(() => `Monster Count -> ${battle().soliderMgr?.GetNowMonsterCount() ?? ""}`),
    "Log SEQ Info": dump("SEQ Info", () => SeqFrameEngine.instance.dump()),
    "Log VPool": dump("Log VPool", () => VPoolManager.instance.log()),
    "Log VEMO Res": dump("Log VEMO Res", () => vemo.res.dump()),
    "Log DataCache": dump("Log DataCache", () => vemo.log.logConfig2(DataCache.tables)),
  },
  "Battle Debug": {
    "Ban Shoot": battleSwitch("BAN_SHOOT"),
    "Ban ATSkill": battleSwitch("BAN_AUTOSKILL"),
    "Ban MagicNet": battleSwitch("BAN_MAGICNET"),
    God: battleSwitch("DEBUG_SELF_SOLIDER_GOD"),
    "Ban SO Float": battleSwitch("BAN_SOLIDER_FLOATTIP"),
    "Debug Skill": battleSwitch("DISPLAY_SKILL_DEBUG"),
    "Debug Wall": battleSwitch("DEBUG_WALL_COLLIDER", (on) => BattleHudManager.instance.DebugWall(on)),
    "Debug Solider": battleSwitch("DEBUG_SOLIDER_COLL", (on) => BSoliderMgr.instance.DebugSoliderCollider(on)),
    "Open CalLog": battleSwitch("DEBUG_BATTLECAL"),
    "Open PassiveLog": battleSwitch("DEBUG_PASSIVELOG"),
    "Open BuffLog": battleSwitch("DEBUG_BUFFLOG"),
    "Open SoliderLog": battleSwitch("LOG_HEROSOLIDER_PROP"),
    "Monster HpBar": battleSwitch("USE_MONSTERHPBAR"),
    "Monster Range": battleSwitch("USE_MONSTERRANGECIRCLE"),
    "SEQ Shadow": toggle(BattleOptimize.DYN_SEQSHADOW, (on) => (BattleOptimize.DYN_SEQSHADOW = on)),
    "Debug Screen": battleSwitch("DEBUG_SCREEN_COLLIDER"),
    "RVO Open": battleSwitch("OPEN_RVO"),
    "Record Damage": battleSwitch("OPEN_RECORD_DAMAGE"),
  },
  Test: {
    "Test Clear Map": item(() => BattleMapManager.instance.ReleaseMapAssest()),
    "Test Check VPool": item(() => VPoolManager.instance.trim()),
    "Test Clear SEQ": item(() => SeqFrameEngine.instance.releaseAll()),
    "Test Clear Bullet": item(() => BulletManager.instance.ClearBulletAssets()),
    "Close Passive Sys": battleSwitch("DISABLE_PASSIVE_SYS"),
    "Close Buff Sys": battleSwitch("DISABLE_BUFF_SYS"),
    "Close BtCal Sys": battleSwitch("DISABLE_CALBATTLE_SYS"),
    "Opt Toomuch Mons": battleSwitch("Optimize_TooMuchMonster_Open"),
    "Close InvFrame FSM": battleSwitch("DISABLE_FSM_FRAME_DIV2_UPDATE"),
    "Fast Uplevel": item(() => models.GmModel.onAddExpGmReq()),
    "Fast Mission": item(() => models.GmModel.onFinishMissionGmReq()),
    "Force ReLogin": item(logInAgain),
    "Log HideRender": item(() => HideUiRender.printLog()),
    "CAM Shake": item(() => BCameraMgr.instance.gameCamera?.Shake()),
  },
});

/**
 * Serves as a row's action and also as the second argument of PlayPlotNew.
 */
function continueLong(): void {
  battle().ContinueTollgate_LONG();
}

/**
 * Sends the current role through the login check again as a reconnect. The outcome goes to the net
 * log; nothing is put on the screen from here.
 */
function logInAgain(): void {
  // Kept in a constant, so that a failure is logged with the role that was sent, even if the
  // current one has been replaced meanwhile.
  const role = NetConfig.instance.login_CurrentLoginPlayerInfo;
  verifyPlayer(role, {
    isReconnect: true,
    onOk: (user) => vemo.log.logNet2(user, "测试 - 角色重登成功"),
    onErr: (text) => vemo.log.logNet2(role, `测试 - ${text}`),
  });
}
