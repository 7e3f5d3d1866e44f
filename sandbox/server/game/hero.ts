/*
 * Gives each player a backpack and a hero, and answers the commands for the player information and
 * the server's time. The hero's properties come from the formulas of its class at the role's
 * level, and the fight power is a weighted sum of them. Both are worked out anew for each answer,
 * so a change of level or class needs no update here.
 */
import { BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { EvalMathHelper } from "../../../src/framework/text/EvalMathHelper.ts";
import { Server_ServerTime_CMD } from "../../../src/net/commands/login.ts";
import { Player_PlayerInfo_SubCMD } from "../../../src/net/commands/player.ts";
import { world } from "../../tables/index.ts";
import { HeroClass } from "../../tables/world/battle/ids.ts";
import { introduce, type Player, PlayerPart, playerPart } from "./Player.ts";
import { inform, informers, serve } from "./serve.ts";

/**
 * This adds types alone. The parts are registered by playerPart() below, and the names there must
 * match these.
 */
declare module "./Player.ts" {
  interface Player {
    readonly backpack: Backpack;
    readonly hero: Hero;
  }
}

class Backpack extends PlayerPart {
  readonly items: Map<number, bigint>;

  constructor(player: Player) {
    super(player);
    // Only the first row counts; without one the backpack starts empty. An item listed twice keeps
    // its last count, not the sum.
    const [settings] = world.of("GlobalParam");
    this.items = new Map(
      (settings?.playerCreateInitItem ?? []).map(({ itemId = 0, itemCount = 0 }) => [itemId, BigInt(itemCount)]),
    );
  }
}
playerPart("backpack", Backpack);

class Hero extends PlayerPart {
  classId: number = HeroClass.EXPLORER;
}
playerPart("hero", Hero);

/** What the client fights with and shows: the values after everything that adds to them. */
const finals: readonly (readonly [Property, Property])[] = [
  [Property.HP, Property.LAST_HP],
  [Property.ATK, Property.LAST_ATK],
  [Property.DEF, Property.LAST_DEF],
  [Property.SPEED, Property.LAST_SPEED],
  [Property.MOVE, Property.LAST_MOVE],
];

/** What the hero has without any equipment: its class at its level. */
function propertiesOf({ role, hero }: Player): Map<Property, number> {
  // A class that the table lacks has no formulas, so every final value becomes 0.
  const heroClass = world.of("Faction").find(({ id }) => id === hero.classId);
  // Rounded down, 7.5 to 7, since BigInt() throws on a fraction when the answer is made.
  const values = new Map(
    (heroClass?.propertyFormula ?? []).map(({ type = 0, formula = "" }): [Property, number] => [
      type,
      Math.floor(EvalMathHelper.expressionCalc(formula, { LV: role.level })),
    ]),
  );
  for (const [base, final] of finals) values.set(final, values.get(base) ?? 0);
  return values;
}

function powerOf(properties: ReadonlyMap<Property, number>): number {
  const weights = world.of("BattlePower");
  // Rounds the sum, not its parts: 10 * 0.5 + 3 * 0.25 = 5.75 gives 5. A property that the hero
  // lacks adds nothing.
  return Math.floor(weights.reduce((sum, { id, dataValue = 0 }) => sum + (properties.get(id) ?? 0) * dataValue, 0));
}

inform((player) => {
  const { role, backpack, hero } = player;
  const properties = propertiesOf(player);
  return {
    ...introduce(role),
    backpackInfo: { itemMap: backpack.items },
    userPropertyPush: {
      fightPower: BigInt(powerOf(properties)),
      basicProperty: new Map([...properties].map(([property, value]) => [property, BigInt(value)])),
    },
    factionInfo: { factionId: hero.classId },
    gmOpen: true,
  };
});

// Reads the list at each request, so features that register later are included. If two give the
// same field, the later one wins.
serve(Player_PlayerInfo_SubCMD, (player) => Object.assign({}, ...informers.map((fields) => fields(player))));

serve(Server_ServerTime_CMD, ({ clock }) => ({ value: BigInt(clock.date()) }));
