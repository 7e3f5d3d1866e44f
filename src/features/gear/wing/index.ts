/*
 * Hooks wings into the game by side effect on import: the model module is loaded, the BACK
 * function opens the wing window, and a wing item opens its preview.
 */
import { UseLogicType } from "../../../config/enums.ts";
import { specialOpeners } from "../../../game/common/gear/specialOpeners.ts";
import { itemOpeners } from "../../../game/common/itemOpeners.ts";
import { FunctionOpenEnum } from "../../../game/kit.ts";
import { ProxyWingPre } from "./WingPreWindow.ts";
import { ProxyWing } from "./WingWindow.ts";
import "./WingModel.ts";

specialOpeners[FunctionOpenEnum.BACK] = () => ProxyWing.Open();
itemOpeners[UseLogicType.WING] = (wingId) => ProxyWingPre.Open((preview) => preview.onSetData(wingId));
