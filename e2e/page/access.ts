/** What the test page offers to whoever drives it from outside. Only plain data goes in and out. */
import type { Language } from "../../sandbox/tour/stop.ts";
import type { AssetContent } from "../../src/engine/assets/AssetSource.ts";
import type { HttpRequest } from "../../src/platform/Host.ts";

export interface TourAccess {
  /** Goes to a stop, and answers what is wrong there. Who wants no picture also tries the window's way out. */
  visit(name: string, language: Language, leaves: boolean): Promise<string[]>;
  /** What shows now, as a PNG file in base 64. It is also kept for the contact sheet, under this caption. */
  picture(caption: string): Promise<string>;
  /** The pictures since the last sheet, small and side by side. */
  sheet(columns: number): string;
}

/** What lies at a path, if anything, as plain data: of a picture its size, of a sound its length. */
export type Parcel = Exclude<AssetContent, { kind: "bytes" }> | { kind: "bytes"; base64: string } | null;
/** The answer is a list of parcels as JSON, which travels much faster than the objects would. */
export type AskForParcels = (paths: string[]) => Promise<string>;

export interface DrawingAccess {
  backEnd(): "canvas" | "webgl";
  /** Takes the WebGL context and all pictures' pixels away, with frames painted meanwhile, and gives the context back. */
  loseContext(): Promise<void>;
  /** Mean red, green and blue of each square of a PNG file in base 64, row by row. */
  mosaic(png: string, side: number): Promise<number[]>;
  /** Red, green, blue and alpha of each pixel in one column of an SVG picture; below 0 it counts from the right. */
  column(svg: string, x: number): Promise<number[]>;
}

/** Nodes are named as in a stop's way. Whatever waits lets frames pass, and fails when it has waited too long. */
export interface FlowAccess extends DrawingAccess {
  /** Starts the client afresh, at this time of the server's steady clock. */
  launch(options: { now: number; language: Language; page?: string }): void;
  logIn(account: string): Promise<void>;
  closePopUps(): Promise<void>;
  /** Only the offers that open by themselves. */
  closeOffers(): Promise<void>;
  wait(seconds: number): Promise<void>;
  until(name: string): Promise<void>;
  /** Until a request has returned, and the window that it opens is there. */
  answered(): Promise<void>;
  /** Where a tap gets through to the node, in points of the page. */
  reach(name: string): Promise<{ x: number; y: number }>;
  /** The same for the node's origin, whatever lies there: the tip of the guide's hand, say. */
  place(name: string): Promise<{ x: number; y: number }>;
  /** Right now, without waiting. */
  shows(name: string): boolean;
  text(name: string): Promise<string | null>;
  /** The path of the picture or the figure that the node shows. */
  look(name: string): Promise<string | null>;
  /** Red, green and blue in the middle of the node. */
  color(name: string): Promise<number[]>;
  /** Lets the top window come to rest. */
  rest(): Promise<void>;
  paint(): Promise<void>;
  /** The lowest first. */
  windows(): string[];
  /** What the console was told since the launch, each line with its kind in front. */
  logs(): string[];
  /** What has gone wrong since the last call. */
  complaints(): string[];
}

/** What the client's host does, by the number of the request or socket. */
export type Sent = { id: number } & (
  | { kind: "request"; request: HttpRequest }
  | { kind: "open"; address: string }
  | { kind: "send"; data: Uint8Array }
  | { kind: "close"; code?: number }
);

export type Told = { id: number } & (
  | { kind: "load"; status: number; body: string | Uint8Array }
  | { kind: "open" | "error" | "timeout" }
  | { kind: "message"; data: Uint8Array }
  | { kind: "close"; code: number }
);

/** The page's clock has come to this time, and so the server's does. The answer has the server's time, which may be ahead. */
export type Exchange = (now: number, sent: Sent[]) => Promise<{ now: number; told: Told[] }>;
