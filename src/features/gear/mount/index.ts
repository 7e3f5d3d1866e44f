import { UseLogicType } from "../../../config/enums.ts";
import { itemOpeners } from "../../../game/common/itemOpeners.ts";
import { FunctionOpenEnum } from "../../../game/kit.ts";
import { specialOpeners } from "../../character/characterSlots.ts";
import "./MountModel.ts";
import { ProxyMount } from "./MountWindow.ts";

specialOpeners[FunctionOpenEnum.MOUNT_UPGRADE] = () => ProxyMount.Open((frame) => frame.initView());
itemOpeners[UseLogicType.MOUNT] = (mountId) => ProxyMount.OpenPreview((preview) => preview.onInitView(mountId));
