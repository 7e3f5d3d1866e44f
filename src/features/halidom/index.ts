/*
 * Registers the plan window as HALIDOM_SYS's opener and loads the model's module for its side
 * effects.
 */
import { specialOpeners } from "../../game/common/gear/specialOpeners.ts";
import { FunctionOpenEnum } from "../../game/kit.ts";
import { ProxyHalidom } from "./HalidomWindow.ts";
import "./HalidomModel.ts";

specialOpeners[FunctionOpenEnum.HALIDOM_SYS] = () => ProxyHalidom.Open();
