import { ApplicationEvent, application } from "../core/application.ts";
import { view } from "../core/view.ts";

/** The game is made for phones held upright: on a wide screen it gets a frame of this shape in the middle of the page. */
const WIDEST = 9 / 16;

/**
 * Keeps the game's frame and its canvas in the right size, and tells the game what happens to the page. What the game
 * calls its window is the frame, never the browser's window.
 */
export function openPage(frame: HTMLElement, canvas: HTMLCanvasElement): void {
  const resize = (): void => {
    const height = document.documentElement.clientHeight;
    const width = Math.min(document.documentElement.clientWidth, Math.floor(height * WIDEST));
    if (width === 0 || height === 0) return;
    frame.style.width = `${width}px`;
    frame.style.height = `${height}px`;
    const density = devicePixelRatio;
    const [pixelWidth, pixelHeight] = [Math.round(width * density), Math.round(height * density)];
    // Setting a canvas's size clears it, so that is left alone when nothing changes.
    if (canvas.width !== pixelWidth) canvas.width = pixelWidth;
    if (canvas.height !== pixelHeight) canvas.height = pixelHeight;
    view.resize(width, height);
  };
  resize();
  addEventListener("resize", resize);
  watchDensity(resize);
  document.addEventListener("visibilitychange", () => {
    application.emit(document.hidden ? ApplicationEvent.hide : ApplicationEvent.show);
  });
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
