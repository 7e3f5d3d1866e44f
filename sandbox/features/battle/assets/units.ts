/*
 * Registers a translucent red box and circle, with solid outlines, as the battle's debug shapes.
 */
import { pictures } from "../../../assets.ts";
import { circle, rect, svg } from "../../../pictures/svg.ts";

const debugLine = 'stroke="#ff3b30" stroke-width="3"';

pictures({
  "battle/debug_box": () => svg(100, 100, rect(2, 2, 96, 96, 0, "#ff3b3022", debugLine)),
  "battle/debug_circle": () => svg(100, 100, circle(50, 50, 48, "#ff3b3022", debugLine)),
});
