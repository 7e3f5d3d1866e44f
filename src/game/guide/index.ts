import { gameParts, preloaded } from "../../boot/gameParts.ts";
import { GuideManager } from "./GuideManager.ts";
import { ProxyGuide } from "./GuideWindow.ts";

gameParts.GuideManager = GuideManager;
preloaded.push(ProxyGuide.PATH, ProxyGuide.DIALOGUE_PATH);
