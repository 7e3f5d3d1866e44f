import { TipsManager } from "../framework/dialogs/TipsManager.ts";
import type { LayerType } from "../framework/layers/ViewParams.ts";
import { ModelManager } from "../framework/models/ModelManager.ts";
import { VPoolManager } from "../framework/pools/VPoolManager.ts";
import { DateHelper } from "../framework/time/DateHelper.ts";
import { VTimer } from "../framework/timers/VTimer.ts";
import { UIModuleManager } from "../framework/window/UIModuleManager.ts";
import { ActivityManager } from "../game/activities/ActivityManager.ts";
import { FunctionManager } from "../game/gate/FunctionManager.ts";
import { ProxyMain } from "../game/main/MainWindow.ts";
import { RedDotManager } from "../game/redDots/RedDotManager.ts";
import { GameNetManager } from "../net/connection/GameNetManager.ts";
import { gameParts } from "./gameParts.ts";

/**
 * Takes down what the last login has built, and ends its connection for good, so that the next one starts from nothing. The
 * windows of one layer may stay.
 */
export function endGame(keptLayer?: LayerType): void {
  UIModuleManager.withoutOpening(() => takeDown(keptLayer));
}

function takeDown(keptLayer?: LayerType): void {
  ProxyMain.Close();
  UIModuleManager.Dispose(keptLayer);
  if (ModelManager.instance.LoginModel.loadingFinish) {
    gameParts.BattleManager?.instance.Dispose();
    gameParts.BBattleMgr?.instance.Dispose();
  }
  GameNetManager.instance.disconnect();
  TipsManager.netInstableClose();
  FunctionManager.instance.Dispose();
  ActivityManager.instance.Dispose();
  VTimer.instance.Dispose();
  // The pools outlast a role, and their trim has just ended with all other timers.
  VPoolManager.instance.Setup();
  ModelManager.instance.Dispose();
  // What the next login brings is of its own day already.
  DateHelper.lastDay = undefined;
  RedDotManager.instance.Reset();
}
