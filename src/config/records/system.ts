/*
 * Declares the rows for features and their opening conditions, views, guides, activities, ads,
 * mails and ranks. Names and descriptions are mostly keys into Language, resolved to a _ref beside
 * the key. Links made with keyOf get no such field: their readers must look the row up in the
 * named table.
 */
import { record } from "../record.ts";
import { bool, int, keyOf, list, long, optional, ref, string } from "../schema.ts";
import { ItemData, Position } from "./beans.ts";

export class OpenCondiData extends record({ type: int, param: string }) {}

export class FunctionOpen extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  sort: int,
  openConditions: list(OpenCondiData),
  forceBan: bool,
  arraignedBan: bool,
  platformBan: list(int),
}) {}

/**
 * functionOpenId is a plain int here, so unlike the field of that name in ObtainSource it names no
 * table to the export.
 */
export class ViewConfig extends record({
  id: int,
  jumpToName: string,
  widgetName: string,
  guidePos: optional(Position),
  delayShow: int,
  functionOpenId: int,
}) {}

/**
 * The two links differ: viewConfigId_ref holds the view after resolving, while functionOpenId
 * stays a number to look up in FunctionOpen.
 */
export class ObtainSource extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  recommend: bool,
  viewConfigId: ref("ViewConfig"),
  functionOpenId: keyOf("FunctionOpen"),
}) {}

/**
 * Guides chain through nextId within this table, and dialogId leads to a Dialogue, whose guideId
 * can lead back here. A walk along these keys has to bring its own end condition.
 */
export class Guide extends record({
  id: int,
  nextId: keyOf("Guide"),
  forceGuide: bool,
  dialogId: keyOf("Dialogue"),
  descId: ref("Language"),
  guideMask: bool,
  delayShow: int,
  viewConfigId: ref("ViewConfig"),
}) {}

/**
 * fly is a ViewConfig key despite its bare name, so the view is found in fly_ref; guideId has no
 * such field.
 */
export class Prediction extends record({
  id: int,
  name: ref("Language"),
  cond: int,
  condParam: string,
  reward: ItemData,
  icon: string,
  iconPush: bool,
  description: ref("Language"),
  disable: bool,
  sort: int,
  fly: ref("ViewConfig"),
  guideId: keyOf("Guide"),
}) {}

export class DailyActivity extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  readyTime: list(string),
  readyDuration: int,
  startDuration: int,
  functionOpen: keyOf("FunctionOpen"),
}) {}

export class Grade extends record({ id: int, needExp: long }) {}

export class AdProfit extends record({
  id: int,
  adRes: string,
  btnName: ref("Language"),
  descId: ref("Language"),
  dailyLimit: int,
  useInterval: int,
  profitCount: int,
  closed: bool,
  consume: list(ItemData),
  reward: list(ItemData),
}) {}

export class MailConfig extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  showType: int,
  showParams: string,
}) {}

export class SubscribeConfig extends record({ id: int, templateId: string }) {}

export class GMCommand extends record({ id: int, desc: string, param: string }) {}

/**
 * The id is the only field, so a row tells no more than that its key exists.
 */
export class CrossServerActivate extends record({ id: int }) {}

export class OperateActivity extends record({ id: int, name: ref("Language") }) {}

export class RankConfig extends record({
  id: int,
  name: ref("Language"),
  groupType: int,
  dataType: int,
  showSize: int,
  period: int,
}) {}
