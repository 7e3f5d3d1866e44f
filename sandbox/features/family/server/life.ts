// A family's days: the hall, donations, the shop, and how it shows in the rest of the game.
import { ShopEnum } from "../../../../src/config/enums.ts";
import { ItemPreConditionEnum } from "../../../../src/config/openEnums.ts";
import { familyCommands as commands } from "../../../../src/net/commands/family.ts";
import {
  cardOf,
  Deed,
  did,
  ErrorCode,
  every,
  findRow,
  grant,
  type Player,
  powerOf,
  push,
  Reason,
  refuse,
  rowOf,
  serve,
  shows,
  take,
  townEvery,
} from "../../../server/index.ts";
import { chatFamilies } from "../../chat/channels.ts";
import { BOARD_LENGTH, boards } from "../../rank/boards.ts";
import { onSold, precondition } from "../../shop/server/sale.ts";
import { chiefOf, type Family, familyOf, listenersOf, membersOf, tellBrief } from "./families.ts";

export const EXP_PER_DONATION = 20;

/**
 * Tells those who stand in the hall. The place is read from the member entry, so it has to be
 * stored before the call.
 */
function tellPlace(player: Player, sub: 80 | 81): void {
  const family = familyOf(player);
  const { x, y } = family.members.get(player.id)!;
  for (const listener of listenersOf(player.town, family, player)) {
    if (listener.kin.isInHall) push(listener, commands[sub], { userId: BigInt(player.id), x, y });
  }
}

serve(commands[9], (player) => {
  // He appears at the last place he had; only a new membership puts him back at the gate.
  player.kin.isInHall = true;
  tellPlace(player, 80);
});
serve(commands[10], (player, { values: [x = 0, y = 0] }) => {
  Object.assign(player.kin.member ?? refuse(ErrorCode.familyNone), { x, y });
  tellPlace(player, 81);
  return { value: true };
});
// A lost connection doesn't lead out of the hall: the client has kept it open when it comes back.
serve(commands[11], ({ kin }) => {
  kin.isInHall = false;
  return { value: true };
});

/** What a member has done for his family, as the member list counts it. */
export function addActivity({ kin: { member } }: Player, points: number): void {
  if (!member) return;
  member.weekActive += points;
  member.allActive += points;
}

/** As far as the day's limit allows. */
function addFamilyExp(player: Player, exp: number): void {
  const family = familyOf(player);
  const row = () => rowOf("FamilyUpGrade", family.level);
  // With a limit of 100 and 90 gained today, a donation of 20 adds 10. The lower bound of 0 holds
  // when the day's gain is above the limit already.
  const gain = Math.max(0, Math.min(exp, row().expLimit - family.dailyExp));
  family.dailyExp += gain;
  family.exp += gain;
  // `row` is a function so that each turn reads the level just reached: with 70 points and 50
  // needed, the family goes up and keeps 20. At the highest level there is no next row, the loop
  // stops, and the surplus is cut off below.
  while (family.exp >= row().needExp && findRow("FamilyUpGrade", family.level + 1)) {
    family.exp -= row().needExp;
    family.level++;
  }
  family.exp = Math.min(family.exp, row().needExp);
  for (const listener of listenersOf(player.town, family)) {
    push(listener, commands[85], { familyLevel: family.level, exp: family.exp });
  }
}

serve(commands[23], (player) => {
  // The count is the row's key: the third donation of a day costs and pays what row 3 says, and
  // when there is no such row the day's donations are used up.
  const { itemData, reward } = findRow("FamilyContribute", ++player.kin.donations) ?? refuse(ErrorCode.usedUp);
  take(player, itemData, Reason.CONTRIBUTE_FAMILY);
  addFamilyExp(player, EXP_PER_DONATION);
  addActivity(player, EXP_PER_DONATION);
  grant(player, reward, Reason.CONTRIBUTE_FAMILY);
  did(player, Deed.FAMILY_CONTRIBUTE);
  did(player, Deed.FAMILY_CONTRIBUTE_TIME);
  return { contributeCount: player.kin.donations };
});

every("day", ({ kin }) => void Object.assign(kin, { donations: 0, helpsAsked: 0, helpsGiven: 0 }));
every("week", ({ kin: { member } }) => {
  if (member) member.weekActive = 0;
});
townEvery("day", ({ families }) => {
  for (const family of families.all) family.dailyExp = 0;
});

precondition(ItemPreConditionEnum.FAMILY_LEVEL, ({ kin }, level) => (kin.family?.level ?? 0) >= Number(level));
onSold((player, { goods }) => {
  // The result is dropped; the call is there for its check that the buyer has a family.
  if (goods.belongShopId === ShopEnum.SHOP_202) familyOf(player);
});

chatFamilies.idOf = ({ kin }) => kin.familyId;
shows({
  brief: ({ kin: { member } }) => (member ? { familyJobTitle: member.job } : {}),
  card: ({ kin: { family } }) => (family ? { familyId: BigInt(family.id), familyName: family.name } : {}),
});

/** Families go by the sum of their members' scores, and count where their chief lives. */
export function familyBoardOf({ town, kin }: Player, among: readonly Player[], scoreOf: (member: Player) => number) {
  const entryOf = (family: Family) => ({
    family,
    val: membersOf(town, family).reduce((sum, member) => sum + BigInt(scoreOf(member)), 0n),
  });
  // Since the filter looks for the chief in `among`, a family without one drops out, and the top
  // three below surely have theirs. The sums are subtracted as bigints and only the difference
  // becomes a number, which the sort needs.
  const best = town.families.all
    .filter((family) => among.includes(chiefOf(town, family)!))
    .map(entryOf)
    .sort((a, b) => Number(b.val - a.val))
    .slice(0, BOARD_LENGTH);
  // A family that isn't on the board is not found, and -1 plus 1 gives it rank 0. The viewer's own
  // family can be such a one.
  const tellRow = ({ family, val }: ReturnType<typeof entryOf>) => ({
    family: tellBrief(family),
    val,
    rank: best.findIndex((entry) => entry.family.id === family.id) + 1,
  });
  return {
    top3Player: best.slice(0, 3).map(({ family }) => cardOf(chiefOf(town, family)!)),
    rankingList: best.map(tellRow),
    self: kin.family && tellRow(entryOf(kin.family)),
  };
}
boards.family = (viewer, among) => familyBoardOf(viewer, among, powerOf);
