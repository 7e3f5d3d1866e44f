import { stop } from "../../../sandbox/tour/stop.ts";

stop("GrownRoadView", { way: ["BtnFunctionGrownRoad"] });
stop("GrownRoadMissionView of an earlier day", { way: ["BtnFunctionGrownRoad", "ToggleDay2"] });
stop("GrownRoadShopView", { way: ["BtnFunctionGrownRoad", "GrownRoadView/shopToggle"] });

stop("CrazyPrimitiveView", { way: ["BtnFunctionCrazyPrimitive"] });
stop("CrazyPrimitiveView with its prize due", {
  player: ({ primitive }) => {
    for (const id of [102, 103, 104, 105]) {
      primitive.before.set(id, -1000);
      primitive.claimed.push(id);
    }
  },
  way: ["BtnFunctionCrazyPrimitive"],
});
