import { type ActivityOwner, activityOwners } from "../../game/activities/activityOwners.ts";
import { FunctionOpenEnum, models } from "../../game/kit.ts";
import { entryDialogs, functionEntries } from "../../game/main/mainSlots.ts";
import "./createRoleGift/CreateRoleGiftModel.ts";
import { ProxyCreateRoleGift } from "./createRoleGift/CreateRoleGiftWindow.ts";
import "./discountBenefits/DiscountBenefitsModel.ts";
import { ProxyDiscountBenefits } from "./discountBenefits/DiscountBenefitsWindow.ts";
import "./limitCharge/LimitChargeModel.ts";
import { ProxyLimitCharge } from "./limitCharge/LimitChargeWindow.ts";
import "./limitGift/LimitGiftModel.ts";
import { ProxyLimitGift } from "./limitGift/LimitGiftWindow.ts";
import "./limitSprint/LimitSprintModel.ts";
import { ProxyLimitSprint } from "./limitSprint/LimitSprintWindow.ts";
import { sprints } from "./limitSprint/sprints.ts";
import "./limitTimeActivity/LimitTimeActivityModel.ts";
import { ProxyLimitTimeActivity } from "./limitTimeActivity/LimitTimeActivityWindow.ts";
import "./noviceGift/NoviceGiftModel.ts";
import { ProxyNoviceGift } from "./noviceGift/NoviceGiftWindow.ts";
import "./oneYuan/OneRMBChargeModel.ts";
import { ProxyOneRMBCharge } from "./oneYuan/OneRMBChargeWindow.ts";
import "./passTollgate/PassTollgateModel.ts";
import { ProxyPassTollgate } from "./passTollgate/PassTollgateWindow.ts";
import "./soaringGift/SoaringGiftModel.ts";
import { ProxySoaringGift } from "./soaringGift/SoaringGiftWindow.ts";
import "./warCarGift/WarCarGiftModel.ts";
import { ProxyWarCarGift } from "./warCarGift/WarCarGiftWindow.ts";

entryDialogs.CreateRoleGift = () => {
  if (!models.CreateRoleGiftModel.getReceivePromptGift()) ProxyCreateRoleGift.Open();
};
entryDialogs.DiscountBenefits = () => models.DiscountBenefitsModel.onEnterGame();

functionEntries.BtnFunctionDiscountBenefits = {
  open: () => ProxyDiscountBenefits.Open(),
  close: () => ProxyDiscountBenefits.Close(),
  isActive: () => models.DiscountBenefitsModel.IsOpen(),
};
functionEntries.BtnFunctionLimitGift = {
  open: () => ProxyLimitGift.Open((window) => window.updateTollgate(-1)),
  isActive: () => models.LimitGiftModel.CheckIconOpen(),
  offer() {
    const first = models.LimitGiftModel.pages.at();
    return first && { end: first.expireTime };
  },
};
functionEntries.BtnFunctionLimitTimeActivity = { open: () => ProxyLimitTimeActivity.Open() };
functionEntries.BtnFunctionNoviceGift = {
  open: () => ProxyNoviceGift.Open(),
  isActive: () => models.NoviceGiftModel.getFirstChargeGoods() !== undefined,
  offer() {
    const record = models.NoviceGiftModel.getFirstChargeGoods();
    return record && { end: record.linkBuyExpireTime ?? 0, shopGoodsId: record.shopGoodsId ?? 0 };
  },
};
functionEntries.BtnFunctionOneRmbCharge = {
  open: () => ProxyOneRMBCharge.Open(),
  isActive: () => models.OneRMBChargeModel.IsOpen(),
};
functionEntries.BtnFunctionSoaringGift = {
  open() {
    if (models.SoaringGiftModel.IsOpen()) ProxySoaringGift.Open();
  },
  isActive: () => models.SoaringGiftModel.IsOpen(),
};
functionEntries.BtnFunctionWarCarGift = {
  open: () => ProxyWarCarGift.Open(),
  isActive: () => models.WarCarGiftModel.IsOpen(),
};
functionEntries.BtnFunctionLimitCharge = { open: () => ProxyLimitCharge.Open() };
functionEntries.BtnFunctionPassTollgate = { open: () => ProxyPassTollgate.Open() };
functionEntries.BtnFunctionLimitSprint = { open: () => ProxyLimitSprint.Open() };

activityOwners[FunctionOpenEnum.LIMIT_CHARGE] = {
  start: () => models.LimitChargeModel.C2SLimitChargeInfo(),
  end: () => models.LimitChargeModel.CloseView(),
};
activityOwners[FunctionOpenEnum.LIMIT_CHARGE_DAILY] = {
  start: () => models.LimitChargeModel.C2SLimitChargeDailyInfo(),
  end: () => models.LimitChargeModel.CloseView(),
};
activityOwners[FunctionOpenEnum.PASS_TOLLGATE_GIFT] = {
  start: () => models.PassTollgateModel.C2SPassTollgateInfo(),
  end: () => models.PassTollgateModel.CloseView(),
};
const sprintOwner: ActivityOwner = {
  start: () => models.LimitSprintModel.onAllSprintInfoReq(),
  end: (id) => models.LimitSprintModel.CloseView(id),
};
for (const id of [FunctionOpenEnum.ACTIVITY_SPRINT_MAIN, ...sprints.keys()]) {
  Object.assign(activityOwners, { [id]: sprintOwner });
}
