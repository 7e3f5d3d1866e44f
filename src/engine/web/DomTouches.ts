import { ApplicationEvent, application } from "../core/application.ts";
import { view } from "../core/view.ts";
import { HostTouches } from "../input/HostTouches.ts";
import { hoverAt, hoverOver } from "../input/hover.ts";
import { touches } from "../input/touches.ts";

/** A line and a page of the wheel in the page's points, for browsers that count in them. */
const WHEEL_UNITS = [1, 32, 600];

/**
 * Turns what fingers, pens, the mouse and its wheel do on the canvas into touches in interface coordinates. A pressed
 * pointer is followed wherever it goes, so a release outside the canvas arrives too.
 */
export function openTouches(canvas: HTMLCanvasElement): void {
  const host = new HostTouches();

  const pressed = new Set<number>();
  const place = (event: MouseEvent): [x: number, y: number] => {
    const page = canvas.getBoundingClientRect();
    const { width, height } = view.windowSize;
    // The page itself may be scaled: then the canvas covers more or fewer points than the window has.
    const x = ((event.clientX - page.left) / page.width) * width;
    const y = ((event.clientY - page.top) / page.height) * height;
    const point = view.toDesign(x, y);
    return [point.x, point.y];
  };

  canvas.addEventListener("pointerdown", (event) => {
    if (event.pointerType === "mouse" && event.button !== 0) return;
    // Typing ends before the touch counts: whoever hears it finds the whole text.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
    canvas.setPointerCapture(event.pointerId);
    pressed.add(event.pointerId);
    host.start(event.pointerId, ...place(event));
  });
  canvas.addEventListener("pointermove", (event) => {
    if (pressed.has(event.pointerId)) host.move(event.pointerId, ...place(event));
    else if (event.pointerType === "mouse") hoverAt(...place(event));
  });
  canvas.addEventListener("pointerleave", () => hoverOver(undefined));
  canvas.addEventListener("pointerup", (event) => {
    if (event.pointerType === "mouse" && event.button !== 0) return;
    if (pressed.delete(event.pointerId)) host.end(event.pointerId, ...place(event));
  });
  // Comes after a release too, when the pointer is no longer pressed.
  for (const type of ["pointercancel", "lostpointercapture"] as const) {
    canvas.addEventListener(type, ({ pointerId }) => {
      if (pressed.delete(pointerId)) host.cancel(pointerId);
    });
  }
  application.on(ApplicationEvent.hide, () => {
    for (const id of pressed) host.cancel(id);
    pressed.clear();
  });

  canvas.addEventListener(
    "wheel",
    (event) => {
      event.preventDefault();
      touches.wheel(...place(event), (event.deltaY * WHEEL_UNITS[event.deltaMode]!) / view.scaleY);
    },
    { passive: false },
  );
  // These would take the focus away from a text field that a tap has just opened, or open a menu on a long press.
  for (const type of ["mousedown", "contextmenu"]) canvas.addEventListener(type, (event) => event.preventDefault());
}
