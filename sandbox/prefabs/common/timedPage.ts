import type { PlaceName } from "../../pictures/scenes.ts";
import { box, type label, piece, screen, sprite, titlePlate } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";

/** The paths of a page of the window of limited-time activities: its own opener's, and that window's. */
export const pathsOf = ({ NAME }: { NAME: string }): string[] => [
  `uiprefab/${NAME}`,
  `uiprefab/limitTimeActivity/${NAME}`,
];

/** A place as the whole screen, with the activity's name and time over it. The lowest 117 are left to the window's tabs. */
export const timedPage = (place: PlaceName, title: number, time: typeof label.night, parts: Part[]): Part =>
  screen({}, [
    sprite(`scene/${place}`, { left: 0, right: 0, top: 0, bottom: 0 }),
    piece("dim", { left: 0, right: 0, top: 0, bottom: 0, opacity: 70 }),
    box({ w: 720, h: 1280, solid: true }, [
      titlePlate(title, { top: 90 }),
      piece("capsule", { w: 290, h: 36, top: 176 }, [
        sprite("icon/emoji/alarm-clock", { w: 40, h: 40, left: -4 }),
        time("", { w: 230, h: 28, x: 12 }),
      ]),
      ...parts,
    ]),
  ]);
