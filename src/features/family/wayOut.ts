/** What ends when the player leaves the family, is removed from it, or it is disbanded. */
const endings: (() => void)[] = [];

/** Runs when the store has been emptied: forget what belonged to that family, and put its red dots out. */
export const onFamilyExit = (ending: () => void): void => void endings.push(ending);

/** These windows don't outlast the membership. */
export function closeOnFamilyExit(...proxies: readonly { Close(): void }[]): void {
  for (const proxy of proxies) onFamilyExit(() => proxy.Close());
}

export function endFamily(): void {
  for (const ending of endings) ending();
}
