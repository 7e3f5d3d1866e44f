/*
 * Comparison functions for the member list, each falling through to its next criterion when the
 * one before gives 0.
 */
import type { FamilyMemberInfo as Member } from "../../../net/messages/family.ts";

export type MemberOrder = (a: Member, b: Member, ownId: bigint) => number;

const moreActive = (a: Member, b: Member): number => (b.weekActive ?? 0) - (a.weekActive ?? 0);
const onlineFirst = (a: Member, b: Member): number => Number(!b.offlineTime) - Number(!a.offlineTime);
/**
 * Subtracts as bigint and converts only the difference: offlineTime 500n against 200n gives -300,
 * so the later one stands first.
 */
const goneLater = (a: Member, b: Member): number => Number((b.offlineTime ?? 0n) - (a.offlineTime ?? 0n));

export const SortDefault: MemberOrder = (a, b, ownId) =>
  Number(b.userId === ownId) - Number(a.userId === ownId) || onlineFirst(a, b) || goneLater(a, b) || moreActive(a, b);

export const SortWeekActive: MemberOrder = (a, b, ownId) =>
  moreActive(a, b) || onlineFirst(a, b) || SortDefault(a, b, ownId);

export const SortJobTitle: MemberOrder = (a, b, ownId) =>
  (a.jobTitleId ?? 0) - (b.jobTitleId ?? 0) || onlineFirst(a, b) || SortDefault(a, b, ownId);
