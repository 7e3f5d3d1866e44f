import { pictures } from "../../assets.ts";
import { ink, moss } from "../../pictures/palette.ts";
import { rect, svg } from "../../pictures/svg.ts";

const rim = (stroke: string, width: number): string =>
  rect(5, 5, 100, 100, 20, "none", `stroke="${stroke}" stroke-width="${width}"`);

pictures({ "ui/slotChosen": () => svg(110, 110, rim(ink, 10) + rim(moss[0], 5.5)) });
