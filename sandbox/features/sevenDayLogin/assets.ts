/*
 * Registers the sign-in window's banner, a meadow with a wrapped gift.
 */
import { pictures } from "../../assets.ts";
import { banner } from "../../pictures/scenes.ts";

pictures({ "uiimage/sevenDayLogin/banner": () => banner("meadow", "emoji wrapped-gift", [624, 170]) });
