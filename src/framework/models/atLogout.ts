const resets: (() => void)[] = [];

/** For what is known of a role outside any model, in a manager or a module. A model's fields need no such care. */
export function atLogout(reset: () => void): void {
  resets.push(reset);
}

export function forgetRole(): void {
  for (const reset of resets) reset();
}
