/*
 * Builds the figure prefabs: nested nodes with skeletons and slots for the window and the battle,
 * a widget that adds shadow, title and name, and one effect prefab for each artifact. Node names
 * carry the kind before the @ and the part after it.
 */
import { FigurePrefab } from "../../../../src/battle/view/figure/figureNodes.ts";
import { RoleSpineWidgetNode } from "../../../../src/battle/view/figure/RoleSpineWidgetNodeController.ts";
import type { NodeData } from "../../../../src/engine/assets/Prefab.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { box, prefab, prefabs, skeleton, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component } from "../../../prefabs/vocabulary/part.ts";
import { artifacts } from "../../../tables/world/looks/ids.ts";

const spine = (name: string): NodeData => ({
  name: `Skeleton@${name}Spine`,
  components: [component("Skeleton", { mixTime: 0.08 })],
});

/**
 * A slot starts inactive. Unless it is given a node to hold, it gets a sprite without a picture,
 * sized by what is shown in it later.
 */
const slot = (name: string, holds?: NodeData): NodeData => ({
  name: `Node@${name}Node`,
  active: false,
  children: [
    holds ?? {
      name: `Sprite@${name}Sprite`,
      size: [0, 0],
      components: [component("Sprite", { sizeMode: "original" })],
    },
  ],
});

/** From the back to the front. */
const role: NodeData = {
  name: "Node@roleNode",
  children: [
    slot("wing", spine("wing")),
    slot("headRight"),
    slot("weaponBack"),
    spine("role"),
    ...["face", "faceLeft", "faceRight", "head", "headLeft", "weaponFront"].map((name) => slot(name)),
  ],
};

// Window and battle figures have the same build, and share the one `role` object, so a change to
// it reaches both. The mount is split in two so that the rider sits between its back and front.
for (const path of [FigurePrefab.window, FigurePrefab.battle]) {
  const name = path.slice(path.lastIndexOf("/") + 1);
  const rider = { name: "Node@roleBindNode", children: [role] };
  const children = [spine("soul"), spine("mountBack"), rider, spine("mountFront")];
  prefabs.set(path, { path, name, size: [0, 0], data: { name, children } });
}

/** At this size the tallest hat stays below the name. */
const IN_WIDGET = 0.64;

prefab(FigurePrefab.widget, RoleSpineWidgetNode, (v) =>
  box({ w: 0, h: 0 }, [
    v.shadowNode({ x: 0, y: 0 }, [sprite("hero/shadow", { w: 110, h: 26 })]),
    v.roleSpineNode({ x: 0, y: 0, w: 0, h: 0, scale: IN_WIDGET }),
    v.titleNode({ x: 0, y: 240, w: 160, h: 44, hidden: true }),
    v.nameLabel.label("", { x: 0, y: 200, w: 220, size: 22, align: "center" }),
  ]),
);

// These views have no fields; the prefab merely wraps the artifact's skeleton under an effect
// path.
for (const name of Object.values(artifacts)) {
  prefab(`effect/artifact_${name}`, viewOf(`artifact_${name}`, {}), () => skeleton(`actor/artifact/${name}`));
}
