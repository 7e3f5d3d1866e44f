/*
 * Registers on import how the mount frame and a mount's preview are opened, and loads three model
 * modules for their side effects.
 */
import { UseLogicType } from "../../../config/enums.ts";
import { specialOpeners } from "../../../game/common/gear/specialOpeners.ts";
import { itemOpeners } from "../../../game/common/itemOpeners.ts";
import { FunctionOpenEnum } from "../../../game/kit.ts";
import { ProxyMount } from "./MountWindow.ts";
import "./MountModel.ts";
import "./MountRefitModel.ts";
import "./MountSeniorModel.ts";

// Called without a tab, initView falls back to the smith page.
specialOpeners[FunctionOpenEnum.MOUNT_UPGRADE] = () => ProxyMount.Open((frame) => frame.initView());
itemOpeners[UseLogicType.MOUNT] = (mountId) => ProxyMount.OpenPreview((preview) => preview.onInitView(mountId));
