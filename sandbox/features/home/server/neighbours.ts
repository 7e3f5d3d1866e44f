// Other players' farms, and what the townsfolk do on theirs and on the player's.

import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { ChatChannel, ChatSupportKey, ChatSupportType } from "../../../../src/config/openEnums.ts";
import * as commands from "../../../../src/net/commands/home.ts";
import type { HomeFarmPlayersDto } from "../../../../src/net/messages/homeFarm.ts";
import {
  briefOf,
  briefStateOf,
  ErrorCode,
  globalParam,
  grant,
  HOUR,
  item,
  MINUTE,
  type Player,
  playerOf,
  powerOf,
  refuse,
  routine,
  rowOf,
  SECOND,
  serve,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { onLink, postLink } from "../../chat/links.ts";
import { CROPS, FARM_BUFF, Line } from "../rows/farm.ts";
import { backdate } from "./backdate.ts";
import { startUpgrade } from "./buildings.ts";
import "./crops.ts";
import { isDue, ripeAt } from "./Farm.ts";
import { beginTheft, checkThefts, driveOff, isUntouched } from "./thefts.ts";

/**
 * How many farms one draw asks for.
 */
const OTHERS = 5;
/** How long a townsman leaves a ripe crop standing. */
const NEGLECT = 2 * HOUR;
/** How long they leave a farm alone from which one of them was driven off. */
const RESPECT = 10 * MINUTE;

/**
 * Townsfolk of the same server, without the player himself. It may be empty, which `drawOthers`
 * provides for.
 */
const neighboursOf = (player: Player): Player[] =>
  player.town.folk.filter((other) => other !== player && other.role.serverId === player.role.serverId);

/** A townsman's farming is made up for when somebody looks. */
function tended(player: Player): Player {
  const { farm, dice } = player;
  // Done for every owner, while the sowing below is for townsfolk only: a real player's lands are
  // never sown for him.
  checkThefts(player);
  if (!player.isTownsman) return player;
  for (let landId = 1; landId <= farm.landCount; landId++) {
    const crop = farm.crops.get(landId);
    // A crop stays while a theft is on it, or until it has been ripe for two hours. Bare land and
    // neglected crops fall through and are sown anew.
    if (crop && (crop.theft || !isDue(player, ripeAt(crop) + NEGLECT))) continue;
    // The draw is used directly as a row id, so crop ids must run from 1 to the number of crops
    // without a gap.
    const { id, groupTime } = rowOf("HomeFarmCrop", dice.int(1, CROPS.length));
    // The factor lets the time reach beyond the whole growing time. A throw of 0.5 with a
    // `groupTime` of 60 gives 42 minutes.
    farm.sow(landId, id, dice.next() * 1.4 * groupTime * MINUTE);
  }
  return player;
}

/**
 * Says nothing of ripeness: `tellFarms` wants the time of crops still growing as well, and `rob`
 * checks for itself whether one is due.
 */
const lootOn = ({ farm }: Player) =>
  [...farm.crops].filter(([landId, crop]) => landId <= farm.landCount && isUntouched(crop));

function tellFarms(viewer: Player, ids: Iterable<number>): HomeFarmPlayersDto {
  const players = [...ids].map((id) => {
    // Tended before the loot is looked up, so that the times belong to the crops as newly sown.
    const owner = tended(playerOf(viewer, id));
    // The earliest ripening is told, or 0 when there is nothing to take. The test for an empty
    // list is needed because `Math.min()` would give Infinity, which `BigInt` throws on.
    const times = lootOn(owner).map(([, crop]) => ripeAt(crop));
    return {
      briefStatePlayerResult: briefStateOf(owner),
      vegetealMatureTime: BigInt(times.length > 0 ? Math.min(...times) : 0),
    };
  });
  return { players };
}

function drawOthers(player: Player): void {
  const near = neighboursOf(player);
  // Only ids are kept, so each look at the list tells the farms as they are by then.
  player.farm.others = player.dice.some(near.length > 0 ? near : player.town.folk, OTHERS).map(({ id }) => id);
}

serve(commands.Home_Farm_VegetealInfo_SubCMD, (player) => {
  const { farm } = player;
  // The first draw leaves `refreshTime` alone, so it does not start the wait for a refresh.
  if (farm.others.length === 0) drawOthers(player);
  return {
    refreshPlayers: tellFarms(player, farm.others),
    emeryPlayers: tellFarms(player, farm.enemies),
    refreshTime: BigInt(farm.refreshTime),
  };
});

serve(commands.Home_Farm_RefreshPlayers_SubCMD, (player) => {
  if (!isDue(player, player.farm.refreshTime + globalParam().homeFarmRefreshInterval * SECOND))
    refuse(ErrorCode.coolingDown);
  // Set only after the check, so asking too early does not prolong the wait.
  player.farm.refreshTime = player.clock.date();
  drawOthers(player);
  return tellFarms(player, player.farm.others);
});

serve(commands.Home_Farm_FriendInfo_SubCMD, (player) => tellFarms(player, player.friends.ids()));
serve(commands.Home_Farm_GetFarmInfo_SubCMD, (player, { value }) => tended(playerOf(player, value)).farm.tell());

serve(commands.Home_Farm_LogInfo_SubCMD, (player) => {
  // The set names each player once, however many lines he has. Lines about nobody, such as that of
  // a grown farm, carry an empty id, which is dropped before the lookup.
  const ids = new Set(player.farm.log.map(({ targetPlayerId }) => targetPlayerId));
  return {
    logItems: player.farm.log,
    targetPlayers: [...ids].filter(Boolean).map((id) => briefOf(playerOf(player, id))),
  };
});

/** Answers the land, if there was something to take. */
function rob(thief: Player, owner: Player): number | undefined {
  // The first ripe crop in the map's order. With none, the empty array leaves `landId` undefined.
  const [landId] = lootOn(owner).find(([, crop]) => isDue(owner, ripeAt(crop))) ?? [];
  // A thief is on one theft at a time, and a farm suffers one at a time. Whoever calls
  // `beginTheft` directly has to see to this himself.
  if (!landId || thief.farm.thefts.length > 0 || [...owner.farm.crops.values()].some(({ theft }) => theft))
    return undefined;
  beginTheft(thief, owner, landId);
  return landId;
}

routine("farm theft", 3 * MINUTE, (townsman) => {
  // The turn ends with the first theft that succeeds, so a townsman robs at most one of the
  // connected players each time.
  for (const player of townsman.town.connected)
    if (isDue(player, player.farm.defendedTime + RESPECT) && rob(townsman, player)) return;
});

routine("farm help", 8 * MINUTE, (townsman) => {
  // Here the townsman is the victim: a neighbour robs him, and he calls for help in the world
  // channel. His farm is tended first so that there may be something ripe on it.
  const landId = rob(townsman.dice.pick(neighboursOf(townsman)), tended(townsman));
  if (landId)
    postLink(
      townsman,
      ChatChannel.WORLD,
      ChatSupportType.HOME_FARM,
      new Map([[ChatSupportKey.FARM_LAND, `${landId}`]]),
    );
});

// The strongest friend comes, or for who has none, a neighbour. He only helps against somebody weaker.
onLink((sender, { type, params }) => {
  // A link without a land gives NaN, which finds no crop and so ends at the check for a thief
  // below.
  const landId = Number(params.get(ChatSupportKey.FARM_LAND));
  const thiefId = sender.farm.crops.get(landId)?.theft?.thiefId;
  // Only a real player's call about a theft still going on is answered.
  if (type !== ChatSupportType.HOME_FARM || sender.isTownsman || !thiefId) return;
  const folk = sender.town.folk.filter(({ id }) => id !== thiefId);
  const friends = folk.filter(({ id }) => sender.friends.has(id));
  // The strongest is chosen by level, but the next line compares power. If he is not stronger than
  // the thief, nobody else is tried.
  const helper = friends.toSorted((a, b) => b.role.level - a.role.level)[0] ?? sender.dice.pick(folk);
  if (powerOf(helper) <= powerOf(playerOf(sender, thiefId))) return;
  // The theft may end within the eight seconds, or another thief may have come to the same land,
  // so it is checked again before anyone is driven off.
  helper.later(
    8 * SECOND,
    () => sender.farm.crops.get(landId)?.theft?.thiefId === thiefId && driveOff(helper, sender, landId),
  );
});

townsmanShare("farm", ({ farm, role, dice }) => {
  // Level 33 makes 33 / 8 = 4.125, so 5, and from level 73 on it is 10. The buildings are drawn up
  // to this level, so it is set first.
  farm.level = Math.min(10, Math.ceil(role.level / 8));
  for (const id of [1, 2, 3]) farm.buildings.set(id, dice.int(0, farm.level));
  farm.checkLands();
});

veteranShare(
  "farm",
  (player) => {
    const { farm } = player;
    farm.level = 6;
    farm.checkLands();
    farm.buildings.set(1, 2).set(2, 3).set(3, 1);
    farm.sow(1, 5, 2 * HOUR);
    farm.sow(2, 4, 15 * MINUTE);
    farm.sow(3, 2, HOUR);
    farm.sow(4, 3, HOUR).reaped = true;
    startUpgrade(player, 2);
    const stock = [
      item(Id.MID_SEED, 4),
      item(Id.HIGH_SEED, 2),
      item(Id.HIGH_FERTILIZER, 3),
      item(Id.FARM_BUILD_POINT, 40),
      item(Id.FARM_EXP, 1060),
    ];
    grant(player, [...stock, item(FARM_BUFF)]);
    // The third theft rule of `rob` is not asked below, so those already stealing are left out
    // here. Fewer than three matches leave some of the names undefined.
    const [thief, robber, friend] = neighboursOf(player).filter(
      (other) => other.role.level >= 20 && other.farm.thefts.length === 0,
    );
    farm.note(Line.grew, undefined, { NUMBER: [farm.level] });
    // With too few neighbours the farm still stands, only without the lines about others, the
    // enemy and the theft.
    if (!thief || !robber || !friend) return;
    farm.note(Line.droveOff, thief);
    farm.note(Line.stole, robber, { NUMBER: [6], LANGUAGE_ID: [rowOf("HomeFarmCrop", 2).nameId] });
    farm.note(Line.defended, friend);
    farm.note(Line.fertilized, friend, { LANGUAGE_ID: [rowOf("HomeFarmCrop", 4).nameId] });
    farm.note(Line.robbed, robber, { NUMBER: [4], LANGUAGE_ID: [rowOf("HomeFarmCrop", 3).nameId] });
    // Comes after the last note, since it works on the lines already in the log.
    backdate(farm.log, 5 * HOUR);
    farm.enemies = [robber.id];
    beginTheft(thief, player, 1);
  },
  { late: true },
);
