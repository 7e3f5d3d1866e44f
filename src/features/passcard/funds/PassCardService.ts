import { models } from "../../../game/kit.ts";
import {
  PassCard_BoxFund_getAll_SubCMD,
  PassCard_BoxFund_getBase_SubCMD,
  PassCard_BoxFund_getExtra_SubCMD,
  PassCard_BoxFund_Info_SubCMD,
  PassCard_Fund_PlayerGradeResult_SubCMD,
  PassCard_Fund_TreasureBoxResult_SubCMD,
  PassCard_GradeFund_getAll_SubCMD,
  PassCard_GradeFund_getBase_SubCMD,
  PassCard_GradeFund_getExtra_SubCMD,
  PassCard_GradeFund_Info_SubCMD,
} from "../../../net/commands/funds.ts";
import { loggedAs, row, serviceOf } from "../../../net/services/service.ts";

export const PassCardService = serviceOf("PassCardService", {
  passCardGradeFundInfo: row(PassCard_GradeFund_Info_SubCMD, loggedAs("查询战令等级基金信息")),
  passCardGradeFundGetBase: row(PassCard_GradeFund_getBase_SubCMD, loggedAs("战令等级基金基础奖励领取")),
  passCardGradeFundGetExtra: row(PassCard_GradeFund_getExtra_SubCMD, loggedAs("战令等级基金额外奖励领取")),
  passCardGradeFundGetAll: row(PassCard_GradeFund_getAll_SubCMD, loggedAs("战令等级基金全部奖励领取")),
  passCardBoxFundInfo: row(PassCard_BoxFund_Info_SubCMD, loggedAs("查询战令宝箱基金信息")),
  passCardBoxFundGetBase: row(PassCard_BoxFund_getBase_SubCMD, loggedAs("战令宝箱基金基础奖励领取")),
  passCardBoxFundGetExtra: row(PassCard_BoxFund_getExtra_SubCMD, loggedAs("战令宝箱基金额外奖励领取")),
  passCardBoxFundGetAll: row(PassCard_BoxFund_getAll_SubCMD, loggedAs("战令宝箱基金全部奖励领取")),
  onPassCardFundPlayerGradeResult: row(PassCard_Fund_PlayerGradeResult_SubCMD, {
    log: "推送战令等级基金信息",
    apply: (state) => models.PassCardModel.PassCardFundPlayerGradeResultRet(state),
  }),
  onPassCardFundTreasureBoxResult: row(PassCard_Fund_TreasureBoxResult_SubCMD, {
    log: "推送战令宝箱基金信息",
    apply: (state) => models.PassCardModel.PassCardFundTreasureBoxResultRet(state),
  }),
});
