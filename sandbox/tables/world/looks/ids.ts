/** The names under which things are drawn. Each one's id in its table is its place here, counted from 1. */
export const classBodies = ["explorer", "knight", "mage", "archer"] as const;
export const fashions = ["frog", "bee"] as const;
export const mounts = ["snail", "turtle", "duck"] as const;
/** Each has a mount that names it; their ids follow those of the animals. */
export const foundations = ["leafCart", "walnutWagon"] as const;
export const wings = ["dragonfly", "moth"] as const;
export const soulRings = ["firefly", "moon"] as const;
export const artifacts = ["lantern", "dandelion"] as const;

export const genders = ["man", "woman"] as const;

/** What a hero holds and wears is drawn at twice its size. */
export const WORN_SCALE = 0.5;
