/*
 * Registers two activity banners, each drawn by the function under its key.
 */
import { pictures } from "../../../assets.ts";
import { banner } from "../../../pictures/scenes.ts";

pictures({
  "uiimage/activity/grownRoad": () => banner("meadow", "", [624, 170]),
  "uiimage/activity/crazyPrimitive": () => banner("cave", "emoji t-rex", [624, 140]),
});
