/*
 * Connects the net with the rest of the game when it is imported: battle gets the component, and
 * the openers for the feature and for ball items get their windows. The two bare imports run the
 * modules that register the models.
 */
import { battleView } from "../../../battle/view/battleView.ts";
import { UseLogicType } from "../../../config/enums.ts";
import { specialOpeners } from "../../../game/common/gear/specialOpeners.ts";
import { itemOpeners } from "../../../game/common/itemOpeners.ts";
import { FunctionOpenEnum } from "../../../game/kit.ts";
import { MagicNetComp } from "./MagicNetComp.ts";
import { ProxyMagicNetPre } from "./MagicNetPreWindow.ts";
import { ProxyMagicNet } from "./MagicNetWindow.ts";
import "./MagicNetModel.ts";
import "./MagicNetSeniorModel.ts";

battleView.MagicNetComp = MagicNetComp;
specialOpeners[FunctionOpenEnum.MAGIC_NET] = () => ProxyMagicNet.Open();
itemOpeners[UseLogicType.MAGIC_NET] = (ballId) => ProxyMagicNetPre.Open((preview) => preview.onSetData(ballId));
