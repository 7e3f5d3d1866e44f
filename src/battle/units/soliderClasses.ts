import type { ComponentClass } from "../../engine/core/classes.ts";
import { slot, slotTable } from "../../framework/slots/slots.ts";
import { SoliderType } from "../manager/battleKinds.ts";
import type { SoliderExtra } from "./SoliderExtra.ts";

const { Player, Partner, Monster, Summoner, NPC } = SoliderType;

/** The class of each kind of unit. The pool can't import them: a hero's skills summon, and so stand on the pool. */
export const soliderClasses = slotTable(
  "soliderClasses",
  slot<ComponentClass<SoliderExtra>>(),
  [Player, Partner, Monster, Summoner, NPC],
  { names: SoliderType },
);
