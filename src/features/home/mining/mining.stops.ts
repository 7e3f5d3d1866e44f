import type { Player } from "../../../../sandbox/server/index.ts";
import { pause, stop } from "../../../../sandbox/tour/stop.ts";
import { PrivilegeCardEnum } from "../../../config/openEnums.ts";

const toMine = ["menuBtnItemHome", "Funtion1"];
const withCard = ({ privileges }: Player): void => void privileges.gain(PrivilegeCardEnum.MINING);

stop("MiningView", { way: toMine });
stop("MiningView dug", {
  way: [...toMine, "click[13]", "click[20]", ({ drag }) => drag("clickBtn[2]", -200, 850), pause(3)],
});
stop("MiningView without tools", {
  player: ({ mine, backpack }) => {
    mine.sink(0);
    for (const tool of [17, 18, 19]) backpack.items.delete(tool);
  },
  way: toMine,
});
stop("MiningAutoView", { way: [...toMine, "MiningView/autoBtn"] });
stop("MiningAutoRewardsView", {
  player: withCard,
  way: [...toMine, "MiningView/autoBtn", "optimalToggle", "sureButton", "sureButton", pause(2)],
});
