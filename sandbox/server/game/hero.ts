import { BattlePropertyType, GeneralItemId } from "../../../src/config/enums.ts";
import { Server_ServerTime_CMD } from "../../../src/net/commands/login.ts";
import { Player_PlayerInfo_SubCMD } from "../../../src/net/commands/player.ts";
import "../../tables/index.ts";
import { world } from "../../tables/rows.ts";
import { type Player, PlayerPart, playerPart } from "./Player.ts";
import { type Amount, inform, informers, serve } from "./serve.ts";

declare module "./Player.ts" {
  interface Player {
    readonly backpack: Backpack;
  }
}

/** What a new role owns while the tables don't say it. */
const startItems: readonly Amount[] = [
  { itemId: GeneralItemId.DIAMOND, itemCount: 500 },
  { itemId: GeneralItemId.COIN, itemCount: 10_000 },
  { itemId: GeneralItemId.RADISH, itemCount: 100 },
];

class Backpack extends PlayerPart {
  readonly items: Map<number, bigint>;

  constructor(player: Player) {
    super(player);
    const [settings] = world.of("GlobalParam") as readonly { playerCreateInitItem?: readonly Amount[] }[];
    const items = settings?.playerCreateInitItem ?? startItems;
    this.items = new Map(items.map(({ itemId, itemCount }) => [itemId, BigInt(itemCount)]));
  }
}
playerPart("backpack", Backpack);

/** What the hero has without any equipment, at level 1; it grows with the level. */
const properties = [
  [BattlePropertyType.HP, 500],
  [BattlePropertyType.ATK, 50],
  [BattlePropertyType.DEF, 10],
  [BattlePropertyType.SPEED, 5],
] as const;

inform(({ role, backpack }) => ({
  id: BigInt(role.id),
  userName: role.name,
  serverId: role.serverId,
  accountId: role.accountId,
  playerLevel: role.level,
  gender: role.gender,
  createTime: BigInt(role.createTime),
  backpackInfo: { itemMap: backpack.items },
  userPropertyPush: {
    fightPower: BigInt(100 * role.level),
    basicProperty: new Map(properties.map(([property, value]) => [property, BigInt(value * role.level)])),
  },
  gmOpen: true,
}));

serve(Player_PlayerInfo_SubCMD, (player) => Object.assign({}, ...informers.map((fields) => fields(player))));

serve(Server_ServerTime_CMD, ({ clock }) => ({ value: BigInt(clock.date()) }));
