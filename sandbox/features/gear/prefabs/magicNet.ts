/*
 * Builds what the magic net needs on the battlefield and in its windows. A net and a ball prefab
 * are made for each entry of the drawn nets, beside plain nodes for the battle view. The windows
 * are a frame with two tabs, the forge page, the page of rare nets and a preview, and the last
 * three show their net through the same helper.
 */
import { HudPrefab } from "../../../../src/battle/view/hud/BattleHudManager.ts";
import { BALL_PREFAB } from "../../../../src/features/gear/magicNet/MagicNetComp.ts";
import { MagicNetPreView } from "../../../../src/features/gear/magicNet/MagicNetPreWindow.ts";
import { MagicNetSeniorItem, MagicNetSeniorView } from "../../../../src/features/gear/magicNet/MagicNetSeniorWindow.ts";
import { MagicNetSmithView } from "../../../../src/features/gear/magicNet/MagicNetSmithWindow.ts";
import { MagicNetView } from "../../../../src/features/gear/magicNet/MagicNetWindow.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { frame, namePlate, ON_STAGE, PAGE, pageWindow, stage, wornTick } from "../../../prefabs/common/showroom.ts";
import { piece, prefab, skeleton } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { holding } from "../../../prefabs/vocabulary/part.ts";
import { type Builders, plainPrefab } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { nets } from "../assets/nets.ts";
import { SILK } from "../rows/magicNet.ts";
import { WIDE_TAB, wornMark } from "./pieces.ts";
import { FRAGMENT_COUNT, FRAGMENT_ICON, preview, seniorCell, seniorParts } from "./senior.ts";
import { SMITH_STAGE, smithy } from "./smith.ts";

// For dewdrop this gives net_dewdrop and ball_dewdrop, which wrap the skeletons
// skeleton_net_dewdrop and skeleton_ball_dewdrop drawn in assets/nets.ts. The names are joined
// from strings, so a renaming has to be made in both places.
for (const model of Object.keys(nets).flatMap((name) => [`net_${name}`, `ball_${name}`])) {
  prefab(`actor/magicNet/${model}`, viewOf(model, {}), () => skeleton(`actor/magicNet/skeleton_${model}`));
}

// The net's node is scaled by its diameter, some 600: so far up is the middle of a hero.
const middle = { position: [0, 0.1] } as const;
// Both nodes share one offset, so that the range and the turning part keep a common middle: 0.1 at
// a scale of 600 is 60 up.
plainPrefab(HudPrefab.magicNet, {
  name: "MagicNetItem",
  children: [
    { name: "RangeCicleNode", ...middle },
    { name: "RotNode", ...middle },
  ],
});
plainPrefab(BALL_PREFAB, { name: "MagicNetBall" });

/**
 * Only the two fields that net places, so that the forge, senior and preview views all fit,
 * whatever else they hold.
 */
type Anchors = Pick<Builders<typeof MagicNetPreView.fields>, "spineNet" | "spineBall">;
type Riding = Pick<Builders<typeof MagicNetSmithView.fields>, "rideBtn" | "cancelRideBtn" | "currRide">;

/** On a darkened stage, so that its threads show. */
function net(v: Anchors, y: number, scale: number): Part[] {
  // One place for both skeletons. They are drawn about (0, 0), so the ball keeps to the rim of the
  // web only while position and scale are the same for the two.
  const place = { w: 0, h: 0, y, scale };
  return [piece("boxNight", { fill: true, opacity: 130 }), v.spineNet(place), v.spineBall(place)];
}

/**
 * The two buttons share one spot, so one of them starts hidden. The mark is built from a place and
 * its children, hence the spread.
 */
const riding = (v: Riding): Part[] => [
  v.rideBtn.gold(text("装配", "裝配", "Equip"), ON_STAGE),
  v.cancelRideBtn.wood(text("卸下", "卸下", "Unequip"), { ...ON_STAGE, hidden: true }),
  v.currRide(...wornMark()),
];

prefab("uiprefab/MagicNetView", MagicNetView, (v) =>
  frame(
    text("魔网", "魔網", "Magic net"),
    [
      holding(v.smithToggle.tab(text("锻造", "鍛造", "Forge"), { ...WIDE_TAB, checked: true }), v.RedNode_tab1.badge()),
      holding(v.seniorToggle.tab(text("高级", "高級", "Rare"), WIDE_TAB), v.RedNode_tab2.badge()),
    ],
    v.content(PAGE),
  ),
);

// The net comes first on the stage, because its dark sheet fills the stage and would otherwise
// cover the name plate and the buttons.
prefab("uiprefab/MagicNetSmithView", MagicNetSmithView, (v) =>
  pageWindow([
    stage("cave", SMITH_STAGE, [...net(v, -26, 1), namePlate(v.nameLabel), ...riding(v)]),
    ...smithy(v, SILK, v.progressLvLabel.rowTitle("", { left: 4, w: 80, h: 30 })),
  ]),
);

const SeniorCell = prefab("uiprefab/MagicNetSeniorItem", MagicNetSeniorItem, (v) =>
  seniorCell(v, [v.fitting.piece("tick", wornTick), v.RedNode_unlock.badge(), v.RedNode_upgrade.badge()]),
);

// The icon and the count of the fragments are handed over ready built, since their fields are
// named differently from view to view: iconSprite2 here, iconSprite for mounts.
prefab("uiprefab/MagicNetSeniorView", MagicNetSeniorView, (v) =>
  pageWindow(
    seniorParts(v, {
      place: "forest",
      onStage: [...net(v, 0, 0.95), ...riding(v)],
      cell: SeniorCell,
      fragmentIcon: v.iconSprite2("", FRAGMENT_ICON),
      fragmentCount: v.countLabel.number("", { ...FRAGMENT_COUNT, h: 32 }),
      unlockDot: v.RedNode_unlock.badge(),
      starDot: v.RedNode_upgrade.badge(),
      labelled: "star",
    }),
  ),
);

prefab("uiprefab/MagicNetPreView", MagicNetPreView, (v) => preview(v, "forest", net(v, -26, 1)));
