import { pictures } from "../../assets.ts";
import { rect, svg } from "../../pictures/svg.ts";

/** Takes whatever colour it is given. */
export const WHITE = "uiimage/debug/white";

pictures({ [WHITE]: () => svg(8, 8, rect(0, 0, 8, 8, 0, "#FFFFFF")) });
