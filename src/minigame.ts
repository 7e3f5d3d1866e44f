/*
 * Starts the game inside a mini game, where the platform's own object supplies canvas, sound,
 * touches and keyboard. It first plugs these into the engine, then lays the build's settings over
 * the defaults, starts the game and keeps the frames running. The order matters: whatever the game
 * reads while starting must already be in place. All features are imported up front here, not
 * loaded later.
 */
import "./engine/index.ts";
import { startGame } from "./boot/Main.ts";
import { sdkSettings } from "./boot/sdk/sdkSettings.ts";
import { VZipManager } from "./boot/updates/VZipManager.ts";
import { assetManager } from "./engine/assets/AssetManager.ts";
import { useClock } from "./engine/base/clock.ts";
import { director } from "./engine/core/Director.ts";
import { useSoundOutput } from "./engine/sound/SoundOutput.ts";
import { useMeasurer } from "./engine/text/measurer.ts";
import { WebMeasurer } from "./engine/web/fonts.ts";
import { HttpSource } from "./engine/web/HttpSource.ts";
import { openTarget } from "./engine/web/openTarget.ts";
import { WebClock } from "./engine/web/WebClock.ts";
import { decodePicture } from "./engine/web/WebPicture.ts";
import { EditBox } from "./engine/widgets/EditBox.ts";
import "./features/index.ts";
import "./debug/testers/index.ts";
import { type LoginSettings, loginSettings } from "./net/login/loginSettings.ts";
import { useHost } from "./platform/Host.ts";
import { miniGame } from "./platform/minigame/MiniGameGlobal.ts";
import { MiniGameHost } from "./platform/minigame/MiniGameHost.ts";
import { KeyboardEditor, openScreen, openSound, openTouches } from "./platform/minigame/screen.ts";

/** Where the content lies, without a slash at its end. */
declare const __ASSET_ADDRESS__: string;
/**
 * Put in at build time. Partial, because fields that are left out keep their defaults when this is
 * copied over them.
 */
declare const __LOGIN_SETTINGS__: Partial<LoginSettings>;
declare const __SDK_SETTINGS__: Partial<typeof sdkSettings>;

const canvas = miniGame.createCanvas();
const sound = openSound(miniGame);

useClock(new WebClock());
useHost(new MiniGameHost(miniGame));
useMeasurer(new WebMeasurer());
useSoundOutput(sound);
// Sounds are decoded by the same output that plays them, so it has to be opened before the source
// is made.
assetManager.source = new HttpSource(__ASSET_ADDRESS__, (bytes) => sound.decode(bytes));
VZipManager.decodePicture = (bytes) =>
  decodePicture(new Blob([bytes as Uint8Array<ArrayBuffer>], { type: "image/jpeg" }));
/**
 * A launch without a query leaves the drawing choice undefined. The one target serves both the
 * director and the screen, so the two can't disagree about what is drawn on.
 */
const target = openTarget(canvas, miniGame.getLaunchOptionsSync().query?.draw);
director.target = target;
EditBox.editor = new KeyboardEditor(miniGame);
openScreen(miniGame, target);
openTouches(miniGame);

Object.assign(loginSettings, __LOGIN_SETTINGS__);
Object.assign(sdkSettings, __SDK_SETTINGS__);
startGame();

director.resume();
requestAnimationFrame(function run(now) {
  // First, so that an error in one frame doesn't end them all.
  requestAnimationFrame(run);
  director.tick(now);
});
