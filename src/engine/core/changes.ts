/**
 * `tree` rises whenever nodes come, go, change their order or fade, or a component starts or stops: what was derived from
 * the tree is stale then. Movements don't count.
 */
export const changes = { tree: 0 };
