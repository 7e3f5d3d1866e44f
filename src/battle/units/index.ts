/*
 * Imported for its effects: it enters the class of each unit kind in a shared table and gives
 * battleRules its test for small monsters.
 */
import { battleRules } from "../../framework/slots/battleRules.ts";
import { SoliderType } from "../manager/battleKinds.ts";
import { HeroSolider } from "./HeroSolider.ts";
import { MonsterSolider } from "./MonsterSolider.ts";
import { NpcSolider } from "./NpcSolider.ts";
import { PartnerSolider } from "./PartnerSolider.ts";
import { SummonerSolider } from "./SummonerSolider.ts";
import { soliderClasses } from "./soliderClasses.ts";

soliderClasses[SoliderType.Player] = HeroSolider;
soliderClasses[SoliderType.Partner] = PartnerSolider;
soliderClasses[SoliderType.Monster] = MonsterSolider;
soliderClasses[SoliderType.Summoner] = SummonerSolider;
soliderClasses[SoliderType.NPC] = NpcSolider;

// A unit that isn't a MonsterSolider answers false, as a boss does.
battleRules.isSmallMonster = (unit) => unit instanceof MonsterSolider && !unit.isBOSS;
