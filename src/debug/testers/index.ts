// The tools for testers. Unlike the test pages beside them, they belong to every build.
import { battleTestWindows } from "../../battle/manager/BattleEntries.ts";
import { battleParts } from "../../battle/manager/battleParts.ts";
import { mainOpeners } from "../../game/main/mainSlots.ts";
import { ProxyTestBattleTool2 } from "./battle/TestBattleTool2Window.ts";
import { ProxyTestBattleTool } from "./battle/TestBattleToolWindow.ts";
import { TestKW } from "./battle/TestKW.ts";
import { ProxyGm } from "./gm/GmWindow.ts";
import "./menu/CommonDebug.ts";
import { toggleDebugMenu } from "./menu/refEaseMenu.ts";
import "./menu/widgets/eMenu.ts";

/**
 * Shared by the button on the main screen and by the battle code, which opens the panel through
 * its own slot.
 */
const openPanel = (): void => ProxyTestBattleTool.Open();

// Loading this module is enough to fill the slots.
mainOpeners.gmBtn = () => ProxyGm.Open();
mainOpeners.debugBtn = toggleDebugMenu;
mainOpeners.battleToolBtn = openPanel;

// Filled in from here because the windows import the battle code, which therefore needs no import
// of them.
battleTestWindows.openPanel = openPanel;
battleTestWindows.openCanvas = (onOpened, onClosed) => ProxyTestBattleTool2.Open(onOpened, onClosed);
battleParts.TestKW = TestKW;
