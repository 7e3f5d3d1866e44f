/** The server decides a fight when it begins, by power, and takes the key only for a win that is claimed. */
import { CopyTypeEnum as Copy } from "../../../../src/config/openEnums.ts";
import { EvalMathHelper } from "../../../../src/framework/text/EvalMathHelper.ts";
import {
  Copy_Info_SubCMD,
  Copy_Raid_SubCMD,
  Copy_TollgateBegin_SubCMD,
  Copy_TollgateReward_SubCMD,
} from "../../../../src/net/commands/copies.ts";
import {
  Deed,
  did,
  ErrorCode,
  grant,
  item,
  other,
  type Player,
  powerOf,
  Reason,
  refuse,
  rowOf,
  serve,
  take,
} from "../../../server/index.ts";
import { disband } from "./guard.ts";
import { openLevel, recordOf, requireOpen, setPassed, TOLLGATE_TYPES, type Tollgate } from "./progress.ts";

interface TrialRule {
  /** May refuse. */
  begin?(player: Player, trial: Tollgate): void;
  /** Runs before the claim is answered. */
  won?(player: Player, trial: Tollgate): void;
}

const trialRules: TrialRule[] = [];
export const onTrial = (rule: TrialRule): void => void trialRules.push(rule);

const isTrial = ({ type }: Tollgate): boolean => type === Copy.FACTION_TRANSFER;

/** The cave has caved in for all but those who were given a record of it. */
const typesOf = ({ copies }: Player): Copy[] =>
  copies.passed.has(Copy.MAGIC_NET) ? [...TOLLGATE_TYPES, Copy.MAGIC_NET] : TOLLGATE_TYPES;

function keysFor({ type }: Tollgate) {
  const key = rowOf("CopyType", type).item;
  return key ? [key] : [];
}

/** Takes the key, counts the run, and answers what it brings. */
function complete(player: Player, tollgate: Tollgate, progress: number) {
  const isFirst = tollgate.level > player.copies.levelIn(tollgate.type);
  take(player, keysFor(tollgate));
  if (isFirst) setPassed(player, tollgate.type, tollgate.level);
  did(player, Deed.COPY_TIMES, 1, tollgate.type);
  const PROGRESS = Math.min(1, Math.max(0, progress));
  return [...tollgate.rewards, ...(isFirst ? tollgate.firstRewards : [])].map(({ itemId, itemCountFormula }) =>
    item(itemId, Math.floor(EvalMathHelper.expressionCalc(itemCountFormula, { PROGRESS }))),
  );
}

/** Who asks for this is in no lobby: he has just started the client, or opens the list of the copies. */
serve(Copy_Info_SubCMD, (player) => {
  disband(player);
  return {
    elementMap: new Map(typesOf(player).map((type) => [type, recordOf(player, type)])),
    guardPartnerId: player.copies.guardPartnerId,
  };
});

serve(Copy_TollgateBegin_SubCMD, (player, { value: tollgateId }) => {
  const { copies, backpack } = player;
  const tollgate = rowOf("CopyTollgate", tollgateId);
  const { type, level, needFightPower } = tollgate;
  requireOpen(player, type);
  if (!typesOf(player).includes(type) || level > openLevel(player, type)) refuse(ErrorCode.locked);
  if (keysFor(tollgate).some(({ itemId, itemCount }) => backpack.count(itemId) < itemCount))
    refuse(ErrorCode.notEnough);
  if (isTrial(tollgate)) {
    if (level <= copies.levelIn(type)) refuse(ErrorCode.alreadyClaimed);
    for (const rule of trialRules) rule.begin?.(player, tollgate);
  }
  const mates = type === Copy.GUARD_PRINCESS ? copies.mates.map((id) => other(player, id)) : [];
  const wins = [player, ...mates].reduce((power, member) => power + powerOf(member), 0) >= needFightPower;
  // A trial is decided on the screen.
  copies.claimable = wins || isTrial(tollgate) ? tollgateId : 0;
  return { value: wins };
});

serve(Copy_TollgateReward_SubCMD, (player, { tollgateId, progress }) => {
  const tollgate = rowOf("CopyTollgate", tollgateId);
  if (player.copies.claimable !== tollgateId) refuse(ErrorCode.notClaimable);
  player.copies.claimable = 0;
  const rewards = complete(player, tollgate, progress);
  // Without a reason: the client shows the answer's items itself.
  grant(player, rewards);
  if (isTrial(tollgate)) for (const rule of trialRules) rule.won?.(player, tollgate);
  const itemMap = new Map(rewards.map(({ itemId, itemCount }) => [itemId, BigInt(itemCount)]));
  return { elementResult: recordOf(player, tollgate.type), itemMap };
});

serve(Copy_Raid_SubCMD, (player, { value: tollgateId }) => {
  const tollgate = rowOf("CopyTollgate", tollgateId);
  if (isTrial(tollgate) || tollgate.level > player.copies.levelIn(tollgate.type)) refuse(ErrorCode.locked);
  grant(player, complete(player, tollgate, 1), Reason.COPY_RAID);
  return { value: true };
});
