import type { Page } from "playwright-core";
import type { FlowAccess } from "../page/access.ts";

// What the function below finds in the page, where it runs.
declare const game: Promise<Record<string, (...values: unknown[]) => unknown>>;

/** The shortest wait: one frame. */
const A_FRAME = 0;

/**
 * The game in a page, played with the real mouse and keyboard at the places where things are drawn. Nodes are named as in
 * a stop's way: "closeBtn", "MailView/closeBtn", "clickBtn[2]".
 */
export class Game {
  constructor(readonly page: Page) {}

  /** Waits until a tap gets through to the node, makes it, and gives the server the time to answer. */
  async tap(name: string): Promise<void> {
    await this.tapAt(await this.ask("reach", name));
  }

  /** In points of the page. */
  async tapAt({ x, y }: { x: number; y: number }): Promise<void> {
    await this.page.mouse.click(x, y);
    await this.ask("answered");
  }

  /** Replaces the text of a box, and presses return. */
  async type(name: string, text: string): Promise<void> {
    await this.tap(name);
    await this.page.keyboard.press("Control+A");
    await this.page.keyboard.type(text);
    await this.page.keyboard.press("Enter");
    await this.ask("answered");
  }

  /** By so many points of the page. The finger rests before it lets go. */
  async drag(name: string, right: number, down: number): Promise<void> {
    const { mouse } = this.page;
    const { x, y } = await this.ask("reach", name);
    await mouse.move(x, y);
    await mouse.down();
    for (let step = 1; step <= 4; step++) {
      await mouse.move(x + (right * step) / 4, y + (down * step) / 4);
      await this.wait(A_FRAME);
    }
    await this.wait(0.3);
    await mouse.up();
    await this.ask("answered");
  }

  /** Seconds of the game's time. */
  wait = (seconds: number) => this.ask("wait", seconds);
  /** Until something of that name shows. */
  until = (name: string) => this.ask("until", name);
  text = (name: string) => this.ask("text", name);
  color = (name: string) => this.ask("color", name);
  windows = () => this.ask("windows");
  logs = () => this.ask("logs");
  closePopUps = () => this.ask("closePopUps");

  /** Keeps what the page shows, once the top window has come to rest, in dist/screenshots. */
  async picture(name: string): Promise<void> {
    await this.ask("rest");
    await this.snapshot(name);
  }

  /** The same at once. Answers the file. */
  async snapshot(name: string): Promise<string> {
    const path = `dist/screenshots/${name}.png`;
    await this.ask("paint");
    await this.page.screenshot({ path });
    return path;
  }

  async ask<K extends keyof FlowAccess>(name: K, ...values: Parameters<FlowAccess[K]>) {
    const call = async ([key, given]: [string, unknown[]]): Promise<unknown> => (await game)[key]!(...given);
    return (await this.page.evaluate(call, [name, values] as [string, unknown[]])) as Awaited<
      ReturnType<FlowAccess[K]>
    >;
  }
}
