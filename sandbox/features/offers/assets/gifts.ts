import { at, xy } from "../../../animations/keys.ts";
import { pictures, skeletons } from "../../../assets.ts";
import { emojiAt, iconAt } from "../../../pictures/recipes.ts";
import { banner } from "../../../pictures/scenes.ts";
import { type Picture, svg } from "../../../pictures/svg.ts";
import { cycle } from "../../../skeletons/build.ts";
import { effect } from "../../main/assets/effects.ts";
import { OfferShop, offerId } from "../rows/gifts.ts";

/** A grade's title: as many stars as its number. */
function stars(count: number): Picture {
  const star = (index: number) => emojiAt("glowing-star", 106 - count * 26 + index * 52, 26, 52);
  return svg(160, 52, Array.from({ length: count }, (_, index) => star(index)).join(""));
}

/** An icon that is shown at several times its size is drawn at that size. */
const large = (recipe: string): Picture => svg(200, 200, iconAt(recipe, 100, 100, 200));

for (const place of ["meadow", "forest", "cave", "dusk", "snow"] as const) {
  pictures({ [`uiimage/offers/${place}`]: () => banner(place, "", [564, 400]) });
}
pictures({
  "uiimage/offers/welcome": () => banner("meadow", "emoji wrapped-gift", [564, 190]),
  "uiimage/offers/discount": () => banner("forest", "emoji chipmunk", [564, 190]),
  "uiimage/offers/oneYuan": () => banner("dusk", "emoji coin", [624, 150]),
  "uiimage/offers/trophy": () => large("emoji trophy"),
  "uiimage/offers/cloud": () => large("emoji cloud-with-lightning"),
  "uiimage/offers/grade_1": () => stars(1),
  "uiimage/offers/grade_2": () => stars(2),
  "uiatlas/atlas_commonActivity/icon_157": () => "emoji admission-tickets",
  "uiatlas/atlas_commonActivity/icon_158": () => "emoji egg",
  [`uiatlas/atlas_main2/icon_${offerId(OfferShop.NOVICE, 1)}`]: () => "emoji owl",
  [`uiatlas/atlas_main2/icon_${offerId(OfferShop.NOVICE, 2)}`]: () => "emoji herb",
});

const turning = { rotate: [at(0, 0), at(12, -360)] };

skeletons({
  "effect/offers/ui_eff_cargift": () =>
    effect(
      { glow: ["ui/glow", 340], rays: ["ui/rays", 380] },
      { animation: { duration: 12, bones: { rays: turning } } },
    ),
  "effect/offers/ui_eff_giftskill": () =>
    effect(
      { glow: ["ui/glow", 300], cloud: ["uiimage/offers/cloud", 190] },
      {
        animation: cycle(1.6, {
          cloud: { move: [xy(0, 0), xy(0, 12), xy(0, 0)] },
          glow: { scale: [xy(1, 1), xy(0.7, 0.7), xy(1, 1)] },
        }),
      },
    ),
});
