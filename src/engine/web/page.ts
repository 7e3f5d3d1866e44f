import { lineIsBack } from "../assets/Pauses.ts";
import { ApplicationEvent, application } from "../core/application.ts";
import { view } from "../core/view.ts";
import { fitCanvas, type ScreenTarget } from "./Sheets.ts";

/**
 * Keeps the canvas in the size of its frame, and tells the game what happens to the page. What the game calls its window is
 * the frame, never the browser's window.
 */
export function openPage(frame: HTMLElement, target: ScreenTarget): void {
  // Only styles are told of a notch. This one moves nothing, and can be read back.
  frame.style.scrollPaddingTop = "env(safe-area-inset-top, 0px)";
  const resize = (): void => {
    frame.style.width = "";
    const { width: room, height } = frame.getBoundingClientRect();
    // Whole points, so that pixels of the canvas are pixels of the screen.
    const width = Math.floor(room);
    if (width === 0 || height === 0) return;
    frame.style.width = `${width}px`;
    fitCanvas(target, { width, height }, devicePixelRatio);
    view.coveredTop = Number.parseFloat(getComputedStyle(frame).scrollPaddingTop) || 0;
    view.resize(width, height);
  };
  resize();
  addEventListener("resize", resize);
  watchDensity(resize);
  document.addEventListener("visibilitychange", () => {
    // A hidden page may have lost what its canvas showed.
    target.invalidate();
    application.emit(document.hidden ? ApplicationEvent.hide : ApplicationEvent.show);
  });
  addEventListener("online", lineIsBack);
  document.addEventListener("fullscreenchange", () => application.emit(ApplicationEvent.fullScreenChange));
  screen.orientation?.addEventListener("change", () => application.emit(ApplicationEvent.orientationChange));
}

/** Moving the page to another screen, or zooming it, changes the density without always changing the size. */
function watchDensity(changed: () => void): void {
  matchMedia(`(resolution: ${devicePixelRatio}dppx)`).addEventListener(
    "change",
    () => {
      changed();
      watchDensity(changed);
    },
    { once: true },
  );
}
