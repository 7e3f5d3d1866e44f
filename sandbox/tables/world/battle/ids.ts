/** What the battle's rows call each other. Numbers that players keep: a member is never renumbered. */

export enum HeroClass {
  EXPLORER = 1,
  KNIGHT,
  MAGE,
  ARCHER,
}

export enum Skill {
  ACORN_VOLLEY = 101,
  SNAIL_CHARGE,
  MUSHROOM_CLOUD,
  LEAF_ARROWS,
  PEPPER_FIRE = 201,
  COLD_DEW,
  PINE_CONE,
  BEES,
  CUP_OF_TEA,
  THUNDERSTORM,
  NUTSHELL,
  HORN,
  PANCAKE,
  COUSIN,
  TWIN,
  BUTTERFLY,
  STOMP = 301,
  HOT_TEA,
}

/** What skills call to the hero's side. */
export enum Summon {
  BADGER = 1,
  TWIN,
  BUTTERFLY,
}

export enum Passive {
  HONEST_LUCK = 101,
  STUBBORN,
  LONG_SLEEVES,
  SECOND_ARROW,
  BURNS = 201,
  CHILLS,
  REFRESHES,
  COVERS,
  ENCOURAGES,
  TEMPER = 301,
  BOILS_OVER,
  NIGHT_WATCH = 401,
  PRICKLY,
  SNACKS,
  PUDDLES,
  SHORTCUTS,
  CHEERS,
  THICK_SHELL,
  LIGHT_FINGERS,
  FOLLOW_UP = 501,
  PEP_TALK,
  SHAKE_IT_OFF,
  HATCHING,
  SLOW_COOKER,
  WHILE_DOWN,
  FAN_THE_FLAMES,
  TIDYING_UP,
  UPPERCUT,
  THORNS,
  GRUDGE,
  ECHO,
  STAGE_FRIGHT,
  BANNER,
  DRILL,
}

export enum Buff {
  STUNNED = 1,
  REGENERATION,
  SLOWED,
  BURNING,
  NUTSHELL,
  BRITTLE,
  COURAGE,
  UNSHAKEN,
}

export enum Monster {
  CAPLING = 1,
  WEEPING_ONION,
  GARLIC_PRIVATE,
  STUBBORN_CHESTNUT,
  HOT_PEPPER,
  EGGPLANT_MAGE,
  LORD_POTATO,
  LATE_LADYBIRD,
  HUFFY_PEPPER,
  LEAKY_JUG,
  NIGHT_BAT,
  SMALL_MOUNTAIN,
  BROCCOLI_RECRUIT,
  PARASOL_KING = 101,
  GENERAL_TEAPOT,
}

export enum Partner {
  OWL = 1,
  HEDGEHOG,
  CHIPMUNK,
  FROG,
  FOX,
  CHICK,
  TURTLE,
  RACCOON,
}

/** Places to fight at. The first five scroll; the others stand still. */
export enum Place {
  MEADOW = 1,
  FOREST,
  CAVE,
  DUSK,
  SNOW,
  ARENA = 11,
}

/** Whom an active skill is meant for. */
export enum SkillTarget {
  ENEMY = 1,
  ONE_SELF,
  SUMMONS,
}
