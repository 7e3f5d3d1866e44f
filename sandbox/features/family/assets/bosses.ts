/*
 * Draws the chests and the framed views that go with the family's bosses, as SVG text put together
 * from shapes. One function makes both chests and picks its colours by kind; the other cuts a
 * window out of a battle field's stage and lays light, a shadow and a frame over it. The names at
 * the end tie these functions to the pictures, and the chests answer to two sets of names.
 */
import { SingleBossBoxType } from "../../../../src/config/openEnums.ts";
import { pictures, picturesLike } from "../../../assets.ts";
import { brass, cream, ink, type Tones, wood } from "../../../pictures/palette.ts";
import { glow, twinkle } from "../../../pictures/places/things.ts";
import { stage } from "../../../pictures/scenes.ts";
import { circle, clipped, down, ellipse, line, moved, outlined, path, rect, svg } from "../../../pictures/svg.ts";
import { rowOf } from "../../../server/index.ts";
import { modes } from "../../../tables/world/battle/fieldLevels.ts";

const royal: Tones = ["#C08BF0", "#8A4BCB", "#5A2C97"];
const iron: Tones = ["#E6EBF2", "#A9B4C4", "#6F7C90"];

function box(kind: SingleBossBoxType) {
  const isAdvanced = kind === SingleBossBoxType.ADVANCE;
  const [body, metal] = isAdvanced ? [royal, brass] : [wood, iron];
  const lid = "M14 66V48Q14 18 44 18H103Q133 18 133 48V66Z";
  const chest = rect(18, 62, 111, 58, 8, down(body[1], body[2])) + path(lid, down(body[0], body[1]));
  const planks = line("M20 86H127M20 103H127M20 42H127", body[2], 2) + line("M50 26H96", "#FFFFFF70", 4);
  const bands =
    rect(30, 18, 14, 102, 3, down(...metal)) +
    rect(103, 18, 14, 102, 3, down(...metal)) +
    rect(12, 59, 123, 11, 4, down(...metal));
  const lock =
    outlined(2.5, rect(60, 52, 27, 34, 8, down(...metal))) +
    (isAdvanced
      ? circle(73.5, 68, 8, ink) + circle(73.5, 68, 6, "#FF6A52")
      : circle(73.5, 65, 4, ink) + rect(71.5, 66, 4, 11, 1, ink));
  const shine = isAdvanced ? moved(132, 18, twinkle(cream), 1.5) + moved(12, 34, twinkle(cream)) : "";
  return svg(
    147,
    132,
    ellipse(73, 123, 62, 8, "#1A0D0640") + outlined(3.5, chest) + planks + outlined(2, bands) + lock + shine,
  );
}

/** A window on to the place in which the boss is fought. */
function lair(field: number) {
  // The cut is measured from below: its lower edge stays at 1010 on the stage, so a height of 440
  // starts it at 570.
  const [w, h] = [624, 440];
  const name = rowOf("SceneMap", field).mapAsset.replace("scene/", "");
  // If the stage gives no picture, the light, the shadow and the frame are still drawn.
  const place = stage(name, { x: 48, y: 1010 - h, width: w, height: h })?.svg ?? "";
  // Keeps 2 from the edges, which is half of the ink line's 4, so the frame isn't cut off at the
  // border.
  const shape = `M16 2H${w - 16}Q${w - 2} 2 ${w - 2} 16V${h - 16}Q${w - 2} ${h - 2} ${w - 16} ${h - 2}H16Q2 ${h - 2} 2 ${h - 16}V16Q2 2 16 2Z`;
  const light = glow(w / 2, 240, 190, "#FFE79A") + ellipse(w / 2, 366, 120, 20, "#1A0D0650");
  return svg(w, h, clipped("lair", shape, place + light) + line(shape, ink, 4));
}

pictures({
  "uiimage/familySingleBoss/itemBox1": () => box(SingleBossBoxType.ADVANCE),
  "uiimage/familySingleBoss/itemBox2": () => box(SingleBossBoxType.GENERAL),
  "uiimage/familySingleBoss/lair": () => lair(modes.familyBoss.field),
  "uiimage/familyMultiBoss/lair": () => lair(modes.familyMultiBoss.field),
});
// The caught digit is text and serves as the kind itself once it is a number.
picturesLike(/^uiatlas\/atlas_familyBossBox\/([12])$/, (kind) => box(Number(kind)));
