import { FunctionOpenEnum } from "../../game/kit.ts";
import { specialOpeners } from "../character/characterSlots.ts";
import "./HalidomModel.ts";
import { ProxyHalidom } from "./HalidomWindow.ts";

specialOpeners[FunctionOpenEnum.HALIDOM_SYS] = () => ProxyHalidom.Open();
