import { MINUTE } from "../../../sandbox/server/index.ts";
import { stop, type Visit } from "../../../sandbox/tour/stop.ts";
import { models } from "../../framework/models/ModelManager.ts";

/** The governor reports every change of its level in red. */
const allow = [/触发战斗优化程序/];
const resting = ["featureBtn", "PowerSavingBtn"];
const slideBack = ({ drag }: Visit) => drag("BirdNode", 520, 0);

const rest =
  (tollgates: number) =>
  async ({ server, wait }: Visit) => {
    server.skip(83 * MINUTE);
    await wait(12);
    models.HookModel.hookInfoResult!.tollgateId = models.HookModel.getHookTollgateId() + tollgates;
  };

stop("PowerSavingView", { way: resting, allow });
stop("PowerSavingResultView", { way: [...resting, rest(2), slideBack], allow });
stop("PowerSavingResultView without progress", { way: [...resting, rest(0), slideBack], allow });
