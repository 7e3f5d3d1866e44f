import { MarqueeView } from "../../../src/features/marquee/MarqueeWindow.ts";
import { box, prefab, screen, sprite } from "../../prefabs/vocabulary/index.ts";

prefab("uiprefab/MarqueeView", MarqueeView, (v) => {
  // A line is placed by its left end.
  const lines = [v.marqueeText1, v.marqueeText2].map((line) =>
    Object.assign(line("", { x: 0, size: 22, color: "cream", hidden: true }), { anchor: [0, 0.5] as const }),
  );
  // Windows have their crosses to the right of it.
  return screen({}, [
    box({ top: 150, left: 20, w: 590, h: 58, ground: "toast" }, [
      sprite("icon/emoji/megaphone", { left: 20, w: 36, h: 36 }),
      v.marqueeView({ left: 64, w: 502, h: 44, clip: 0 }, [v.marqueeContent({ fill: true }, lines)]),
    ]),
  ]);
});
