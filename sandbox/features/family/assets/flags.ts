// Cloths and badges are white, and get their colour from a dye.

import { pictures, picturesLike } from "../../../assets.ts";
import { emojiIcon, iconSize } from "../../../pictures/icons.ts";
import { drawPicture } from "../../../pictures/index.ts";
import { brass, cream } from "../../../pictures/palette.ts";
import { across, circle, down, inkLine, line, path, rect, svg } from "../../../pictures/svg.ts";

const INKED = inkLine(3);

/**
 * Each one finishes the outline that cloth begins: it sets out downwards from the right edge at 84
 * and ends on the left edge at 16, where Z closes it. In the last, the arcs of 23, 22 and 23 add
 * up to those 68.
 */
const hems = [
  "V76L50 97L16 76",
  "V96L50 80L16 96",
  "V62Q84 90 50 97Q16 90 16 62",
  "V90H16",
  "V84L73 96L61 84L50 96L39 84L27 96L16 84",
  "V82a11 12 0 0 1 -23 0a11 12 0 0 1 -22 0a11 12 0 0 1 -23 0",
];
/**
 * Keyed by number, with gaps: for 1, 3 or 5 the trim's picture is a blank one.
 */
const trims: Record<string, string> = { 2: "M23 20V84M77 20V84", 4: "M23 21H77V83H23Z", 6: "M20 22H80M20 76H80" };
const badges = [
  "M50 28l6.5 14l15 2l-11 10l3 15l-13.5 -7l-13.5 7l3 -15l-11 -10l15 -2z",
  "M50 70C22 52 30 28 50 41C70 28 78 52 50 70Z",
  "M28 52Q30 30 50 30Q70 30 72 52H57L59 69H41L43 52Z",
  "M31 68Q24 34 70 30Q74 68 38 64ZM38 62L58 42",
  "M30 66L28 36L41 48L50 31L59 48L72 36L70 66Z",
  "M56 28L34 53H47L43 72L66 45H53Z",
];

function cloth(number: number) {
  const hem = hems[number - 1];
  // The pattern lets through digits from 0 to 9, but there are six hems, so the others give no
  // picture.
  if (!hem) return undefined;
  const pole = rect(7, 6, 86, 9, 4.5, "#B8B8B8", INKED);
  return svg(
    100,
    100,
    path(`M16 12H84${hem}Z`, across("#DADADA", "#FFFFFF 30", "#FFFFFF 60", "#C8C8C8"), INKED) + pole,
  );
}

picturesLike(/^uiimage\/familyFlag\/cloth(\d)$/, (number) => cloth(Number(number)));
picturesLike(/^uiatlas\/atlas_family\/cloth(\d)_s$/, (number) => cloth(Number(number)));
picturesLike(/^uiimage\/familyFlag\/trim(\d)$/, (number) => svg(100, 100, line(trims[number] ?? "", brass[0], 3)));
// Numbers start at 1 and the list at 0. A digit without a badge gives an empty path.
picturesLike(/^uiimage\/familyFlag\/badge(\d)$/, (number) =>
  svg(100, 100, path(badges[Number(number) - 1] ?? "", down("#FFFFFF", "#DDDDDD"), INKED)),
);

/**
 * The doubled arrow takes the tint now and draws later, when the picture is asked for.
 */
const helpRow = (tint: string) => () =>
  svg(596, 112, rect(1.5, 1.5, 593, 109, 14, across(cream, `${cream} 40`, tint), INKED));
/**
 * An emoji that isn't found leaves an empty picture of the usual size.
 */
const helpSign = (name: string) => () => svg(iconSize, iconSize, emojiIcon(name) ?? "");

pictures({
  "uiatlas/atlas_family/dye": () => svg(60, 60, circle(30, 30, 27, down("#FFFFFF", "#D8D8D8"), INKED)),
  "uiimage/family/family_help_bg1": helpRow("#8FD6D0"),
  "uiimage/family/family_help_bg2": helpRow("#D0B0F2"),
  "uiimage/family/family_help_bg3": helpRow("#C2E08A"),
  "uiimage/family/family_help_1": helpSign("alembic"),
  "uiimage/family/family_help_2": () => drawPicture("figure/treasureBox"),
  "uiimage/family/family_help_3": helpSign("hammer"),
});
