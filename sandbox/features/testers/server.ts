/*
 * Carries out the GM commands. A handler gets the player and the numbers typed in, and returns
 * false if they don't fit or a sentence for the tester once it is done. Most take effect at once;
 * the change of tollgate and the veteran are noted on the player and carried out by the login
 * hook.
 */
import { Server_ServerTime_CMD } from "../../../src/net/commands/login.ts";
import { DAY, findRow, grant, onLogin, PlayerPart, playerPart, Reason, serveGm } from "../../server/index.ts";
import { makeVeteran } from "../../server/town/veteran.ts";
import { Gm } from "./rows.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly gmOrders: GmOrders;
  }
}

const MOST_DAYS = 366;
/** What opens or is used up at once does so piece by piece. */
const MOST_USED = 9999;

/** What waits for the next login, since no push could tell a running client of it. */
class GmOrders extends PlayerPart {
  /**
   * Zero means that no move is ordered.
   */
  tollgateId = 0;
  becomesVeteran = false;
}
playerPart("gmOrders", GmOrders);

/** "2 100 1 5000", if all are items. */
function itemsOf(numbers: readonly number[]): [itemId: number, count: number][] | undefined {
  // "2 100 1 5000" becomes [2, 100] and [1, 5000]. One bad pair rejects the whole list, as does a
  // number left over at the end, whose count is missing. An empty list gives undefined too.
  const items: [number, number][] = [];
  for (let at = 0; at < numbers.length; at += 2) {
    const [itemId = 0, count] = numbers.slice(at);
    const row = findRow("GeneralItem", itemId);
    if (!row || !count || (row.useLogic?.logic && count > MOST_USED)) return undefined;
    items.push([itemId, count]);
  }
  return items.length > 0 ? items : undefined;
}

serveGm(Gm.ITEM, (player, numbers) => {
  const items = itemsOf(numbers)?.map(([itemId, itemCount]) => ({ itemId, itemCount }));
  if (!items) return false;
  grant(player, items, Reason.GM);
  return "道具已发放";
});

serveGm(Gm.MISSION, ({ mainMission }, numbers) => {
  if (numbers.length > 0) return false;
  mainMission.finish();
  return `主线任务${mainMission.id}已完成`;
});

serveGm(Gm.TOLLGATE, ({ gmOrders }, [tollgateId = 0, ...more]) => {
  if (!findRow("Tollgate", tollgateId) || more.length > 0) return false;
  gmOrders.tollgateId = tollgateId;
  return `下次登录时移到关卡${tollgateId}`;
});

// The calendar makes up for the days at its next look.
serveGm(Gm.DAYS, ({ town }, [days, ...more]) => {
  if (!days || days > MOST_DAYS || more.length > 0) return false;
  // The clock belongs to the town, so the shift applies to everybody and adds up over several
  // orders. Connected clients are told the new time right away.
  town.clock.shift += days * DAY;
  for (const { client } of town.connected) client?.push(Server_ServerTime_CMD, { value: BigInt(town.clock.date()) });
  return `日期已推进${days}天`;
});

serveGm(Gm.MAIL, ({ mails }, numbers) => {
  const items = itemsOf(numbers);
  // A letter counts its gifts in 32 bits.
  if (!items || items.some(([, count]) => count >= 2 ** 31)) return false;
  // The map holds one count for an item, so of a repeated id the last count stays.
  mails.send({ title: "测试员的包裹", content: "这次蜗牛跑得很快。", propParams: new Map(items) });
  return "邮件已寄出";
});

serveGm(Gm.VETERAN, ({ gmOrders }, numbers) => {
  if (numbers.length > 0) return false;
  gmOrders.becomesVeteran = true;
  return "下次登录时成为老玩家";
});

onLogin((player) => {
  const { gmOrders } = player;
  // The veteran comes first, so that a tollgate ordered as well is set on top of it. Both orders
  // are then cleared, or they would be repeated at the next login.
  if (gmOrders.becomesVeteran) makeVeteran(player);
  if (gmOrders.tollgateId) player.idle.standAt(gmOrders.tollgateId);
  gmOrders.becomesVeteran = false;
  gmOrders.tollgateId = 0;
});
