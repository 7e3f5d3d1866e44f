/*
 * Lays out the guide: a dark cover with a hole, a ring round the hole, and a hand with a speaking
 * bird, and also the separate dialogue with a portrait. In the guide window these three layers
 * start hidden and are bound apart from each other. Later children lie over earlier ones, so the
 * hand comes last. Motion comes from clips that `animated` attaches.
 */
import { viewOf } from "../../src/framework/mvc/viewOf.ts";
import { GuideDialogue } from "../../src/game/guide/GuideDialogue.ts";
import { GuideView } from "../../src/game/guide/GuideWindow.ts";
import { text } from "../tables/rows.ts";
import { box, label, piece, prefab, screen, skeleton, sprite } from "./vocabulary/index.ts";
import { holdPlace } from "./vocabulary/liveLayout.ts";
import { asset, component, type Part } from "./vocabulary/part.ts";

prefab("effect/ui_eff_guiderole01", viewOf("ui_eff_guiderole01", {}), () => skeleton("effect/guide/bird"));

/**
 * Changes the part it is given and hands the same one back, so it can wrap a part right where that
 * is placed.
 */
function animated(part: Part, clip: string, playOnLoad: boolean): Part {
  part.components.push(component("Animation", { defaultClip: asset(`anim/guide/${clip}`), playOnLoad }));
  return part;
}

prefab("uiprefab/guide/GuideView", GuideView, (v) => {
  // Wherever the hole goes, the dark around it reaches beyond the screen.
  const dark = v.maskNode({ w: 120, h: 120, hidden: true }, [piece("dim", { w: 2600, h: 4000 })]);
  // Inverted, the mask shows its children outside its own 120 by 120, so the node's size is the
  // size of the hole.
  dark.components.push(component("Mask", { radius: 16, inverted: true }));
  // Tied to the edges with 13 to spare on each side: round a hole of 120 the ring measures 146,
  // and the distance holds for other sizes.
  const ring = v.maskSprite("uiimage/guide/ring", { left: -13, right: -13, top: -13, bottom: -13 });
  ring.components.push(holdPlace(ring));
  // The node has no size, so hand and tip are placed from a single point, and moving the node
  // moves both.
  const pointer = v.guideContent({ w: 0, h: 0, hidden: true }, [
    sprite("icon/emoji/backhand-index-pointing-up", { name: "Hand", x: 22, y: -28, w: 84, h: 84, angle: 24 }),
    v.guideTip({ x: -130, y: 140, w: 400, h: 104 }, [
      piece("bubble", { left: 50, right: 0, top: 0, bottom: 0 }),
      box({ name: "Bird", left: 0, bottom: 0, w: 96, h: 96 }, [
        v.birdFrame.sprite("uiatlas/atlas_guide/bird", { fill: true }),
        v.birdNode({ bottom: 0, w: 0, h: 0 }),
      ]),
      v.guideTipLabel.night("", { x: 44, w: 270, h: 68, size: 23, wrap: true, lines: "center" }),
    ]),
  ]);
  // The ring's clip waits to be started, while the hand's plays on load.
  return screen({}, [
    dark,
    animated(v.maskAnimNode({ w: 120, h: 120, opacity: 255, hidden: true }, [ring]), "pulse", false),
    animated(pointer, "poke", true),
  ]);
});

// What is mirrored back turns around its own middle.
const centred = (part: Part): Part => Object.assign(part, { anchor: [0.5, 0.5] as const });

// The portrait comes before the panel, which hides its lowest 26: it starts 204 above the panel's
// edge and is 230 high. The line about tapping ends at 190 + 40 = 230, 20 below the panel.
prefab("uiprefab/guide/GuideDialogue", GuideDialogue, (v) =>
  screen({ behind: piece("dim", { opacity: 190 }), heard: true }, [
    v.dialogueNode({ bottom: 250, w: 688, h: 210 }, [
      v.iconDialogue("", { left: 14, top: -204, w: 230, h: 230 }),
      piece("panelShadow", { left: -26, right: -26, top: -26, bottom: -35 }),
      piece("panel", { fill: true }),
      piece("titlePlate", { left: 236, top: -34, w: 340 }, [v.nameLabel.title("", { y: 7, size: 30, w: 200, h: 40 })]),
      centred(v.contentLabel.strong("", { y: -10, w: 596, h: 120, size: 27, wrap: true, align: "left" })),
    ]),
    animated(
      v.continueNode({ bottom: 190, w: 250, h: 40, ground: "capsule", opacity: 255 }, [
        label.night(text("点击任意处继续", "點擊任意處繼續", "Tap to go on"), { size: 19 }),
      ]),
      "pulse",
      true,
    ),
  ]),
);
