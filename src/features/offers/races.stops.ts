import { stop } from "../../../sandbox/tour/stop.ts";

stop("LimitChargeView", { way: ["BtnFunctionLimitCharge"] });
stop("LimitChargeAccumulateView", { way: ["BtnFunctionLimitCharge"] });
stop("LimitChargeDailyView", { way: ["BtnFunctionLimitCharge", "LimitChargeView/dailyToggle"] });

stop("PassTollgateView", { way: ["BtnFunctionPassTollgate"] });
stop("PassTollgateGiftView", { way: ["BtnFunctionPassTollgate"] });
stop("PassTollgateSupplyView", { way: ["BtnFunctionPassTollgate", "PassTollgateView/supplyToggle"] });

const toList = "BtnFunctionLimitSprint";
const toFamilies = [toList, "bannerSp[0]"];
const toSkills = [toList, "bannerSp[1]"];
const toTollgates = [toList, "bannerSp[3]"];
stop("LimitSprintView", { way: [toList] });
stop("LimitSprintShop", { way: [toList, "shopButton"] });
stop("LimitSprintDetail missions", { way: toTollgates });
stop("LimitSprintDetail rewards", { way: [...toSkills, "rewardToggle"] });
stop("LimitSprintDetail board", { way: [...toSkills, "rankToggle"] });
stop("LimitSprintDetail packs", { way: [...toSkills, "shopToggle"] });
stop("LimitSprintDetail of families", { way: toFamilies });
stop("LimitSprintDetail board of families", { way: [...toFamilies, "familyToggle"] });
