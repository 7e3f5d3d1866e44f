import { SampleItemView, SampleView } from "../../src/debug/sample/SampleView.ts";
import { box, column, panel, prefab, row, spacer, sprite } from "./vocabulary/index.ts";

export const SampleItem = prefab("uiprefab/SampleItemView", SampleItemView, (v) =>
  box({ w: 604, h: 118, ground: "row" }, [
    v.border("uiatlas/atlas_common/icon_border_4", { w: 88, h: 88, left: 12, y: 3 }),
    v.icon("uiimage/item/coin", { w: 56, h: 56, left: 28, y: 5 }),
    v.countLabel.small("5", { right: 510, bottom: 24 }),
    v.nameLabel.rowTitle("会自己走路的靴子", { left: 114, top: 14 }),
    v.textLabel.text("它们只是不太喜欢上坡。", { left: 114, bottom: 24, size: 18, w: 340 }),
    v.weightLabel.caption("3.5 kg", { right: 18, top: 14 }),
    v.packBtn.gold("带上", { size: "small", right: 12, bottom: 14 }),
  ]),
);

prefab("uiprefab/SampleView", SampleView, (v) =>
  panel({ w: 672, h: 1090, title: "蜗牛旅行社" }, [
    row({ h: 210 }, [
      box({ w: 250, h: 200, clip: 14 }, [sprite("scene/forest", { h: 200, w: 250 })]),
      column({ grow: true, align: "start", gap: 10 }, [
        v.story("<color=#329D6F>Snail Mail</color>", { w: 350 }),
        v.journey.experience({
          w: 350,
          h: 26,
          progress: 0.4,
          text: v.journeyLabel.number("128 / 320 m", { size: 16 }),
        }),
      ]),
    ]),
    row({}, [v.rareToggle("只看稀有的")]),
    spacer(),
    row({ h: 24, justify: "between" }, [v.countLabel.strong("行李 1000"), spacer()]),
    row({ gap: 44 }, [v.discardBtn.wood("再想想", { w: 270 }), v.takeBtn.gold("全部带上", { w: 270 })]),
  ]),
);
