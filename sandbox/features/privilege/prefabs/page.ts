import { box, screen } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";

export const FRAME = { w: 672, h: 1100 };
export const PAGE = { w: 624, h: 946 };

/** A window that lies on the frame's page, and leaves the tabs and all around them to the frame. */
export const onFrame = (children: Part[]): Part => screen({}, [box({ ...PAGE, y: -47 }, children)]);
