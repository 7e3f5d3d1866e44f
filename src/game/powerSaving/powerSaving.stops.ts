/*
 * Lists tour stops for the power-saving screen and for its result, with and without progress.
 */
import { MINUTE } from "../../../sandbox/server/index.ts";
import { stop, type Visit } from "../../../sandbox/tour/stop.ts";
import { models } from "../../framework/models/ModelManager.ts";

const resting = ["featureBtn", "PowerSavingBtn"];
const slideBack = ({ drag }: Visit) => drag("BirdNode", 520, 0);

const rest =
  (tollgates: number) =>
  async ({ server, wait }: Visit) => {
    // A long rest, since a short one ends without a result.
    server.skip(83 * MINUTE);
    await wait(12);
    // Raised while the screen is open, so it counts as progress.
    models.HookModel.hookInfoResult!.tollgateId = models.HookModel.getHookTollgateId() + tollgates;
  };

stop("PowerSavingView", { way: resting });
stop("PowerSavingResultView", { way: [...resting, rest(2), slideBack] });
stop("PowerSavingResultView without progress", { way: [...resting, rest(0), slideBack] });
