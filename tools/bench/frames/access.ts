/** What the page offers to the benchmark that drives it. */
export interface FramesAccess {
  readonly scenes: readonly string[];
  /** Opens a scene in a game of its own. */
  open(scene: string): Promise<void>;
  /** Lets so many frames pass, one with each of the browser's. */
  play(scene: string, count: number): Promise<void>;
  /** What it takes tells how fast the machine is. */
  work(): void;
  /** Paints what shows now, for a screenshot. */
  show(): Promise<void>;
}
