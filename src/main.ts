import "./engine/index.ts";
import { startGame } from "./boot/Main.ts";
import { sdkSettings } from "./boot/sdk/sdkSettings.ts";
import { VZipManager } from "./boot/updates/VZipManager.ts";
import { assetManager } from "./engine/assets/AssetManager.ts";
import { useClock } from "./engine/base/clock.ts";
import { director } from "./engine/core/Director.ts";
import { useSoundOutput } from "./engine/sound/SoundOutput.ts";
import { useMeasurer } from "./engine/text/measurer.ts";
import { CanvasTarget } from "./engine/web/CanvasTarget.ts";
import { DomEditor } from "./engine/web/DomEditor.ts";
import { openTouches } from "./engine/web/DomTouches.ts";
import { WebMeasurer } from "./engine/web/fonts.ts";
import { HttpSource } from "./engine/web/HttpSource.ts";
import { openPage } from "./engine/web/page.ts";
import { WebClock } from "./engine/web/WebClock.ts";
import { decodePicture } from "./engine/web/WebPicture.ts";
import { openPageSound } from "./engine/web/WebSound.ts";
import { EditBox } from "./engine/widgets/EditBox.ts";
import "./features/index.ts";
import { type LoginSettings, loginSettings } from "./net/login/loginSettings.ts";
import { BrowserHost } from "./platform/BrowserHost.ts";
import { useHost } from "./platform/Host.ts";

declare const __TEST_ACCESS__: boolean;
declare const __TEST_PAGES__: boolean;
declare const __LOGIN_SETTINGS__: Partial<LoginSettings>;
declare const __SDK_SETTINGS__: Partial<typeof sdkSettings>;

const frame = document.querySelector<HTMLElement>("#frame")!;
const canvas = frame.querySelector("canvas")!;
const sound = openPageSound();

useClock(new WebClock());
useHost(new BrowserHost());
useMeasurer(new WebMeasurer());
useSoundOutput(sound);
assetManager.source = new HttpSource("assets", (bytes) => sound.decode(bytes));
VZipManager.decodePicture = (bytes) =>
  decodePicture(new Blob([bytes as Uint8Array<ArrayBuffer>], { type: "image/jpeg" }));
director.target = new CanvasTarget(canvas);
EditBox.editor = new DomEditor(frame, canvas);
openPage(frame, canvas);
openTouches(canvas);

Object.assign(loginSettings, __LOGIN_SETTINGS__);
Object.assign(sdkSettings, __SDK_SETTINGS__);
if (__TEST_ACCESS__) (await import("./engine/web/testAccess.ts")).openTestAccess(canvas);
if (__TEST_PAGES__) await import("./debug/ads/index.ts");
const scene = __TEST_PAGES__ ? /[?&]scene=(\w+)/.exec(location.search)?.[1] : undefined;
if (scene) (await import("./debug/sample/index.ts")).showScene(scene);
else startGame();

director.resume();
requestAnimationFrame(function run(now) {
  // First, so that an error in one frame doesn't end them all.
  requestAnimationFrame(run);
  director.tick(now);
});
