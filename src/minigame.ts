import "./engine/index.ts";
import { unionSettings } from "./boot/hosts/union/unionSettings.ts";
import { startGame } from "./boot/Main.ts";
import { VZipManager } from "./boot/updates/VZipManager.ts";
import { assetManager } from "./engine/assets/AssetManager.ts";
import { useClock } from "./engine/base/clock.ts";
import { director } from "./engine/core/Director.ts";
import { useMeasurer } from "./engine/text/measurer.ts";
import { CanvasTarget } from "./engine/web/CanvasTarget.ts";
import { WebMeasurer } from "./engine/web/fonts.ts";
import { HttpSource } from "./engine/web/HttpSource.ts";
import { WebClock } from "./engine/web/WebClock.ts";
import { decodePicture } from "./engine/web/WebPicture.ts";
import { EditBox } from "./engine/widgets/EditBox.ts";
import "./features/index.ts";
import { type LoginSettings, loginSettings } from "./net/login/loginSettings.ts";
import { useHost } from "./platform/Host.ts";
import { miniGame } from "./platform/minigame/MiniGameGlobal.ts";
import { MiniGameHost } from "./platform/minigame/MiniGameHost.ts";
import { KeyboardEditor, openScreen, openTouches } from "./platform/minigame/screen.ts";

/** Where the content lies, without a slash at its end. */
declare const __ASSET_ADDRESS__: string;
declare const __LOGIN_SETTINGS__: Partial<LoginSettings>;
declare const __UNION_SETTINGS__: Partial<typeof unionSettings>;

const canvas = miniGame.createCanvas();

useClock(new WebClock());
useHost(new MiniGameHost(miniGame));
useMeasurer(new WebMeasurer());
// Without a sound output the game only keeps its sounds' time.
assetManager.source = new HttpSource(__ASSET_ADDRESS__, async () => ({ duration: 1 }));
VZipManager.decodePicture = (bytes) =>
  decodePicture(new Blob([bytes as Uint8Array<ArrayBuffer>], { type: "image/jpeg" }));
director.target = new CanvasTarget(canvas);
EditBox.editor = new KeyboardEditor(miniGame);
openScreen(miniGame, canvas);
openTouches(miniGame);

Object.assign(loginSettings, __LOGIN_SETTINGS__);
Object.assign(unionSettings, __UNION_SETTINGS__);
startGame();

director.resume();
requestAnimationFrame(function run(now) {
  // First, so that an error in one frame doesn't end them all.
  requestAnimationFrame(run);
  director.tick(now);
});
