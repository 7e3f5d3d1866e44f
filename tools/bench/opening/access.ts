/** What the page offers to the benchmark that drives it. */
export interface OpeningAccess {
  readonly windows: readonly string[];
  /** Enters as the veteran. */
  enter(): Promise<void>;
  /**
   * Waits until all that the client brings by itself is there. Answers the longest time between two frames' paintings meanwhile, in
   * milliseconds.
   */
  loadAhead(): Promise<number>;
  /** Answers where the window's button is, in points of the page, once the game has come to rest. */
  aim(window: string): Promise<{ x: number; y: number }>;
  /** Milliseconds from when the mouse was released there until the window had been painted for the first time. */
  painted(window: string): Promise<number>;
  /** Closes all windows. */
  goHome(): Promise<void>;
  /** Milliseconds: it tells how fast the machine is. */
  work(): number;
}
