import { type Models, modelClasses, models } from "../framework/models/ModelManager.ts";
import type { ModelName } from "../framework/models/modelNames.ts";
import type { PlayerInfoResult } from "../net/messages/login.ts";

type Field = keyof PlayerInfoResult;

/** Members of a model that take such values. */
type Takes<M extends keyof Models, Values extends unknown[]> = {
  [K in keyof Models[M]]: Models[M][K] extends (...values: Values) => unknown ? K : never;
}[keyof Models[M]] &
  string;

/** One call of a model. A test that hasn't loaded the model goes without it. */
export interface ModelCall {
  readonly model: ModelName;
  readonly member: string;
  /** The member is set, not called. */
  readonly isProperty?: true;
}

export interface Receiver extends ModelCall {
  /** None: the whole answer. */
  readonly field?: Field;
  /** What the model catches up by doesn't tell it. */
  readonly always?: true;
}

export interface Asking extends ModelCall {
  readonly values: readonly unknown[];
}

const give = <M extends keyof Models, F extends Field>(
  field: F,
  model: M,
  member: Takes<M, [PlayerInfoResult[F]]>,
): Receiver => ({ field, model, member });

const giveAll = <M extends keyof Models>(model: M, member: Takes<M, [PlayerInfoResult]>): Receiver => ({
  model,
  member,
});

/** The member is a property. */
const set = <M extends keyof Models>(field: Field, model: M, member: keyof Models[M] & string): Receiver => ({
  field,
  model,
  member,
  isProperty: true,
});

const ask = <M extends keyof Models, Values extends unknown[]>(
  model: M,
  member: Takes<M, Values>,
  ...values: Values
): Asking => ({ model, member, values });

/** Who gets which part of the player information, in this order: models rely on those before them. */
export const receivers: readonly Receiver[] = [
  giveAll("LoginModel", "onPlayerInfoRet"),
  give("playerSettingsInfo", "BaseInfoPanelModel", "onPlayerInfoRet"),
  give("equipBoxResult", "EquipmentModel", "onEquipBoxRet"),
  give("boxInfoDto", "EquipmentModel", "setBoxAppearanceInfo"),
  give("mainMissionInfo", "MissionModel", "onMainMissionInfoRet"),
  give("hookInfoResult", "HookModel", "onHookInfoRet"),
  give("factionInfo", "FactionModel", "onFactionInfo"),
  give("halidomInfoResult", "HalidomModel", "onHalidomInfoRet"),
  give("artifactInfoResult", "ArtifactModel", "onInfoRet"),
  give("backInfoDto", "WingModel", "onBackInfoRet"),
  give("appearance", "AppearanceModel", "onInfoRet"),
  give("soulInfoResult", "SoulModel", "onSoulInfoRet"),
  give("adProfitInfoDto", "AdModel", "onAdInfoRet"),
  give("sevenDayDto", "SevenDayLoginModel", "onSevenDayRet"),
  give("payMoneySum", "ChickPrivilegeModel", "setPayMoneySum"),
  give("privilegeCardInfoDto", "ChickPrivilegeModel", "setPrivilegeCardInfo"),
  give("privilegeCardInfoDto", "PrivilegeCardModel", "onPrivilegeCardInfoRet"),
  give("luckyTurnDto", "LuckyTurnModel", "onTurnDataInfoRet"),
  give("partnerInfoResult", "PartnerModel", "partnerInfoRet"),
  give("skillInfo", "SkillModel", "skillInfoRet"),
  give("mountInfo", "MountModel", "infoRet"),
  give("magicNet", "MagicNetModel", "infoRet"),
  set("handbookInfoResult", "HandbookModel", "handbookInfoResult"),
  { ...give("payMoneySum", "ShopModel", "setPayMoneySum"), always: true },
  give("loginTimeSum", "LoginModel", "setLoginTimeSum"),
  give("chatRechargeLimit", "ChatModel", "setChatRechargeLimit"),
  give("receivePromptGift", "CreateRoleGiftModel", "setReceivePromptGift"),
  give("maxDirectPurchasingId", "OneRMBChargeModel", "setMaxDirectPurchasingId"),
];

/** What features ask for at the start of the game, since the player information doesn't carry it. */
export const firstRequests: readonly Asking[] = [
  ask("BaseInfoPanelModel", "askForCounts"),
  ask("InstituteModel", "infoReq"),
  ask("MiningModel", "infoReq"),
  ask("HomeAltarModel", "homeAltarInfoReq"),
  ask("HomeFarmModel", "homeFarmInfoReq"),
  ask("HomeSlaveModel", "rewardLabelReq"),
  ask("HomeParkModel", "homeParkInfoReq"),
  ask("MailModel", "mailListReq"),
  ask("FriendModel", "onInfoReq"),
  ask("FamilyModel", "C2SFamilyPersonInfo", null, true),
];

export function feedModels(info: PlayerInfoResult): void {
  for (const receiver of receivers) hand(receiver, info);
}

export function askForMore(): void {
  for (const asking of firstRequests) call(asking, asking.values);
}

/** Both again, after a break and on a new day, for the models that don't catch up by themselves. */
export function refreshModels(info: PlayerInfoResult): void {
  const isBehind = ({ model }: ModelCall): boolean => modelClasses[model] !== undefined && !models[model].catchesUp;
  for (const receiver of receivers) if (receiver.always || isBehind(receiver)) hand(receiver, info);
  for (const asking of firstRequests) if (isBehind(asking)) call(asking, asking.values);
}

const hand = (receiver: Receiver, info: PlayerInfoResult): void =>
  call(receiver, [receiver.field ? info[receiver.field] : info]);

function call({ model, member, isProperty }: ModelCall, values: readonly unknown[]): void {
  if (!modelClasses[model]) return;
  const owner = models[model];
  const method: unknown = Reflect.get(owner, member);
  if (isProperty) Reflect.set(owner, member, values[0]);
  else if (typeof method === "function") method.apply(owner, values);
}
