/** The game's texts by number, in the language that is shown now. */
export interface Texts {
  /** Whether the text tables are loaded. */
  readonly ready: boolean;
  get(textId: number): string;
}

/** Texts come out of the config tables; what reads them there plugs itself in. */
export let texts: Texts = { ready: false, get: () => "" };

export function useTexts(next: Texts): void {
  texts = next;
}
