/** The names under which things are drawn. Each one's id in its table is its place here, counted from 1. */
export const classBodies = ["explorer", "knight", "mage", "archer"] as const;
/** The later classes: each of these at the stages 2 to 5. */
export const callingBodies = ["guard", "lancer", "dew", "spore", "wind", "thorn"] as const;
export const callingBody = (calling: string, stage: number): string => `${calling}${stage}`;
export const fashions = ["frog", "bee"] as const;
/** Each has a senior mount that names it. */
export const foundations = ["leafCart", "walnutWagon"] as const;
export const wings = ["dragonfly", "moth"] as const;
export const artifacts = ["lantern", "dandelion"] as const;

export const genders = ["man", "woman"] as const;

/** What a hero holds and wears is drawn at twice its size. */
export const WORN_SCALE = 0.5;

export const mountAnimals = [
  "snail",
  "turtle",
  "duck",
  "piglet",
  "rabbit",
  "ladybird",
  "fox",
  "lamb",
  "hedgehog",
] as const;
export type MountAnimal = (typeof mountAnimals)[number];

/** The senior mounts. The id of a normal one is the stage that brings it. */
export enum Mount {
  WALNUT_WAGON = 101,
  LEAF_CART,
  LADYBIRD,
  FOX,
  LAMB,
  HEDGEHOG,
}
