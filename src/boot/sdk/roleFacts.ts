import { GeneralItemId } from "../../config/enums.ts";
import { GenderType } from "../../config/openEnums.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { modelsAs } from "../../framework/models/modelsAs.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import type { Login_PlayerInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";

/** What the features' models tell of the player. */
interface Features {
  readonly FactionModel: { getFactionId(): number; getFactionName(): string };
  readonly FamilyModel: {
    readonly familyData?: {
      readonly myFamily?: { readonly name?: string };
      readonly myFamilyId?: number | bigint;
      readonly isKnown?: boolean;
      GetMyJob(): number | undefined;
      GetMyJobName(): string;
    };
  };
  readonly MissionModel: { readonly mainMissionInfo?: { readonly curMissionId?: number } };
  readonly ShopModel: { getPayMoneySum(): bigint };
  readonly WelfareModel: { readonly vipInfo?: { readonly vipLevel?: number } };
}

const features = modelsAs<Features>();

/** The login's own answer says nothing of the VIP level and the family. */
export const knowsVipAndFamily = (): boolean =>
  features.WelfareModel.vipInfo !== undefined && features.FamilyModel.familyData?.isKnown === true;

const NONE = "无";

const secondsOf = (milliseconds: bigint | number): string => String(Math.floor(Number(milliseconds) / 1000));

/** The player as the hosts want to hear of them, for reports and payments. A role just made isn't in the models yet. */
export function roleFacts(created?: Login_PlayerInfo) {
  const { LoginModel: player } = ModelManager.instance;
  const { FactionModel, FamilyModel, MissionModel, ShopModel, WelfareModel } = features;
  const family = FamilyModel.familyData;
  const serverId = created?.serverId ?? player.serverId ?? 0;
  return {
    roleId: String(created?.id ?? player.id),
    roleName: created?.playerName ?? player.userName,
    level: String(created?.grade ?? player.playerLevel),
    /** When the role was made; for a role just made, its first login. */
    reportTime: secondsOf(created?.loginTime ?? player.createTime),
    serverId: String(serverId),
    serverName: NetConfig.instance.getServerById(serverId)?.serverName,
    onlineSeconds: created ? "0" : secondsOf(player.getLoginTimeSum()),
    careerId: created ? "1" : String(FactionModel.getFactionId()),
    profession: created ? "试炼者" : FactionModel.getFactionName() || NONE,
    vipLevel: WelfareModel.vipInfo?.vipLevel ?? 0,
    diamonds: String(player.getBackItemById(GeneralItemId.DIAMOND)),
    familyName: family?.myFamily?.name || NONE,
    familyId: String(family?.myFamilyId ?? 0),
    familyJobId: String(family?.GetMyJob() || NONE),
    familyJobName: family?.GetMyJobName() || NONE,
    createTime: player.createTime ? secondsOf(player.createTime) : String(DateHelper.getTime() / 1000),
    gender: player.gender === GenderType.WOMAN ? "女" : "男",
    power: String(player.fightPower),
    mainMission: String(MissionModel.mainMissionInfo?.curMissionId ?? 0),
    /** In yuan. */
    paidSum: String(ShopModel.getPayMoneySum() / 100n),
  };
}
