import { stop } from "../../../../sandbox/tour/stop.ts";
import { GeneralItemId as Id } from "../../../config/enums.ts";
import { ProxyMaterialObtain } from "./MaterialObtainWindow.ts";

const sourcesOf = (itemId: number) => () => ProxyMaterialObtain.Open((window) => window.onInitView(itemId));

stop("MaterialObtainView", { way: [sourcesOf(Id.COIN)] });
// The daily missions open at a later level.
stop("MaterialObtainView with a closed source", { account: "newcomer", way: [sourcesOf(Id.DIAMOND)] });
