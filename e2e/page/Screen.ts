import type { Surroundings } from "../../sandbox/tour/Outing.ts";
import { faces, openBrowser } from "../../src/browser.ts";
import { assetManager } from "../../src/engine/assets/AssetManager.ts";
import type { AssetContent, AssetSource } from "../../src/engine/assets/AssetSource.ts";
import { director } from "../../src/engine/core/Director.ts";
import { SilentSound, useSoundOutput } from "../../src/engine/sound/SoundOutput.ts";
import { isDrawing } from "../../src/engine/web/drawings.ts";
import { hasAllPictures } from "../../src/engine/web/readyPictures.ts";
import type { ScreenTarget } from "../../src/engine/web/Sheets.ts";
import type { ParcelSource } from "./ParcelSource.ts";

type Answer<T> = (error: Error | undefined, value?: T) => void;

/**
 * The browser around a client whose frames are stepped. It paints only when asked, and keeps what it has once loaded and
 * decoded for all later launches.
 */
export class Screen implements Surroundings {
  readonly canvas = openBrowser();
  readonly target = director.target as ScreenTarget;
  readonly source: AssetSource;
  private readonly pending = new Set<Promise<void>>();
  private readonly channel = new MessageChannel();
  private ground?: CanvasRenderingContext2D;

  /** A page without a driver has no parcels, and loads as players do. A forgetful one also loads again what the game let go. */
  constructor(
    parcels?: ParcelSource,
    private readonly memory: "lasting" | "forgetful" = "lasting",
  ) {
    useSoundOutput(new SilentSound());
    const network = parcels ?? assetManager.source!;
    const content = this.keeping<AssetContent>((bundle, path, done) => network.load(bundle, path, done));
    this.source = {
      open: (_bundle, _version, done) => done(undefined),
      list: this.keeping<string[]>((bundle, folder, done) => network.list(bundle, folder, done)),
      // The client may write into data that it takes for its own.
      load: (bundle, path, done) =>
        content(bundle, path, (error, found) => done(error, found?.kind === "json" ? structuredClone(found) : found)),
    };
  }

  /** The game's time stands still while the page loads or draws: on a busy machine that may take longer than a way has patience. */
  async breathe(): Promise<void> {
    do {
      await Promise.all(this.pending);
      await this.turn();
    } while (this.pending.size > 0 || faces.areComing || isDrawing());
  }

  async paint(): Promise<void> {
    director.draw();
    while (!hasAllPictures(director.commands, this.target.size!)) await this.turn();
    const before = director.target;
    director.target = this.target;
    // What has changed is sharp only the second time.
    director.draw();
    director.draw();
    director.target = before;
  }

  /** The game before the page's ground, as a player sees it. */
  async picture(): Promise<HTMLCanvasElement> {
    await this.paint();
    const { width, height } = this.canvas;
    const context = blankCanvas(width, height);
    if (!this.ground) {
      this.ground = blankCanvas(width, height);
      this.ground.drawImage(document.querySelector("img")!, 0, 0, width, height);
    }
    context.drawImage(this.ground.canvas, 0, 0, width, height);
    context.drawImage(this.canvas, 0, 0);
    return context.canvas;
  }

  /** Of the event loop; a timer would take milliseconds for it. */
  private turn(): Promise<unknown> {
    return new Promise((resolve) => {
      this.channel.port1.onmessage = resolve;
      this.channel.port2.postMessage(undefined);
    });
  }

  private keeping<T>(ask: (bundle: string, path: string, done: Answer<T>) => void): typeof ask {
    const kept = new Map<string, T>();
    return (bundle, path, done) => {
      if (kept.has(path)) return done(undefined, kept.get(path));
      const answered = new Promise<Parameters<Answer<T>>>((resolve) => ask(bundle, path, (...all) => resolve(all)));
      const told = answered.then(([error, value]) => {
        this.pending.delete(told);
        if (value && this.memory === "lasting") kept.set(path, value);
        done(error, value);
      });
      this.pending.add(told);
    };
  }
}

export function blankCanvas(width: number, height: number): CanvasRenderingContext2D {
  const context = Object.assign(document.createElement("canvas"), { width, height }).getContext("2d")!;
  context.fillStyle = "#171e42";
  context.fillRect(0, 0, width, height);
  return context;
}

/** A text that is measured before its face has come would be laid out otherwise than on a warm page. */
export async function loadLatinFaces(): Promise<void> {
  const fonts = ['500 9px "Noto Sans SC"', '700 9px "Noto Sans SC"', '900 9px "Noto Sans SC"', '400 9px "Lilita One"'];
  await Promise.all([...fonts, '400 9px "ZCOOL KuaiLe"'].map((font) => faces.bring(font, "a")));
}
