/** A page of the arena window: a window of its own, which opens when its information has come. */
export interface ArenaTabPage {
  ask(onOk: () => void): void;
  Open(): void;
  Close(): void;
}

/** What the arena's windows lead to, and which in turn stands on the arena. */
export const arenaParts: { ladderPage?: ArenaTabPage; openFund?: () => void; closeArenaBattle?: () => void } = {};
