let last = 0;

/** Ids come from a counter, never from chance: the same steps give the same ids. */
export const nextId = (): string => `n${++last}`;
