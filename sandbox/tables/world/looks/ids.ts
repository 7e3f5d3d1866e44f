/** The names under which things are drawn. Each one's id in its table is its place here, counted from 1. */
export const classBodies = ["explorer", "knight", "mage", "archer"] as const;
/** The later classes: each of these at the stages 2 to 5. */
export const callingBodies = ["guard", "lancer", "dew", "spore", "wind", "thorn"] as const;
export const callingBody = (calling: string, stage: number): string => `${calling}${stage}`;
/** Each has a senior mount that names it. */
export const foundations = ["leafCart", "walnutWagon"] as const;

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

/** The senior wings and artifacts have ids above 100. */
export enum Wing {
  DRAGONFLY = 1,
  MOTH,
  LEAF,
  BAT = 101,
  SWAN,
  EMBER,
  FROST,
}
export enum Artifact {
  LANTERN = 1,
  DANDELION = 102,
  BLOSSOM,
  TORCH,
  GLOBE,
}

export const wings: Readonly<Record<Wing, string>> = {
  [Wing.DRAGONFLY]: "dragonfly",
  [Wing.MOTH]: "moth",
  [Wing.LEAF]: "leaf",
  [Wing.BAT]: "bat",
  [Wing.SWAN]: "swan",
  [Wing.EMBER]: "ember",
  [Wing.FROST]: "rime",
};
export const artifacts: Readonly<Record<Artifact, string>> = {
  [Artifact.LANTERN]: "lantern",
  [Artifact.DANDELION]: "dandelion",
  [Artifact.BLOSSOM]: "blossom",
  [Artifact.TORCH]: "torch",
  [Artifact.GLOBE]: "globe",
};

// The client keeps its marks of new looks by the id alone, so each slot has its own hundred. Frames have the first.

/** Each is drawn under its name. */
export enum Fashion {
  FROG = 101,
  BEE,
  BERRY,
  CHEF,
  CAT,
  SNOWMAN,
}
export enum Bubble {
  PARCHMENT = 1,
  NIGHT = 202,
  HONEY,
  BLOSSOM,
}
export enum Appellation {
  CHAUFFEUR = 301,
  BOX_FRIEND,
  NO_UMBRELLA,
  SECOND_TALLEST,
}
