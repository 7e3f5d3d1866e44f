// The main screen and the services around it plug themselves into the game.
import { idleWindows } from "../../battle/maps/idleWindows.ts";
import { firstParts, firstScreen, gameParts } from "../../boot/gameParts.ts";
import "../guide/index.ts";
import "../powerSaving/index.ts";
import "../previews/index.ts";
import { functionEntries } from "./mainSlots.ts";
import { ProxyNavigation } from "./navigation/NavigationWindow.ts";

gameParts.ProxyNavigation = ProxyNavigation;
firstScreen.push(ProxyNavigation.PATH);
firstParts.push(
  "effect/ui_eff_mainactive",
  "effect/ui_eff_onlinebox_04",
  "uiatlas/atlas_main2/btn_hook_1",
  "uiimage/item/coin",
  "uiimage/item/diamond",
  "uiimage/item/star",
  "uiimage/item/frame_grass",
);
functionEntries.speedBtn = { open: () => idleWindows.openSpeedUp?.() };
