/*
 * Works out what a player may do with a stage of a copy, as plain functions over config rows, the
 * player's progress and the items he can pay. The central one, statusOf, compares a row with the
 * player's furthest stage and then lets hasKey decide between the normal status and the ad one.
 * The other helpers answer smaller questions about keys and reward formulas. Nothing here keeps
 * state, so a result is only good until the progress or the bag changes.
 */
import type { ItemDataFormula } from "../../../config/records/beans.ts";
import type { CopyTollgate, CopyType } from "../../../config/records/copies.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { privilege } from "../../../game/common/privileges.ts";
import { DataCache, type ItemAmount, PlayerHelper } from "../../../game/kit.ts";
import type { CopyElementResult } from "../../../net/messages/copies.ts";

export enum CopyReadEnterStatus {
  LOCK,
  CHALLENGE,
  SWEEP,
  PASSED,
  AD,
}

/**
 * A type without an item needs no key, so it counts as payable.
 */
export const hasKey = ({ item }: CopyType): boolean => !item || PlayerHelper.canPay(item);

/**
 * Each privilege kind adds its value to the base limit: a limit of 3 with kinds worth 1 and 2
 * gives 6.
 */
export const keyCap = (type: CopyType): number =>
  type.privilege.reduce((cap, kind) => cap + privilege(kind), type.recoverLimit);

export const growsWithProgress = ({ itemCountFormula }: ItemDataFormula): boolean =>
  itemCountFormula.includes("PROGRESS");

/** What a reward is at the least. */
export const leastOf = ({ itemId, itemCountFormula }: ItemDataFormula): ItemAmount => ({
  itemId,
  itemCount: EvalMathHelper.expressionCalc(itemCountFormula, { PROGRESS: 0 }),
});

/** The highest passed tollgate can be swept, and the one after it fought, if that is open. Both take a key. */
export function statusOf(
  row: CopyTollgate,
  type: CopyType,
  progress: CopyElementResult | undefined,
): CopyReadEnterStatus {
  const { TbCopyTollgate } = DataCache.tables;
  const current = TbCopyTollgate.get(progress?.maxTollgateId ?? 0);
  // A furthest stage without a row leaves nothing to compare with, so the row stays locked.
  if (!current) return CopyReadEnterStatus.LOCK;
  // A missing key turns only CHALLENGE and SWEEP into AD; LOCK and PASSED don't depend on it.
  const withKey = (status: CopyReadEnterStatus) => (hasKey(type) ? status : CopyReadEnterStatus.AD);
  if (!progress?.tollgatePassed && row.id === current.id) return withKey(CopyReadEnterStatus.CHALLENGE);
  // An unpassed furthest stage means the last passed one is its predecessor. If the furthest is
  // level 5 and unpassed, with level 4 before it, row 5 is CHALLENGE, 4 is SWEEP, 3 is PASSED and
  // 6 is LOCK. Once 5 is passed, 5 itself is SWEEP and 6 stays LOCK until the progress moves on.
  const passed = progress?.tollgatePassed ? current : TbCopyTollgate.get(current.fromId);
  if (!passed || row.level > passed.level) return CopyReadEnterStatus.LOCK;
  return row.level < passed.level ? CopyReadEnterStatus.PASSED : withKey(CopyReadEnterStatus.SWEEP);
}
