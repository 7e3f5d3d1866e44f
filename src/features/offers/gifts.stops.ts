import type { Player } from "../../../sandbox/server/index.ts";
import { pause, stop } from "../../../sandbox/tour/stop.ts";

stop("CreateRoleGiftView", {
  account: "newcomer",
  player: ({ mainMission }) => mainMission.begin(3),
  popUps: "all",
  way: ["NoticeView/BtnClose"],
});
stop("DiscountBenefitsView", { way: ["BtnFunctionDiscountBenefits"] });
stop("NoviceGiftView", { way: ["BtnFunctionNoviceGift"] });
stop("NoviceGiftView with a box", {
  way: [
    "BtnFunctionNoviceGift",
    "sureButton",
    pause(3),
    ({ closePopUps }) => closePopUps(),
    pause(2),
    ({ closePopUps }) => closePopUps(),
    "BtnFunctionNoviceGift",
  ],
});
stop("OneRMBChargeView", { player: ({ idle }) => idle.standAt(120), way: ["BtnFunctionOneRmbCharge"] });

["of a tollgate", "of a skill", "of a partner", "of the box"].forEach((kind, page) => {
  stop(`LimitGiftView ${kind}`, { way: ["BtnFunctionLimitGift", ...Array<string>(page).fill("rightBtn")] });
});
["with a skill", "with a mount", "with a partner"].forEach((kind, page) => {
  stop(`SoaringGiftView ${kind}`, { way: ["BtnFunctionSoaringGift", ...Array<string>(page).fill("leftBtn")] });
});

function withoutWarCar({ warCar, shop }: Player): void {
  for (const id of warCar.grades.keys()) shop.records.delete(id);
  warCar.grades.clear();
}
stop("WarCarGiftView", { player: withoutWarCar, way: ["BtnFunctionWarCarGift"] });
stop("WarCarGiftView on day 2", { way: ["BtnFunctionWarCarGift"] });

stop("LimitTimeActivityView", { way: ["BtnFunctionLimitTimeActivity"] });
stop("LimitTimeActivityView with the egg", {
  way: ["BtnFunctionLimitTimeActivity", "LimitTimeActivityView/toggle[1]"],
});
