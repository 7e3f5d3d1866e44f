import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { ResHelper } from "../../../../src/framework/assets/ResHelper.ts";
import { pictures } from "../../../assets.ts";
import { banner } from "../../../pictures/scenes.ts";

const banners = [
  [Feature.FAMILY_WISH_SPRINT, "dusk", "castle"],
  [Feature.WISH_SPRINT, "dusk", "shooting-star"],
  [Feature.TECHNOLOGY_SPRINT, "workshop", "alembic"],
  [Feature.HALIDOM_SPRINT, "cave", "amphora"],
  [Feature.PARTNER_SPRINT, "forest", "fox"],
  [Feature.SKILL_SPRINT, "snow", "scroll"],
  [Feature.SOUL_SPRINT, "cave", "ring"],
  [Feature.MOUNT_SPRINT, "meadow", "snail"],
  [Feature.TOLLGATE_SPRINT, "forest", "triangular-flag"],
] as const;

for (const [id, place, icon] of banners) {
  pictures({ [ResHelper.getLimitSprintBannerPath(id)]: () => banner(place, `emoji ${icon}`, [596, 190]) });
}

pictures({
  "uiimage/offers/chargeSum": () => banner("cave", "emoji money-bag", [624, 180]),
  "uiimage/offers/chargeDays": () => banner("dusk", "emoji spiral-calendar", [624, 180]),
  "uiimage/offers/rushGifts": () => banner("meadow", "emoji triangular-flag", [624, 180]),
  "uiimage/offers/rushSupplies": () => banner("forest", "emoji backpack", [624, 180]),
  "uiimage/offers/sprintRound": () => banner("dusk", "emoji trophy", [660, 190]),
  "uiimage/offers/sprintShop": () => banner("forest", "emoji running-shoe", [624, 150]),
});
