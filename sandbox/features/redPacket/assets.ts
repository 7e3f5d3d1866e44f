/*
 * Draws the envelopes of the red packets, which share one shape and differ in height and colours,
 * and registers the turning rays shown behind an opened one.
 */
import { pictures, skeletons } from "../../assets.ts";
import { ink } from "../../pictures/palette.ts";
import { down, line, type Picture, path, rect, svg } from "../../pictures/svg.ts";
import { even } from "../../skeletons/build.ts";
import { effect } from "../main/assets/effects.ts";

/** An envelope of 520 across, whose flap ends at that height. */
function envelope(height: number, flap: number, [light, main, dark]: readonly [string, string, string]): Picture {
  // The curve's middle lies at `flap` and its ends 50 higher: for 250 it runs from 200 down to 250
  // and back.
  const edge = `M7 ${flap - 50}Q260 ${flap + 50} 513 ${flap - 50}`;
  const paper = rect(0, 0, 520, height, 34, ink) + rect(3, 3, 514, height - 6, 31, down("#FFE08A", "#9A5E18"));
  const lid = path(`${edge}V35Q513 7 485 7H35Q7 7 7 35Z`, down(light, main));
  const body = rect(7, 7, 506, height - 14, 27, down(main, dark));
  return svg(520, height, paper + body + lid + line(edge, ink, 9) + line(edge, "#FFE08A", 5));
}

const RED = ["#FF8A6C", "#D9472F", "#8F1D1C"] as const;
pictures({
  "uiimage/redPacket/opened": () => envelope(860, 250, RED),
  "uiimage/redPacket/world": () => envelope(660, 250, RED),
  "uiimage/redPacket/family": () => envelope(660, 250, ["#FFB45A", "#DD6F26", "#94380F"]),
});

// A full turn at even speed ends where it began, so the loop has no jolt.
skeletons({
  "effect/redPacket/wallet": () =>
    effect(
      { rays: ["ui/rays", 760] },
      { animation: { duration: 20, bones: { rays: { rotate: even(20, [0, 360], "linear") } } } },
    ),
});
