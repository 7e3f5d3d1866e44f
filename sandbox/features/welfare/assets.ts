/*
 * Draws the sign-in page's banner at the size in which the page shows it.
 */
import { pictures } from "../../assets.ts";
import { banner } from "../../pictures/scenes.ts";

pictures({ "uiimage/welfare/banner": () => banner("forest", "emoji rooster", [640, 150]) });
