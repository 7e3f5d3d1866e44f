import { AvatarFrame } from "../../../src/game/common/looks/AvatarFrame.ts";
import { box, prefab } from "../vocabulary/index.ts";

/** 84 across. A frame is a whole disc with a portrait in it, and hides what lies below. */
export const AvatarFramePrefab = prefab("uiprefab/AvatarFrame", AvatarFrame, (v) =>
  box({ w: 84, h: 84 }, [
    v.border.piece("functionRing"),
    v.headIcon("icon/avatar/0", { w: 70, h: 70 }),
    v.avatarFrame("uiimage/item/frame_plain", { w: 84, h: 84 }),
  ]),
);
