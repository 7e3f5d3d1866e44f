/**
 * What the drawing has derived from the tree is stale when one of these has risen. Movements don't count.
 * `tree`: nodes came, went, changed their order or became visible, or a component started or stopped. `fades`: the rest of
 * what changes an opacity.
 */
export const changes = { tree: 0, fades: 0 };

/** An opacity goes from one value to another; what can't be seen at all has no place in the drawing. */
export function countFade(from: number, to: number): void {
  if (from <= 0 || to <= 0) changes.tree++;
  else changes.fades++;
}
