import { PassTollgate_Info_SubCMD, PassTollgate_Receive_SubCMD } from "../../../net/commands/shop.ts";
import { labelled, row, serviceOf } from "../../../net/services/service.ts";

export const PassTollgateService = serviceOf("PassTollgateService", {
  PassTollgateInfo: row(PassTollgate_Info_SubCMD, labelled("闯关狂送【信息】")),
  PassTollgateReceive: row(PassTollgate_Receive_SubCMD, labelled("闯关狂送【领取】"), (value: number) => ({ value })),
});
