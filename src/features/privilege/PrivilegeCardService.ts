import {
  PrivilegeCard_Info_SubCMD,
  PrivilegeCard_Receive_SubCMD,
  PrivilegeCard_ReceiveOneKey_SubCMD,
} from "../../net/commands/funds.ts";
import { loggedAs, row, serviceOf } from "../../net/services/service.ts";

export const PrivilegeCardService = serviceOf("PrivilegeCardService", {
  privilegeCardInfo: row(PrivilegeCard_Info_SubCMD, loggedAs("查询特权卡信息")),
  // The tribe's daily gift is claimed by this too. A model's own route would replace it, and go at the logout.
  privilegeCardReceive: row(PrivilegeCard_Receive_SubCMD, loggedAs("特权卡每日奖励领取"), (value: number) => ({
    value,
  })),
  privilegeCardReceiveOneKey: row(PrivilegeCard_ReceiveOneKey_SubCMD, loggedAs("特权卡每日奖励一键领取")),
});
