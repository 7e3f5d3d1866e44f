/** What flows in a browser may ask the running game. Builds for players don't have it. */
export interface TestAccess {
  /**
   * The middle of a node on the page. It is named by its name or by the field that it fills, after names of nodes above it
   * where that is needed: "MailView/closeBtn". Of several such nodes that show, the index tells which; null: there is none.
   */
  find(name: string, index?: number): { x: number; y: number } | null;
  /** The text that such a node shows. */
  text(name: string, index?: number): string | null;
  /** Red, green and blue in the middle of such a node, as the canvas shows it. */
  color(name: string): number[];
  /** Names of the open windows, the lowest first. */
  windows(): string[];
  /** Something shows, nothing loads, and nothing moves but what moves for ever. */
  idle(): boolean;
  /** What the console was told, each line with its kind in front. */
  readonly logs: string[];
}
