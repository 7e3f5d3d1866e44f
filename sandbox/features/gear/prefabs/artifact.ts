/*
 * Builds the artifact windows: the frame with its tabs, the upgrade page, the senior page with its
 * cell, and the preview. Most of the layout comes from pieces shared with other gear; what is
 * added here is the weapon on its stage. The weapon gets a place without size, so the given y
 * moves its grip and the scale of 3 works from there.
 */
import { ArtifactPreView } from "../../../../src/features/gear/artifact/ArtifactPreWindow.ts";
import { ArtifactSenior, ArtifactSeniorSeniorItem } from "../../../../src/features/gear/artifact/ArtifactSenior.ts";
import { ArtifactUpgrade } from "../../../../src/features/gear/artifact/ArtifactUpgrade.ts";
import { ArtifactView } from "../../../../src/features/gear/artifact/ArtifactWindow.ts";
import { levelLines } from "../../../../src/features/gear/shared/levelBlock.ts";
import { namePlate, page, stage } from "../../../prefabs/common/showroom.ts";
import { prefab } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { WAX } from "../../../tables/world/items/currencies.ts";
import { levelBlock, profile } from "./pieces.ts";
import { preview } from "./senior.ts";
import { SMITH_STAGE } from "./smith.ts";
import { gearFrame, paying, wearing, wornCell, wornSeniorPage } from "./worn.ts";

/** The place of the grip. */
const afloat = (y: number) => ({ w: 0, h: 0, y, scale: 3 });

prefab("uiprefab/ArtifactView", ArtifactView, (v) => gearFrame(v, text("神器", "神器", "Artifacts")));

// The parts run down the page in this order. levelLines hands over the labels of the level block,
// which places them both for the comparison and for the top level.
prefab("uiprefab/ArtifactUpgrade", ArtifactUpgrade, (v) =>
  page([
    stage("forest", SMITH_STAGE, [
      v.weapon(afloat(-80)),
      namePlate(v.nameLabel),
      v.unLockLabel("", { bottom: 20, w: 360, size: 24, align: "center", color: "#FFFFFF" }),
      ...wearing(v),
    ]),
    profile(v),
    levelBlock(v, levelLines(v)),
    ...paying(v, WAX),
  ]),
);

/**
 * Must be built before the senior page, which takes it as the cell of its list.
 */
const SeniorCell = prefab("uiprefab/ArtifactSeniorSeniorItem", ArtifactSeniorSeniorItem, wornCell);

prefab("uiprefab/ArtifactSenior", ArtifactSenior, (v) =>
  wornSeniorPage(v, { place: "cave", onStage: [v.weapon(afloat(-80))], cell: SeniorCell }),
);

prefab("uiprefab/ArtifactPreView", ArtifactPreView, (v) => preview(v, "cave", [v.weapon(afloat(-100))]));
