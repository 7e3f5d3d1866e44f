/*
 * Draws the night scene of the power saving screen and builds the figure that stands in it. The
 * sky and the woods are pictures made from code when they are asked for, and the figure is a
 * skeleton of a bird and a sword with a resting and a striking clip.
 */
import { at, xy } from "../../animations/keys.ts";
import { pictures, skeletons } from "../../assets.ts";
import { circle, down, path, rect, round, svg } from "../../pictures/svg.ts";
import { standing } from "../../skeletons/build.ts";

/**
 * Scatters the stars by multiplying and wrapping, without chance, so the sky is the same at each
 * drawing. Star 3 lies at 831 % 720 = 111 across and 20 + 489 = 509 down.
 */
const stars = (): string =>
  Array.from({ length: 34 }, (_, index) =>
    circle(
      (index * 277) % 720,
      20 + ((index * 163) % 560),
      1 + (index % 3) * 0.6,
      index % 2 ? "#FFF3D660" : "#B5E6FF50",
    ),
  ).join("");

/**
 * Stands on the lower edge at 400. With height 230 and cap 100 the stem starts at 170 and the rim
 * lies at 178; the curve is pulled towards 40 but peaks halfway, at 109.
 */
const toadstool = (x: number, height: number, cap: number): string =>
  rect(x - cap / 6, 400 - height, cap / 3, height, 6, "#10142E") +
  path(`M${x - cap} ${408 - height}Q${x} ${400 - height - cap * 1.3} ${x + cap} ${408 - height}Z`, "#10142E");

pictures({
  "uiimage/powerSaving/sky": () =>
    svg(
      720,
      600,
      stars() +
        circle(560, 150, 130, round("#FFF3D628", "#FFF3D600")) +
        path("M566 102A48 48 0 1 0 606 168A40 40 0 0 1 566 102Z", "#F1E0BA"),
    ),
  "uiimage/powerSaving/woods": () =>
    svg(
      720,
      400,
      rect(0, 0, 720, 400, 0, down("#171E4200", "#171E42")) +
        toadstool(70, 230, 100) +
        toadstool(250, 150, 66) +
        toadstool(470, 190, 80) +
        toadstool(660, 260, 110) +
        path("M0 400V330Q180 290 360 326T720 316V400Z", "#0B0E22"),
    ),
});

// The strike begins and ends with the body at rest and the sword at 20, the angle that `idle`
// holds, so the clips join without a jump.
skeletons({
  /** Chirp keeps watch while the screen rests. */
  "effect/powerSaving/watch": {
    bones: [{ name: "root" }, { name: "body", parent: "root" }, { name: "sword", parent: "body", x: 34, y: 22 }],
    slots: [
      { name: "body", bone: "body" },
      { name: "sword", bone: "sword" },
    ],
    skins: {
      default: {
        body: { body: standing("uiatlas/atlas_guide/bird", 92) },
        sword: { sword: { ...standing("uiimage/item/weapon", 60), x: -12, y: -10 } },
      },
    },
    clips: {
      idle: { duration: 1, bones: { sword: { rotate: [at(0, 20)] } } },
      atk: {
        duration: 0.7,
        bones: {
          body: {
            move: [at(0, xy(0, 0), "quadOut"), at(0.22, xy(-6, 6), "quadIn"), at(0.32, xy(10, 0)), at(0.7, xy(0, 0))],
          },
          sword: { rotate: [at(0, 20, "quadOut"), at(0.22, 70, "quadIn"), at(0.32, -50, "sineInOut"), at(0.7, 20)] },
        },
      },
    },
  },
});
