/*
 * Registers scenes of the box's windows, each with a name, an optional change to the player and
 * the nodes to tap on the way there. The shared beginnings of the ways are spread into longer
 * ones.
 */
import { Skin } from "../../../sandbox/features/equipment/rows.ts";
import type { Player } from "../../../sandbox/server/game/Player.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

const toLevel = ["menuBtnItemBox", "boxLvBtn"];
/**
 * Fills the current level's row, without which startBtn is refused.
 */
const allBought = ({ box }: Player): void => {
  box.segments = box.row.count;
};

stop("MagicLampUpgradeView", { way: toLevel });
stop("MagicLampUpgradeView ready, at a low level", {
  player: ({ box }) => Object.assign(box, { level: 5, segments: 3 }),
  way: toLevel,
});
stop("MagicLampUpgradeView upgrading", { player: allBought, way: [...toLevel, "startBtn"] });
// The way passes no buyButton, so the two segments set here must already be enough for the start.
stop("MagicLampUpgradeView just grown", {
  player: ({ box }) => Object.assign(box, { level: 1, segments: 2 }),
  way: [...toLevel, "startBtn", "quickBtn", "UsePropView/sureButton"],
});
stop("MagicLampUpgradeView at the top", { player: ({ box }) => box.growTo(40), way: toLevel });

const toSettings = ["menuBtnItemBox", "autoBoxBtn"];
const allow = [/covered by AutoLightingSetView\/dropDown/];
// Option 0 stands for any property, so option 1 is the first real one.
stop("AutoLightingSetView", { way: [...toSettings, "conditionToggle1", "propCondition1", "AutoLightingOption[1]"] });
stop("AutoLightingSetView choosing a quality", { way: [...toSettings, "qualityCondition"], allow });
stop("AutoLightingSetView choosing a count", {
  account: "newcomer",
  player: ({ role }) => void (role.level = 20),
  way: [...toSettings, "openCountCondition"],
  allow,
});

const toSkins = ["menuBtnItemBox", "boxAppearanceBtn"];
stop("BoxAppearanceView", { way: [...toSkins, "BoxAppearanceItem[2]"] });
stop("MainView with the mossy box", { way: [...toSkins, "BoxAppearanceItem[1]", "useBtn", "closeBtn"] });
// Sets the skin directly, so the way needn't pass through BoxAppearanceView.
stop("MainView with the night-shift box", {
  player: ({ box }) => void (box.skinId = Skin.NIGHT),
  way: ["menuBtnItemBox"],
});
