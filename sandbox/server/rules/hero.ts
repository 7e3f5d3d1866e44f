/*
 * Gives each player a default class and look and feeds them to the shared registries, from which
 * strength and the views for other players are built. For townsmen, dice replace these defaults.
 * The player information is merged from the fields of all informers, the one here among them.
 */
import { Server_ServerTime_CMD } from "../../../src/net/commands/login.ts";
import { Player_PlayerInfo_SubCMD } from "../../../src/net/commands/player.ts";
import { HeroClass } from "../../tables/world/battle/ids.ts";
import { introduce, onLogin, PlayerPart, playerPart } from "../game/Player.ts";
import { inform, informers, serve } from "../game/serve.ts";
import { townsmanShare } from "../town/shares.ts";
import { isGm } from "./gm.ts";
import { shows } from "./looks.ts";
import { byFormulas, firstStrength, propertySource } from "./properties.ts";
import { checkAllRecovery } from "./recovery.ts";
import { findRow, rowsOf } from "./rows.ts";

declare module "../game/Player.ts" {
  interface Player {
    readonly hero: Hero;
  }
}

/** What everybody is and looks like before any feature has added to it. */
class Hero extends PlayerPart {
  classId: number = HeroClass.EXPLORER;
  avatarId = 1;
  avatarFrameId = 1;
  chatBubbleId = 1;
}
playerPart("hero", Hero);

// The role's level goes into the formulas as LV; a class without a Faction row adds no properties.
propertySource(({ role, hero }) => ({
  properties: byFormulas(findRow("Faction", hero.classId)?.propertyFormula ?? [], role.level),
}));

shows({
  brief: ({ hero: { avatarId, avatarFrameId, chatBubbleId } }) => ({ avatarId, avatarFrameId, chatBubbleId }),
  figure: ({ hero }) => ({ factionId: hero.classId }),
  card: ({ hero }) => ({ factionId: hero.classId }),
  battle: ({ hero }) => ({ factionId: hero.classId }),
});

/** From this level on, a townsman has chosen a class. */
const GROWN_UP = 12;

townsmanShare("hero", ({ hero, role, dice }) => {
  hero.avatarId = dice.pick(rowsOf("Avatar")).id;
  hero.avatarFrameId = dice.pick(rowsOf("AvatarFrame")).id;
  // At level 11 a townsman stays an explorer; at 12 the dice pick one of three classes.
  if (role.level >= GROWN_UP) hero.classId = dice.pick([HeroClass.KNIGHT, HeroClass.MAGE, HeroClass.ARCHER]);
});

onLogin(checkAllRecovery);

// Calling firstStrength also records the strength as heard by this client; until then, onSettle
// pushes it no property changes.
inform((player) => ({
  ...introduce(player.role),
  backpackInfo: { itemMap: player.backpack.items, itemRecoverMap: player.backpack.recovering },
  userPropertyPush: firstStrength(player),
  gmOpen: isGm(player),
}));

// Informers run anew at each request; where two give the same field, the later one wins.
serve(Player_PlayerInfo_SubCMD, (player) => Object.assign({}, ...informers.map((fields) => fields(player))));

serve(Server_ServerTime_CMD, ({ clock }) => ({ value: BigInt(clock.date()) }));
