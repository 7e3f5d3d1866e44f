// The main screen and the services around it plug themselves into the game.
import { idleWindows } from "../../battle/maps/idleWindows.ts";
import { firstScreen, gameParts } from "../../boot/gameParts.ts";
import "../guide/index.ts";
import "../powerSaving/index.ts";
import "../previews/index.ts";
import { functionEntries } from "./mainSlots.ts";
import { ProxyNavigation } from "./navigation/NavigationWindow.ts";

gameParts.ProxyNavigation = ProxyNavigation;
firstScreen.push(ProxyNavigation.PATH);
functionEntries.speedBtn = { open: () => idleWindows.openSpeedUp?.() };
