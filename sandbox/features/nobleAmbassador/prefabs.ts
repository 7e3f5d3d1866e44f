import { NobleAmbassadorView } from "../../../src/features/nobleAmbassador/NobleAmbassadorWindow.ts";
import { box, label, panel, prefab, sprite } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

const greeting = text(
  "感谢你对远征队的慷慨支持。\n森林议会一致决定授予你贵族身份：从今天起，蜗牛见到你会靠边让路。请给它们一点时间。",
  "感謝你對遠征隊的慷慨支持。\n森林議會一致決定授予你貴族身分：從今天起，蝸牛見到你會靠邊讓路。請給牠們一點時間。",
  "Thank you for supporting the expedition.\nThe forest council has made you a noble: from today, snails will step aside for you. Please give them some time.",
);

prefab("uiprefab/nobleAmbassador/NobleAmbassadorView", NobleAmbassadorView, () =>
  panel({ w: 600, title: text("贵族大使", "貴族大使", "Noble envoy") }, [
    sprite("uiimage/noble/audience", { w: 552, h: 260 }, [
      sprite("icon/mount/snail", { x: -160, bottom: 20, w: 92, h: 92 }),
      sprite("icon/emoji/snail", { x: 160, bottom: 20, w: 92, h: 92 }),
      sprite("icon/emoji/owl", { bottom: 14, w: 160, h: 160 }),
      sprite("icon/emoji/crown", { bottom: 142, w: 90, h: 90, angle: -8 }),
    ]),
    label.heading(text("尊贵的远征者", "尊貴的遠征者", "Most honoured traveller")),
    box({ w: 552, h: 180, ground: "inset" }, [
      label.text(greeting, { w: 504, h: 150, wrap: true, lines: "center", align: "left", size: 22 }),
    ]),
  ]),
);
