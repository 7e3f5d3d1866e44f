/*
 * Describes red packets, invitation and platform rewards, and share cards, with their texts taken
 * from Language by reference.
 */
import { record } from "../record.ts";
import { bool, int, list, ref, string } from "../schema.ts";
import { ItemData } from "./beans.ts";

/**
 * Using and receiving have separate periods, and minCount and maxCount are independent ints whose
 * order this schema does not enforce.
 */
export class RedPacketConfig extends record({
  id: int,
  type: int,
  name: ref("Language"),
  triggerDesc: ref("Language"),
  useNote: ref("Language"),
  amount: int,
  usePeriod: int,
  receivePeriod: int,
  minCount: int,
  maxCount: int,
}) {}

export class InviteFriendReward extends record({
  id: int,
  descId: ref("Language"),
  needCount: int,
  rewards: list(ItemData),
}) {}

export class GameIndustryReward extends record({
  id: int,
  descId: ref("Language"),
  needCount: int,
  type: int,
  rewards: list(ItemData),
  daily: bool,
}) {}

export class Share extends record({
  id: int,
  nameId: ref("Language"),
  imageUrl: string,
  imageUrlId: string,
  path: string,
  specify: bool,
}) {}
