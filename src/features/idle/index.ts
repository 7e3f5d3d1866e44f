/*
 * Plugs the reward and speed-up windows into `idleWindows`, through which other code opens them;
 * the online one opens from its request's callback.
 */
import "../../battle/maps/HookModel.ts";
import { idleWindows } from "../../battle/maps/idleWindows.ts";
import { models } from "../../game/kit.ts";
import { HookViewType, ProxyHook } from "./HookWindow.ts";

idleWindows.openOffline = () => ProxyHook.Open((window) => window.onOpenView(HookViewType.Offline));
idleWindows.openOnline = () => {
  models.HookModel.onOpenOnlineRewardReq(() => ProxyHook.Open((window) => window.onOpenView(HookViewType.Online)));
};
idleWindows.openSpeedUp = () => ProxyHook.OpenSpeedUp();
