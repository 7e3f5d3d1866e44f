import { stop, type Visit } from "../../../../sandbox/tour/stop.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { WaveBoxController } from "./WaveBox.ts";

/** One row over the main screen, which has these lengths in turn and is in the wave before the last. */
const rowOf =
  (...lengths: number[]) =>
  async ({ wait }: Visit): Promise<void> => {
    const main = UIModuleManager.OpenCtrlDic.Get("MainView");
    if (!(main instanceof UIController)) throw new Error("The main screen isn't open");
    main.putChild(main.node, WaveBoxController, (row) => {
      row.node.y = 360;
      for (const points of lengths)
        row.UpdateWaveState({ isShow: true, max: points - 1, cur: points - 2, isBoss: false });
    });
    await wait(0.2);
  };

stop("MainView with a row of 3 waves", { way: [rowOf(3)] });
stop("MainView with a row of 10 waves", { way: [rowOf(3, 10)] });
stop("MainView with a row of 4 waves", { way: [rowOf(3, 10, 4)] });
