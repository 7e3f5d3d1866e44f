/*
 * Connects the engine to a web page and then drives it frame by frame. openBrowser has to run
 * before runFrames, because the clock, the content source and the drawing target that the frames
 * work with are put in place there.
 */
import "./engine/index.ts";
import { VZipManager } from "./boot/updates/VZipManager.ts";
import { assetManager } from "./engine/assets/AssetManager.ts";
import { useClock } from "./engine/base/clock.ts";
import { director } from "./engine/core/Director.ts";
import { useSoundOutput } from "./engine/sound/SoundOutput.ts";
import { useMeasurer } from "./engine/text/measurer.ts";
import { DomEditor } from "./engine/web/DomEditor.ts";
import { openKeys } from "./engine/web/DomKeys.ts";
import { openTouches } from "./engine/web/DomTouches.ts";
import { Faces } from "./engine/web/Faces.ts";
import { WebMeasurer } from "./engine/web/fonts.ts";
import { HttpSource } from "./engine/web/HttpSource.ts";
import { openTarget } from "./engine/web/openTarget.ts";
import { openPage } from "./engine/web/page.ts";
import { WebClock } from "./engine/web/WebClock.ts";
import { decodePicture } from "./engine/web/WebPicture.ts";
import { openPageSound } from "./engine/web/WebSound.ts";
import { EditBox } from "./engine/widgets/EditBox.ts";
import { BrowserHost } from "./platform/BrowserHost.ts";
import { useHost } from "./platform/Host.ts";

/** What the host lists beside the page. */
export const faces = new Faces("fonts/fonts.css");

/** Gives the engine and the game what a web page has: canvas, clock, network, fonts, sound, touches and keys. */
export function openBrowser(contentAddress = "assets"): HTMLCanvasElement {
  // The page must hold an element with the id frame and a canvas inside it. The exclamation marks
  // check nothing at run time.
  const frame = document.querySelector<HTMLElement>("#frame")!;
  const canvas = frame.querySelector("canvas")!;
  const sound = openPageSound();

  useClock(new WebClock());
  // Not awaited, so the canvas is returned even while the fonts are still loading.
  void faces.open();
  useHost(new BrowserHost());
  useMeasurer(new WebMeasurer(faces));
  useSoundOutput(sound);
  // The same object decodes sounds here and plays them as the sound output.
  assetManager.source = new HttpSource(contentAddress, (bytes) => sound.decode(bytes));
  VZipManager.decodePicture = (bytes) =>
    decodePicture(new Blob([bytes as Uint8Array<ArrayBuffer>], { type: "image/jpeg" }));
  // Without a draw parameter in the page's address, get gives null.
  const target = openTarget(canvas, new URLSearchParams(location.search).get("draw"));
  director.target = target;
  EditBox.editor = new DomEditor(frame, canvas);
  openPage(frame, target);
  openTouches(canvas);
  openKeys();
  return canvas;
}

export function runFrames(): void {
  director.resume();
  // Each run asks for one further frame, so a second call of runFrames would start a second loop
  // and tick twice per frame.
  requestAnimationFrame(function run(now) {
    // First, so that an error in one frame doesn't end them all.
    requestAnimationFrame(run);
    director.tick(now);
  });
}
