import { UseLogicType } from "../../../config/enums.ts";
import { itemOpeners } from "../../../game/common/itemOpeners.ts";
import { FunctionOpenEnum } from "../../../game/kit.ts";
import { specialOpeners } from "../../character/characterSlots.ts";
import "./WingModel.ts";
import { ProxyWingPre } from "./WingPreWindow.ts";
import { ProxyWing } from "./WingWindow.ts";

specialOpeners[FunctionOpenEnum.BACK] = () => ProxyWing.Open();
itemOpeners[UseLogicType.WING] = (wingId) => ProxyWingPre.Open((preview) => preview.onSetData(wingId));
