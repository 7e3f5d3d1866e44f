/*
 * Shows the stops of the tour either to a driver or to a person. For a driver, each visit makes an
 * Outing on one shared screen, judges the window's layout and leaves the stop standing, so that a
 * picture can follow; small copies of the pictures gather until a sheet is asked for. For a
 * person, the page lists links to the stops, or judges one stop and then lets it run on in real
 * time.
 */
import { loadStops, stopNamed } from "../../sandbox/tour/allStops.ts";
import { layoutFindings } from "../../sandbox/tour/layout.ts";
import { failureOf, Outing } from "../../sandbox/tour/Outing.ts";
import { nodeNamed } from "../../sandbox/tour/screen.ts";
import { LANGUAGES } from "../../sandbox/tour/stop.ts";
import { FRAME } from "../../sandbox/tour/Visitor.ts";
import { wayOutFindings } from "../../sandbox/tour/wayOut.ts";
import { output } from "../../src/engine/base/console.ts";
import { director } from "../../src/engine/core/Director.ts";
import type { TourAccess } from "./access.ts";
import { ParcelSource } from "./ParcelSource.ts";
import { blankCanvas, loadLatinFaces, Screen } from "./Screen.ts";

/**
 * In pixels. 330 by 587 is close to 9:16, and the caption has a strip of 26 above the picture.
 */
const THUMB = { width: 330, height: 587, caption: 26, gap: 4 };

/**
 * Drops the "data:image/png;base64," in front and keeps what follows the comma.
 */
const encode = (canvas: HTMLCanvasElement): string => canvas.toDataURL().split(",")[1]!;

export async function openTour(): Promise<TourAccess> {
  // The browser would paint the page, which nobody sees.
  document.body.style.visibility = "hidden";
  const screen = new Screen(new ParcelSource());
  await Promise.all([loadStops(), loadLatinFaces()]);
  // Each line would travel to the driver, who doesn't read it.
  for (const kind of ["log", "info", "warn", "error"] as const) output[kind] = () => {};
  let outing: Outing | undefined;
  // A rejection is charged to the outing of the moment, and one before the first visit is ignored.
  addEventListener("unhandledrejection", ({ reason }) => outing?.complaints.add(failureOf(reason)));
  const thumbs: HTMLCanvasElement[] = [];

  return {
    visit(name, language, leaves) {
      // The last outing ends only here and not after its own visit, because `picture` still needs
      // its stop on the screen.
      outing?.end();
      // `present` stays with this visit, while the shared `outing` tells `picture` and the
      // rejection listener which one is current.
      const present = (outing = new Outing(stopNamed(name), language, screen));
      return present.judge(async () => {
        const window = await present.arrive();
        const findings = layoutFindings(window);
        // The layout is measured first, since trying the way out may change or close the window.
        return leaves ? [...findings, ...(await wayOutFindings(present.visitor, window))] : findings;
      });
    },
    async picture(caption) {
      const testersRow = nodeNamed("MainView/TestersRow");
      // The testers' row is hidden unless the stop is meant for a tester. This must happen before
      // the picture is taken.
      if (testersRow && !outing?.stop.tester) testersRow.active = false;
      const picture = await screen.picture();
      const thumb = blankCanvas(THUMB.width, THUMB.caption + THUMB.height);
      thumb.imageSmoothingQuality = "high";
      thumb.drawImage(picture, 0, THUMB.caption, THUMB.width, THUMB.height);
      Object.assign(thumb, { fillStyle: "#fff", font: '500 16px "Noto Sans SC"' });
      // The last argument squeezes a long caption into the thumb's width instead of letting it run
      // over the edge.
      thumb.fillText(caption, 4, 19, THUMB.width - 8);
      thumbs.push(thumb.canvas);
      return encode(picture);
    },
    sheet(columns) {
      const [width, height] = [THUMB.width + THUMB.gap, THUMB.caption + THUMB.height + THUMB.gap];
      // Seven thumbs in 3 columns need 3 rows: 3 * 334 by 3 * 617 pixels. With fewer thumbs than
      // columns the sheet is only as wide as they are.
      const sheet = blankCanvas(width * Math.min(columns, thumbs.length), height * Math.ceil(thumbs.length / columns));
      // `splice(0)` hands over all thumbs and empties the list, so the next sheet begins anew.
      // Index 4 of 3 columns lands in column 1, row 1, counted from 0.
      for (const [index, thumb] of thumbs.splice(0).entries()) {
        sheet.drawImage(thumb, width * (index % columns), height * Math.floor(index / columns));
      }
      return encode(sheet.canvas);
    },
  };
}

/** For a person: the list of the stops, or one of them, from where the game goes on in real time. */
export async function showTour(query: URLSearchParams): Promise<void> {
  const stops = await loadStops();
  const name = query.get("stop");
  if (!name) return list(stops.map((stop) => stop.name));
  const screen = new Screen();
  // A missing or unknown language falls back to "cn".
  const outing = new Outing(stopNamed(name), LANGUAGES.find((code) => code === query.get("lang")) ?? "cn", screen);
  for (const finding of await outing.judge(async () => layoutFindings(await outing.arrive()))) console.warn(finding);
  outing.end();
  director.target = screen.target;
  let last = performance.now();
  requestAnimationFrame(function run(now) {
    // The next frame is booked first, so an error in this step doesn't stop the loop.
    requestAnimationFrame(run);
    // A frame's time can lie before the first `performance.now()`, hence the 0. The upper bound is
    // five frames in milliseconds, so a tab that was hidden for a minute doesn't leap ahead.
    const passed = Math.min(Math.max(0, now - last), 5000 * FRAME);
    last = now;
    outing.stage.clock.advance(passed);
    director.step(passed / 1000);
  });
}

function list(names: readonly string[]): void {
  const page = document.createElement("ul");
  page.style.cssText = "flex:1;overflow:auto;margin:0;padding:2em;color:#fbefd5;font:16px/1.8 sans-serif";
  for (const name of names) {
    const links = LANGUAGES.map((lang) => {
      // A bare query keeps the page's own path and replaces only its parameters.
      const href = `?${new URLSearchParams({ scene: "tour", stop: name, lang })}`;
      const link = Object.assign(document.createElement("a"), { href, textContent: lang });
      link.style.cssText = "color:#ffc94a;margin-right:.8em";
      return link;
    });
    page.appendChild(document.createElement("li")).append(...links, name);
  }
  document.body.replaceChildren(page);
}
