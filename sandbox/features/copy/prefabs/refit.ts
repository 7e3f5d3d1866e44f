/*
 * Lays out the choice of a refit after a wave, and supplies the rack in which other views show the
 * refits already picked. The choice is a panel with an empty column, to be filled with items that
 * are each one large button. The rack is a function instead of a prefab, so each view can pass the
 * row builder of its own field and keep hold of the icons.
 */
import { CopySkillSelectItem, CopySkillSelectView } from "../../../../src/features/copy/refit/CopySkillSelectWindow.ts";
import { box, panel, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part, Place } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

const SOCKET = { w: 76, h: 76 };
const SOCKETS = 6;

/** The refits that have been picked, each over one of a row of empty sockets. */
export function refitRack(picked: typeof row, place: Place): Part {
  // Both rows use this line, which keeps each icon over its socket. The width is 6 * (76 + 10) -
  // 10 = 506, as the last socket has no gap after it. Starting from the left matters: a centred
  // row of two icons would miss the first two sockets.
  const line = { w: SOCKETS * (SOCKET.w + 10) - 10, h: SOCKET.h, gap: 10, justify: "start" } as const;
  const socket = () => box({ ...SOCKET, ground: "list" }, [sprite("icon/emoji/wrench", { w: 44, h: 44, opacity: 70 })]);
  // The place is spread last, so a caller may also replace the height or the ground. The picked
  // row comes second, to lie over the sockets.
  return box({ h: 130, ground: "inset", ...place }, [
    row(line, Array.from({ length: SOCKETS }, socket)),
    picked({ ...line, live: true }, []),
  ]);
}

prefab("uiprefab/CopySkillSelectItem", CopySkillSelectItem, (v) =>
  box({ w: 560, h: 136 }, [
    v.clickBtn({ fill: true, ground: "boxNight" }, [
      v.borderSprite("", { w: 100, h: 100, left: 18 }),
      v.iconSprite("", { w: 68, h: 68, left: 34, y: 2 }),
      v.desLabel.label("", { left: 136, w: 404, h: 112, size: 23, wrap: true, lines: "center", align: "left" }),
    ]),
  ]),
);

// Three items of 136 with two gaps of 12 take 432 of the panel's 650.
prefab("uiprefab/CopySkillSelectView", CopySkillSelectView, (v) =>
  panel({ w: 620, h: 650, insists: true, title: text("挑一个改装", "挑一個改裝", "Pick a refit") }, [
    v.itemContent.column({ y: 30, w: 560, gap: 12, live: true }, []),
    v.enterBtn.wood(text("跳过", "跳過", "Skip"), { bottom: 36 }),
  ]),
);
