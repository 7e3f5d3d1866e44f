/** Who serves whom, and the fights that change it. */
import { ChatSupportType } from "../../../../../src/config/openEnums.ts";
import {
  deadline,
  findRow,
  globalParam,
  HOUR,
  type Player,
  playerOf,
  rowsOf,
  SharedPart,
  sharedPart,
} from "../../../../server/index.ts";
import { withdrawLinks } from "../../../chat/links.ts";
import { RetainerError } from "../../rows/retainers.ts";
import "./Retinue.ts";

declare module "../../../../server/town/Town.ts" {
  interface Town {
    readonly bonds: Bonds;
  }
}

/**
 * Keyed by the retainer, so nobody can serve two masters. The map's insertion order is the order
 * of capture, which retainersOf turns round; bind deletes the old entry first, so that a retainer
 * who changes hands counts as the newest.
 */
class Bonds extends SharedPart {
  /** By the retainer's id. */
  readonly byId = new Map<number, { readonly masterId: number; readonly since: number; remark: string }>();
}
sharedPart("bonds", Bonds);

export const bondOf = ({ town, id }: Player) => town.bonds.byId.get(id);
export const tollgatesPassed = ({ idle }: Player): number => findRow("Tollgate", idle.passedId)?.rankCount ?? 0;

/**
 * Undefined for somebody who serves nobody.
 */
export function masterOf(player: Player): Player | undefined {
  const bond = bondOf(player);
  return bond && playerOf(player, bond.masterId);
}

/** The newest first. */
export const retainersOf = (master: Player): Player[] =>
  [...master.town.bonds.byId]
    .filter(([, { masterId }]) => masterId === master.id)
    .reverse()
    .map(([id]) => playerOf(master, id));

/** Why that capture may not be; 0 when nothing speaks against it. */
export function objection(hunter: Player, target: Player): number {
  // A target who serves somebody else may still be captured; only the hunter himself, his own
  // master and his own retainers are barred. The protection is counted from the last release: with
  // an interval of 2, a target freed at noon can be taken from two o'clock on.
  const { homeSlaveCount, homeSlaveArrestInterval } = globalParam();
  if (target === hunter || masterOf(hunter) === target || masterOf(target) === hunter)
    return RetainerError.retainerBarred;
  if (retainersOf(hunter).length >= homeSlaveCount) return RetainerError.retainersFull;
  const isProtected = hunter.clock.date() < target.retinue.releaseTime + homeSlaveArrestInterval * HOUR;
  return isProtected ? RetainerError.retainerProtected : 0;
}

/**
 * Called after the bonds have changed, as it counts the present retainers. Their passed tollgates
 * are summed, and the row whose interval holds the sum, ends included, gives the rate: 40 and 25
 * look for the row around 65. With no retainers, or no such row, the rate is 0.
 */
function setWages(master: Player): void {
  const retainers = retainersOf(master);
  const passed = retainers.reduce((sum, retainer) => sum + tollgatesPassed(retainer), 0);
  const rate = rowsOf("HomeSlaveRate").find(({ interval }) => interval.low <= passed && passed <= interval.high);
  // Pays the time so far at the old rate, so it must stay above the next line.
  master.retinue.settle();
  master.retinue.rateId = retainers.length > 0 ? (rate?.id ?? 0) : 0;
}

const served = deadline("retainer's service", (retainer) => release(retainer));

/**
 * The master is looked up before the bond is deleted, because he cannot be found afterwards, and
 * his wages are set after it, so that the lost retainer no longer counts. The return value tells
 * release whether there was a bond at all.
 */
function unbind(retainer: Player): boolean {
  const master = masterOf(retainer);
  if (!master) return false;
  retainer.town.bonds.byId.delete(retainer.id);
  served.clear(retainer);
  setWages(master);
  withdrawLinks(retainer.town, ({ senderId, type }) => senderId === retainer.id && type === ChatSupportType.HOME_SLAVE);
  return true;
}

/** However a retainer goes free, he is protected for a while. */
export function release(retainer: Player): void {
  if (unbind(retainer)) retainer.retinue.releaseTime = retainer.clock.date();
}

/**
 * The former master loses the retainer through unbind and not release, so changing hands gives no
 * protection. The deadline is counted from since, so a bond dated back ends earlier.
 */
export function bind(master: Player, retainer: Player, since = master.clock.date()): void {
  unbind(retainer);
  master.town.bonds.byId.set(retainer.id, { masterId: master.id, since, remark: "" });
  served.set(retainer, since + globalParam().homeSlaveAutoRelease * HOUR);
  setWages(master);
}

/**
 * Both sides get the fight in their records, with opposite results. Only a beaten defender
 * remembers the attacker as an enemy.
 */
function noteFight(attacker: Player, defender: Player, win: boolean): void {
  attacker.retinue.note(defender, win);
  defender.retinue.note(attacker, !win);
  if (win) defender.retinue.resent(attacker);
}

/** Who serves somebody is taken from his employer. */
export function settleArrest(hunter: Player, target: Player, win: boolean): void {
  // Must come before bind, after which the target's master would be the hunter himself. The fight
  // was against the employer, if there is one, so he gets the record.
  noteFight(hunter, masterOf(target) ?? target, win);
  if (win) bind(hunter, target);
}

/** The fighter is the retainer himself, or who helps him. */
export function settleRebellion(fighter: Player, retainer: Player, win: boolean): void {
  const master = masterOf(retainer);
  // Without a master there is nobody to rebel against, and nothing is noted.
  if (!master) return;
  noteFight(fighter, master, win);
  if (win) release(retainer);
}
